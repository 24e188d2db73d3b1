export { FastingTrackerWidget } from './FastingTrackerWidget';
export { IftarCountdownWidget } from './IftarCountdownWidget';
export { ImsakiyeHeader } from './ImsakiyeHeader';
export { OrucTakipWidget } from './OrucTakipWidget';
export { RamazanWidget } from './RamazanWidget';
