// No screen leads here: see "On no screen" in docs/lookup.md.
import { memo, useState } from 'react';
import { Animated, PanResponder, StyleSheet, View } from 'react-native';
import { nativeDriver } from '@/platform/nativeDriver';
import { hapticMedium, hapticSuccess } from '@/utils/haptics';
import { dropIndex, saveWidgetOrder, type WidgetListItem } from './widgetOrder';

export { loadWidgetOrder, sortWidgetsByOrder, type WidgetListItem } from './widgetOrder';

interface DraggableWidgetListProps {
  /** Read once: from then on the list keeps its own order. */
  widgets: WidgetListItem[];
  /** Told once the new order has been saved. */
  onOrderChange?: (order: string[]) => void;
  /** The distance from one place to the next, for working out where a widget is dropped. */
  itemHeight?: number;
}

/** Widgets in a column whose order the user changes by dragging. */
export function DraggableWidgetList({ widgets: initial, onOrderChange, itemHeight = 200 }: DraggableWidgetListProps) {
  const [widgets, setWidgets] = useState(initial);
  const [dragged, setDragged] = useState<number | null>(null);

  const finish = async (from: number, to: number) => {
    setDragged(null);
    if (from === to) return;
    const moved = widgets.filter((_, index) => index !== from);
    moved.splice(to, 0, widgets[from]!);
    setWidgets(moved);
    const order = moved.map(({ id }) => id);
    try {
      await saveWidgetOrder(order);
    } catch {
      return;
    }
    onOrderChange?.(order);
  };

  return (
    <View style={styles.list}>
      {widgets.map((item, index) => (
        <DraggableWidgetItem
          key={item.id}
          item={item}
          index={index}
          count={widgets.length}
          itemHeight={itemHeight}
          isDragged={index === dragged}
          onDragStart={setDragged}
          onDragEnd={finish}
        />
      ))}
    </View>
  );
}

export default DraggableWidgetList;

interface DraggableWidgetItemProps {
  item: WidgetListItem;
  index: number;
  count: number;
  itemHeight: number;
  isDragged: boolean;
  onDragStart: (index: number) => void;
  onDragEnd: (from: number, to: number) => void;
}

const DraggableWidgetItem = memo(function DraggableWidgetItem({
  item,
  index,
  count,
  itemHeight,
  isDragged,
  onDragStart,
  onDragEnd,
}: DraggableWidgetItemProps) {
  const [offset] = useState(() => new Animated.Value(0));
  const [scale] = useState(() => new Animated.Value(1));

  const settle = (to: number) => {
    const back = (value: Animated.Value, toValue: number) => Animated.spring(value, { toValue, useNativeDriver: nativeDriver });
    Animated.parallel([back(offset, 0), back(scale, 1)]).start(() => {
      if (to !== index) hapticSuccess();
      onDragEnd(index, to);
    });
  };
  const { panHandlers } = PanResponder.create({
    onStartShouldSetPanResponder: () => true,
    onMoveShouldSetPanResponder: () => true,
    onPanResponderGrant: () => {
      hapticMedium();
      onDragStart(index);
      Animated.spring(scale, { toValue: 1.02, useNativeDriver: nativeDriver }).start();
    },
    onPanResponderMove: (_, { dy }) => offset.setValue(dy),
    onPanResponderRelease: (_, { dy }) => settle(dropIndex(index, dy, itemHeight, count)),
    // A list around it that scrolls takes the finger away: the widget stays where it was.
    onPanResponderTerminate: () => settle(index),
  });

  return (
    <Animated.View {...panHandlers} style={[styles.item, isDragged && styles.dragged, { transform: [{ translateY: offset }, { scale }] }]}>
      <View style={styles.handle}>
        {[0, 1, 2].map((dot) => (
          <View key={dot} style={styles.dot} />
        ))}
      </View>
      {item.component}
    </Animated.View>
  );
});

const styles = StyleSheet.create({
  list: { flex: 1 },
  item: { zIndex: 1 },
  dragged: { zIndex: 100, opacity: 0.95 },
  handle: {
    position: 'absolute',
    top: 8,
    right: 24,
    zIndex: 10,
    flexDirection: 'row',
    gap: 3,
    padding: 6,
    borderRadius: 8,
    backgroundColor: 'rgba(128, 128, 128, 0.15)',
    opacity: 0.4,
  },
  dot: { width: 4, height: 4, borderRadius: 2, backgroundColor: 'rgba(128, 128, 128, 0.5)' },
});
