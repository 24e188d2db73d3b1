export interface SwitchRow {
  label: string;
  value: boolean;
  disabled: boolean;
  onToggle: (value: boolean) => void;
}
