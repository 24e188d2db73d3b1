import { LegalText } from '@/components/legal/LegalText';
import { TERMS_OF_SERVICE } from '@/components/legal/legalTexts';
import { LegalScreen } from './LegalScreen';

export const TermsOfServiceScreen = () => (
  <LegalScreen titleKey={TERMS_OF_SERVICE.titleKey}>
    <LegalText document={TERMS_OF_SERVICE} />
  </LegalScreen>
);
