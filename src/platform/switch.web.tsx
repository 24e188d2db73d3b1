import type { ComponentProps } from 'react';
import { StyleSheet, Switch as BrowserSwitch, View, type AccessibilityProps, type SwitchProps, type ViewProps } from 'react-native';
import type { SwitchRow } from './switch';

const stop = (event: { stopPropagation: () => void }) => event.stopPropagation();
// A click on the switch is not one on the row around it.
const shield = { onClick: stop, onKeyDown: stop } as ViewProps;

export function Switch(props: SwitchProps) {
  // The browser's switch has a thumb colour of its own for "on".
  const thumb = { activeThumbColor: props.thumbColor } as ComponentProps<typeof BrowserSwitch>;
  return (
    <View {...shield}>
      <BrowserSwitch {...props} {...thumb} style={[styles.size, props.style]} />
    </View>
  );
}

/** How a row with a switch reads: a browser's switch is a control of its own and carries the name. */
export function switchRow({ label }: SwitchRow): { row: ViewProps; control: AccessibilityProps } {
  return { row: {}, control: { 'aria-label': label } };
}

// About as large as the phone's, for fingers.
const styles = StyleSheet.create({ size: { height: 28 } });
