const { withGradleProperties } = require('expo/config-plugins');

// What app.json can't say: Google's map and push messages need what only a build knows, and the storage needs more room
// than the 6 MB that Android gives it: notes on the whole Quran take more.
const STORAGE_MB = '64';

const withRoomyStorage = (config) =>
  withGradleProperties(config, (mod) => {
    mod.modResults.push({ type: 'property', key: 'AsyncStorage_db_size_in_MB', value: STORAGE_MB });
    return mod;
  });

module.exports = ({ config }) => {
  const apiKey = process.env.EXPO_PUBLIC_GOOGLE_MAPS_KEY;
  const googleServicesFile = process.env.GOOGLE_SERVICES_FILE;
  const android = {
    ...config.android,
    ...(apiKey && { config: { googleMaps: { apiKey } } }),
    ...(googleServicesFile && { googleServicesFile }),
  };
  return { ...config, android, plugins: [...config.plugins, withRoomyStorage] };
};
