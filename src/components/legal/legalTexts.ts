import type { TranslationKey } from '@/i18n';

export interface LegalSection {
  titleKey: TranslationKey;
  paragraphs: readonly TranslationKey[];
}

export interface LegalDocument {
  titleKey: TranslationKey;
  lastUpdatedKey: TranslationKey;
  sections: readonly LegalSection[];
  footerKey: TranslationKey;
}

export const PRIVACY_POLICY: LegalDocument = {
  titleKey: 'privacy.title',
  lastUpdatedKey: 'privacy.lastUpdated',
  sections: [
    { titleKey: 'privacy.overviewTitle', paragraphs: ['privacy.overviewBody'] },
    { titleKey: 'privacy.dataCollectedTitle', paragraphs: ['privacy.dataCollectedBody1', 'privacy.dataCollectedBody2', 'privacy.dataCollectedBody3'] },
    { titleKey: 'privacy.locationTitle', paragraphs: ['privacy.locationBody'] },
    { titleKey: 'privacy.storageTitle', paragraphs: ['privacy.storageBody'] },
    { titleKey: 'privacy.thirdPartyTitle', paragraphs: ['privacy.thirdPartyBody'] },
    { titleKey: 'privacy.notificationsTitle', paragraphs: ['privacy.notificationsBody'] },
    { titleKey: 'privacy.analyticsTitle', paragraphs: ['privacy.analyticsBody'] },
    { titleKey: 'privacy.childrenTitle', paragraphs: ['privacy.childrenBody'] },
    { titleKey: 'privacy.userRightsTitle', paragraphs: ['privacy.userRightsBody'] },
    { titleKey: 'privacy.dataRetentionTitle', paragraphs: ['privacy.dataRetentionBody'] },
    { titleKey: 'privacy.securityTitle', paragraphs: ['privacy.securityBody'] },
    { titleKey: 'privacy.changesTitle', paragraphs: ['privacy.changesBody'] },
    { titleKey: 'privacy.contactTitle', paragraphs: ['privacy.contactBody'] },
  ],
  footerKey: 'privacy.footer',
};

export const TERMS_OF_SERVICE: LegalDocument = {
  titleKey: 'terms.title',
  lastUpdatedKey: 'terms.lastUpdated',
  sections: [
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
  ],
  footerKey: 'terms.footer',
};
