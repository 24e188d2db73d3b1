import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { BottomSheet, SheetScrollView, SheetTitle } from '@/components/common/BottomSheet';
import { useTranslation } from '@/i18n';
import type { ContentVerse } from '@/services/contentApi';

export interface VerseSheetProps {
  /** Without a verse the sheet is closed. */
  verse: ContentVerse | undefined;
  onClose: () => void;
}

interface Props extends VerseSheetProps {
  title: string;
  closesOnBackdrop?: boolean;
  children: (verse: ContentVerse) => ReactNode;
}

/** A sheet with a form about one verse, which it names; each verse has its own. */
export function VerseSheet({ verse, title, onClose, closesOnBackdrop, children }: Props) {
  const { t } = useTranslation();
  return (
    <BottomSheet
      visible={verse !== undefined}
      onClose={onClose}
      title={title}
      header={<SheetTitle title={title} subtitle={verse && `${verse.sure_adi} ${t.digits(`${verse.sure_id}:${verse.ayet_no}`)}`} onClose={onClose} />}
      closesOnBackdrop={closesOnBackdrop}
    >
      <SheetScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.sides}>
        {verse && children(verse)}
      </SheetScrollView>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({ sides: { paddingHorizontal: 16 } });
