import { StyleSheet, Text, View } from 'react-native';

/** What the tools themselves cost: the least that an app made with them can be. */
export default function EmptyApp() {
  return (
    <View style={styles.full}>
      <Text>00:00</Text>
    </View>
  );
}

const styles = StyleSheet.create({ full: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
