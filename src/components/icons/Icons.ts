/** The app's icons, each under its own name. To add one, draw it in the file of its theme. */
export * from './actions';
export * from './AyahMarker';
export * from './brands';
export * from './device';
export * from './illustrations';
export * from './media';
export * from './places';
export * from './reading';
export * from './signs';
export * from './tabs';
export * from './worship';
