import { type Rule, RuleTester } from 'eslint';
import rule from '../../scripts/lint/texts.cjs';

const languageOptions = { parserOptions: { ecmaFeatures: { jsx: true } } };
const tester = new RuleTester({ languageOptions });
const inScreen = (code: string) => ({ code, filename: 'src/screens/home/Card.tsx' });
const errors = [{ messageId: 'stray' }];

tester.run('texts that bypass the tables', rule as Rule.RuleModule, {
  valid: [
    "t('prayers.imsak')",
    "const key = 'imsak'; const place = `ayet_vakit_${key}`",
    "if (city === 'Bilinmeyen') throw new Error(`${city} yüklenemedi`)",
    "fetchTopic({ query: 'Sabır' })",
    '<Text color="#F6AD55">﷽ {count}</Text>',
    { code: "const SOUNDS = [{ id: 'bell', name: 'Çan' }]", filename: 'src/constants/sounds.ts' },
  ].map((test) => (typeof test === 'string' ? inScreen(test) : test)),
  invalid: [
    '<Text>SECDE</Text>',
    "<Text>{isDuty && 'Vacip'}</Text>",
    '<View aria-label={`${angle} derece`} />',
    'const label = `Sayfa ${number}`',
    "showAlert('Development Mode')",
    "const FILTERS = [{ id: 'all', label: 'Tümü' }]",
  ].map((code) => ({ ...inScreen(code), errors })),
});
