// What Node, Jest and browsers know, but the phone's JavaScript engine doesn't: lint names it, the pretended phone is without it.
exports.globals = ['structuredClone', 'SharedArrayBuffer', 'Atomics', 'Float16Array', 'DisposableStack', 'AsyncDisposableStack', 'WebAssembly'];
exports.statics = {
  Array: ['fromAsync'],
  RegExp: ['escape'],
  Intl: ['DisplayNames', 'DurationFormat', 'ListFormat', 'Locale', 'PluralRules', 'RelativeTimeFormat', 'Segmenter', 'supportedValuesOf'],
};
/** Methods of lists, and of formats for numbers and dates. */
exports.methods = ['toSorted', 'formatRange', 'formatRangeToParts'];
