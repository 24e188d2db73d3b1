import { plainScreen } from '@/screens/PlainScreen';

export const ContactScreen = plainScreen('contact.title');
