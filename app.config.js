// What app.json can't say: the key of Google's map is a setting of the build.
module.exports = ({ config }) => {
  const apiKey = process.env.EXPO_PUBLIC_GOOGLE_MAPS_KEY;
  return apiKey ? { ...config, android: { ...config.android, config: { googleMaps: { apiKey } } } } : config;
};
