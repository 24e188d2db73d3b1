import type { ComponentProps } from 'react';
import { View } from 'react-native';

export type ReusedRowProps = ComponentProps<typeof View> & { index: number };

/** The row of a list that lends its rows to other items, as FlashList does. Screen readers find its items in their order. */
export const ReusedRow = ({ index: _, ...props }: ReusedRowProps) => <View {...props} />;

/** How far beyond its edges such a list draws its rows; undefined is its own measure. */
export const DRAWN_AHEAD: number | undefined = undefined;
