import { LegalScreen } from './LegalScreen';

const TERMS_SECTIONS = [
  { titleKey: 'terms.acceptanceTitle', paragraphs: ['terms.acceptanceBody'] },
  { titleKey: 'terms.serviceDescTitle', paragraphs: ['terms.serviceDescBody'] },
  { titleKey: 'terms.accountTitle', paragraphs: ['terms.accountBody'] },
  { titleKey: 'terms.contentTitle', paragraphs: ['terms.contentBody'] },
  { titleKey: 'terms.intellectualPropertyTitle', paragraphs: ['terms.intellectualPropertyBody'] },
  { titleKey: 'terms.acceptableUseTitle', paragraphs: ['terms.acceptableUseBody'] },
  { titleKey: 'terms.disclaimerTitle', paragraphs: ['terms.disclaimerBody'] },
  { titleKey: 'terms.limitationTitle', paragraphs: ['terms.limitationBody'] },
  { titleKey: 'terms.terminationTitle', paragraphs: ['terms.terminationBody'] },
  { titleKey: 'terms.changesTitle', paragraphs: ['terms.changesBody'] },
  { titleKey: 'terms.contactTitle', paragraphs: ['terms.contactBody'] },
] as const;

export const TermsOfServiceScreen = () => (
  <LegalScreen titleKey="terms.title" lastUpdatedKey="terms.lastUpdated" footerKey="terms.footer" sections={TERMS_SECTIONS} />
);
