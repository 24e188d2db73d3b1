import { readdirSync, readFileSync } from 'node:fs';
import contract from './contract.json';

const sources = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter((name) => /(?<!\.test)\.tsx?$/.test(name));
const code = sources.map((name) => readFileSync(`src/${name}`, 'utf8')).join('\n');
const VALUE = /\$\{(?:[^{}]|\{[^{}]*\})*\}/g;

it('has no text that the code never asks for', () => {
  const written = new Set(code.match(/(?<=['"`])[\w-]+(\.[\w-]+)*(?=['"`])/g));
  // `prayers.${key}` in the code may ask for any text whose key begins with "prayers.".
  const composed = (code.match(/(?<=`)(?:[\w.-]|\$\{(?:[^{}]|\{[^{}]*\})*\})+(?=`)/g) ?? [])
    .filter((text) => /^\w+\..*\$/.test(text))
    .map((text) => new RegExp(`^${text.replaceAll('.', '\\.').replace(VALUE, '.+')}$`));
  const isUsed = (key: string) => written.has(key) || composed.some((pattern) => pattern.test(key));
  // An Eid's text has a second form, for where the time of its prayer isn't known.
  expect(Object.keys(contract).filter((key) => !isUsed(key.replace(/NoTime$/, '')))).toEqual([]);
});
