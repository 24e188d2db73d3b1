/** Jest takes what the app imports later by `require`, too; otherwise no double could stand in for it. */
const importsByRequire = () => ({
  pre(file) {
    file.set('@babel/plugin-proposal-dynamic-import', '7.0.0');
  },
});

module.exports = (api) => ({
  presets: ['babel-preset-expo'],
  plugins: api.env('test') ? [importsByRequire] : [],
});
