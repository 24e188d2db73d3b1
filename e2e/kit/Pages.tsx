/*
 * Shows two pagers over the same five coloured pages, the second with rtl set. Each row keeps its
 * own page number, which the pager sets through onRest and the button through onPress, so the
 * pager and the button's title follow one state.
 */
import { useState } from 'react';
import { Button, StyleSheet, View } from 'react-native';
import { Pager } from '@/platform/Pager';
import { useScreenSize } from '@/platform/screenSize';

const COLOURS = ['#00796B', '#4DB6AC', '#A66800', '#FFB74D', '#5856D6'];

export function Pages() {
  return (
    <>
      <Row name="layout" />
      <Row name="book" rtl />
    </>
  );
}

/** Its button leads to the last page, from there to the first. */
function Row({ name, rtl }: { name: string; rtl?: boolean }) {
  const { width } = useScreenSize();
  const [page, setPage] = useState(1);
  // With five colours this is 4: from the starting page 1 the button goes to 4, and from 4 to 0.
  const last = COLOURS.length - 1;
  return (
    <View style={styles.row}>
      <Pager width={width} page={page} onRest={setPage} rtl={rtl}>
        {COLOURS.map((backgroundColor, index) => (
          <View key={index} role="img" aria-label={`${name} ${index}`} style={[styles.page, { backgroundColor }]} />
        ))}
      </Pager>
      <Button title={`${name} on ${page}`} onPress={() => setPage(page === last ? 0 : last)} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { marginBottom: 16 },
  page: { height: 120 },
});
