import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

/** Centres its content and draws it smaller where a small phone or large text leaves too little room. */
export function FitHeight({ children }: { children: ReactNode }) {
  const [room, setRoom] = useState(0);
  const [wanted, setWanted] = useState(0);
  const scale = room > 0 && wanted > room ? room / wanted : 1;
  return (
    <View style={styles.room} onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.height)}>
      <View onLayout={({ nativeEvent }) => setWanted(nativeEvent.layout.height)} style={[styles.content, { transform: [{ scale }] }]}>
        {children}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  room: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  content: { flexShrink: 0 },
});
