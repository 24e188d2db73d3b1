import { fold } from '../fold.ts';
import { verseAt } from './order.ts';

/** The app's search screen offers these two themes by name. */
export const SURAHS_ABOUT: Record<string, number[]> = {
  Kıssa: [12, 18, 19, 20, 21, 26, 27, 28, 71],
  İbadet: [1, 2, 17, 22, 62, 73, 97, 107, 108],
};

/** The search screen's topics, in Turkish whatever the language. Our own choice: nobody learned has read the lists yet. */
const VERSES_ABOUT: Record<string, string> = {
  Dua: '2:186 2:201 2:286 3:8 3:38 7:55 14:40 14:41 20:25 20:114 21:83 21:87 25:74 27:62 40:60 59:10',
  Sabır: '2:45 2:153 2:155 2:156 2:157 3:186 3:200 8:46 11:115 13:22 16:96 16:127 31:17 39:10 41:35 70:5 103:3',
  Şükür: '2:152 2:172 3:145 4:147 14:7 16:78 16:114 27:19 27:40 31:12 31:14 34:13 39:7 46:15 54:35 76:3',
  Namaz: '2:43 2:110 2:238 4:103 5:6 11:114 14:40 17:78 20:14 20:132 23:2 23:9 29:45 31:17 62:9 73:20 107:5 108:2',
  Cennet: '2:25 3:133 4:57 9:72 13:35 18:107 36:55 39:73 43:70 47:15 50:31 55:46 57:21 76:12 88:10 89:30',
  Tövbe: '2:37 2:160 2:222 3:135 4:17 4:110 5:39 9:104 11:3 19:60 20:82 24:31 25:70 25:71 39:53 42:25 66:8',
  Adalet: '4:58 4:135 5:8 5:42 6:152 7:29 16:90 38:26 42:15 49:9 55:9 57:25 60:8',
  Rahmet: '1:3 6:12 6:54 7:56 7:156 9:128 12:87 17:82 18:58 21:107 30:21 30:50 33:43 39:53 40:7',
};

const versesByTopic = new Map(
  Object.entries(VERSES_ABOUT).map(([topic, addresses]) => [fold(topic), addresses.split(' ').map(verseAt)]),
);

/** The verses of a popular topic, by their number in the Quran; none for any other text. */
export const versesAbout = (text: string): number[] => versesByTopic.get(fold(text)) ?? [];
