/** What holds until the phone or the user tells otherwise. */
export const DEFAULT_PLACE = {
  latitude: 41.0082,
  longitude: 28.9784,
  city: 'İstanbul',
  country: 'Türkiye',
  timezone: 'Europe/Istanbul',
};

export const DEFAULT_METHOD = 'diyanet';
export const DEFAULT_MADHAB = 'hanafi';
