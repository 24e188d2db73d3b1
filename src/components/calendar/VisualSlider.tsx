import { useState } from 'react';
import { pickSharePhoto, ShareImageSheet } from '@/components/share';
import type { HolyDaySlide } from '@/hooks/useHolyDaySlides';
import { ProgrammaticSlide } from './ProgrammaticSlide';

/** Greets on holy days and Fridays: a card for each, which can be shared as a picture. */
export function VisualSlider({ items }: { items: HolyDaySlide[] }) {
  const [shared, setShared] = useState<{ item: HolyDaySlide; photoUri?: string } | null>(null);
  const [isSharing, setSharing] = useState(false);
  const share = async (item: HolyDaySlide) => {
    setShared({ item, photoUri: await pickSharePhoto() });
    setSharing(true);
  };
  return (
    <>
      {items.map((item) => (
        <ProgrammaticSlide key={item.id} item={item} onShare={(slide) => void share(slide)} />
      ))}
      <ShareImageSheet
        visible={isSharing}
        content={shared && cardOf(shared.item)}
        photoUri={shared?.photoUri}
        onClose={() => setSharing(false)}
      />
    </>
  );
}

const cardOf = (item: HolyDaySlide) => ({
  type: 'holyDay' as const,
  holyDayTitle: item.title,
  holyDaySubtitle: item.subtitle,
  holyDayMessage: item.message,
  holyDayVerse: item.verse,
  holyDayTypeBadge: item.typeBadge,
  holyDayAccentColor: item.accentColor,
});
