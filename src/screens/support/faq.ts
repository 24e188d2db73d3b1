import type { TranslationKey } from '@/i18n';

export interface FaqItem {
  id: string;
  questionKey: TranslationKey;
  answerKey: TranslationKey;
}

interface FaqCategory {
  id: string;
  titleKey: TranslationKey;
  items: FaqItem[];
}

type Topic = TranslationKey extends infer Key ? (Key extends `help.faq.${infer Name}.q` ? Name : never) : never;

const item = (id: string, topic: Topic): FaqItem => ({ id, questionKey: `help.faq.${topic}.q`, answerKey: `help.faq.${topic}.a` });

export const FAQ_CATEGORIES: readonly FaqCategory[] = [
  {
    id: 'prayerTimes',
    titleKey: 'help.categories.prayerTimes',
    items: [item('pt1', 'prayerTimesDifferent'), item('pt2', 'locationPermission'), item('pt3', 'calculationMethod')],
  },
  { id: 'quran', titleKey: 'help.categories.quran', items: [item('q1', 'readingProgress'), item('q2', 'bookmark')] },
  { id: 'notifications', titleKey: 'help.categories.notifications', items: [item('n1', 'notificationMissing'), item('n3', 'notificationSilent'), item('n2', 'notificationSound')] },
  { id: 'account', titleKey: 'help.categories.account', items: [item('a1', 'syncData'), item('a2', 'deleteAccount')] },
  { id: 'general', titleKey: 'help.categories.general', items: [item('g1', 'qiblaAccuracy'), item('g2', 'offlineMode')] },
];
