/*
 * Offers one row per kind of outgoing link and writes below them whether openLink resolved or
 * rejected.
 */
import { useState } from 'react';
import { Text } from 'react-native';
import { SettingRow } from '@/components/settings';
import { openLink } from '@/platform/links';

const LINKS = {
  page: 'http://elsewhere.test/',
  mail: 'mailto:someone@kit.test?subject=Selvor%20Destek',
  map: 'geo:41.0082,28.9784',
};

/** What leads out of the app, and what came of it. */
export function Links() {
  const [outcome, setOutcome] = useState('');
  // Both results are handled in the same then, so a refusal becomes text and not an unhandled
  // rejection. That is why the rows can discard the promise.
  const open = (name: keyof typeof LINKS) =>
    openLink(LINKS[name]).then(
      () => setOutcome(`${name} opened`),
      () => setOutcome(`${name} refused`),
    );
  return (
    <>
      {(['page', 'mail', 'map'] as const).map((name) => (
        <SettingRow key={name} title={`open ${name}`} drillDown={{ onPress: () => void open(name) }} />
      ))}
      <Text>{outcome}</Text>
    </>
  );
}
