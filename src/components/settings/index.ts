export { AppleSwitch } from './AppleSwitch';
export { InsetGroupedSection } from './InsetGroupedSection';
export { InsetSeparator } from './InsetSeparator';
export { NotificationPreviewBanner } from './NotificationPreviewBanner';
export { SettingRow } from './SettingRow';
