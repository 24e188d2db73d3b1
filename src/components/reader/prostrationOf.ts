import { SECDE_VERSES } from '@/constants/secdeVerses';
import type { ContentVerse, SecdeType } from '@/services/contentApi';

type Verse = Pick<ContentVerse, 'sure_id' | 'ayet_no' | 'secde'>;

/**
 * What the user's school says of prostrating at a verse: 0 for no prostration, 1 obligatory, as all are to Hanafis,
 * 2 recommended, as all are to the others. A record that says nothing of it is judged by the table.
 */
export function prostrationOf({ sure_id, ayet_no, secde }: Verse, madhab: string): SecdeType {
  if (!(secde ?? SECDE_VERSES[sure_id]?.includes(ayet_no))) return 0;
  const isHanafi = madhab === 'hanafi';
  // Both count fourteen: 22:77 is none to Hanafis, and 38:24 one of thanks to the others.
  if (isHanafi ? sure_id === 22 && ayet_no === 77 : sure_id === 38) return 0;
  return isHanafi ? 1 : 2;
}

/** The verses at which the user's school prostrates, with `secde_type` as it is to that school. */
export const prostrationsOf = (verses: readonly ContentVerse[], madhab: string): ContentVerse[] =>
  verses.map((verse) => ({ ...verse, secde_type: prostrationOf(verse, madhab) })).filter(({ secde_type }) => secde_type > 0);
