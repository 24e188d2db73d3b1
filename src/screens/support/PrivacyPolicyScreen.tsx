import { LegalText } from '@/components/legal/LegalText';
import { PRIVACY_POLICY } from '@/components/legal/legalTexts';
import { LegalScreen } from './LegalScreen';

export const PrivacyPolicyScreen = () => (
  <LegalScreen titleKey={PRIVACY_POLICY.titleKey}>
    <LegalText document={PRIVACY_POLICY} />
  </LegalScreen>
);
