import { LegalScreen } from './LegalScreen';

const PRIVACY_SECTIONS = [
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
] as const;

export const PrivacyPolicyScreen = () => (
  <LegalScreen titleKey="privacy.title" lastUpdatedKey="privacy.lastUpdated" footerKey="privacy.footer" sections={PRIVACY_SECTIONS} />
);
