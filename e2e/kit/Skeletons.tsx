/*
 * Draws the list skeletons with one or two entries each, then four single pieces with their
 * default props. The pieces stand in a box with a fixed dark background, which stays dark in the
 * light scheme too.
 */
import { StyleSheet, View } from 'react-native';
import {
  DuaListSkeleton,
  GenericListSkeleton,
  HadithListSkeleton,
  MosqueListSkeleton,
  SurahListSkeleton,
} from '@/components/skeletons/ListSkeletons';
import { SkeletonBox, SkeletonButton, SkeletonCard, SkeletonRow } from '@/components/skeletons/SkeletonPrimitives';

export function Skeletons() {
  return (
    <>
      <SurahListSkeleton count={2} />
      <DuaListSkeleton count={1} />
      <MosqueListSkeleton count={2} />
      <HadithListSkeleton count={1} />
      <GenericListSkeleton count={1} />
      <View style={styles.pieces}>
        <SkeletonRow />
        <SkeletonCard />
        <SkeletonButton />
        <SkeletonBox />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  pieces: { padding: 16, gap: 12, backgroundColor: '#0D1B2A' },
});
