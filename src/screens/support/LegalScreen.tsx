import { Fragment } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Divider } from '@/components/common/Divider';
import { Header } from '@/components/common/Header';
import { useThemeMode } from '@/contexts/ThemeContext';
import { type TranslationKey, useTranslation } from '@/i18n';
import { inCapitals } from '@/platform/capitals';
import { WholeWords } from '@/platform/WholeWords';
import { resolveAll } from '@/theme/tokens';

interface LegalScreenProps {
  titleKey: TranslationKey;
  lastUpdatedKey: TranslationKey;
  footerKey: TranslationKey;
  sections: readonly { titleKey: TranslationKey; paragraphs: readonly TranslationKey[] }[];
}

/** A text of rules or promises, section by section. */
export function LegalScreen({ titleKey, lastUpdatedKey, footerKey, sections }: LegalScreenProps) {
  const { t } = useTranslation();
  const c = resolveAll(useThemeMode().colorScheme);
  return (
    <View style={[styles.screen, { backgroundColor: c.backgroundGrouped }]}>
      <Header title={t(titleKey)} showBack />
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
        <Text style={[styles.note, { color: c.labelSecondary }]}>{t(lastUpdatedKey)}</Text>
        {sections.map((section) => (
          <View key={section.titleKey} style={styles.section}>
            <WholeWords role="heading" style={[styles.heading, { color: c.labelSecondary }]}>
              {inCapitals(t(section.titleKey))}
            </WholeWords>
            <View style={[styles.card, { backgroundColor: c.backgroundGroupedSecondary }]}>
              {section.paragraphs.map((key, index) => (
                <Fragment key={key}>
                  {index > 0 && <Divider />}
                  <WholeWords style={[styles.paragraph, { color: c.label }]}>{t(key)}</WholeWords>
                </Fragment>
              ))}
            </View>
          </View>
        ))}
        <Text style={[styles.note, { color: c.labelSecondary }]}>{t(footerKey)}</Text>
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { paddingHorizontal: 16, paddingBottom: 100, gap: 20 },
  note: { fontSize: 13, lineHeight: 18, textAlign: 'center' },
  section: { gap: 8 },
  heading: { fontSize: 13, fontWeight: '600', letterSpacing: 0.4, textTransform: 'uppercase', marginStart: 4 },
  card: { borderRadius: 14, padding: 16, gap: 12 },
  paragraph: { fontSize: 16, lineHeight: 24 },
});
