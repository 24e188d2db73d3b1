// What Android does with the app's notifications, also while the app doesn't run. `life` outlives its starts.
const MINUTE_MS = 60_000;
const DAY_MS = 86_400_000;
const MOST_SHOWN = 25;
/** From so many on Android gathers notifications under one of its own, which takes a place, too. */
const FEWEST_GATHERED = 2;
const MOST_ALARMS = 500;
const ADHAN_MS = 5 * MINUTE_MS;
/** What follows another notification of the app so closely is played more softly or not at all. */
const HUSHED_MS = MINUTE_MS;
/** After so many days without use Android stops an app's alarms and tasks. */
const SLEEPS_AFTER_MS = 90 * DAY_MS;

/** Android 16 as it first came gathers what is in no group before it sounds, and mutes it. */
const MUTES_UNGROUPED = 36;

exports.newLife = (records, clock = Date.now(), android = 35) => ({ android, clock, usedAt: clock, records, channels: {}, pending: {}, shown: [], come: [], mostShown: 0 });

exports.isAsleep = (life, at = life.clock) => at - life.usedAt > SLEEPS_AFTER_MS;

const asRequest = ([identifier, { content, channelId }]) => ({ identifier, content, trigger: channelId ? { type: 'date', channelId } : null });

/** The notification under which Android gathers the others is in the app's list, too. No app can take it away. */
const gathering = ({ gatheredAt }) =>
  gatheredAt ? [{ date: gatheredAt, request: asRequest(['expo-notifications://foreign_notifications?tag=ranker_group&id=2147483647', { content: {} }]) }] : [];

/** The phone has one player for the sounds of all notifications. */
function stopSound(life, at) {
  if (life.sounding && at < life.sounding.until) life.come[life.sounding.index].isCutOff = true;
  life.sounding = undefined;
}

function show(life, id, content, at) {
  const others = life.shown.filter((shown) => shown.id !== id);
  const takesPlace = others.length < life.shown.length;
  // For a group the app's package posts an entry of its own.
  const isGrouped = content.threadIdentifier !== undefined;
  const gathering = isGrouped || others.length >= FEWEST_GATHERED ? 1 : 0;
  // Android drops what comes beyond `MOST_SHOWN`, without a sound.
  const isShown = takesPlace || others.length + gathering < MOST_SHOWN;
  const { type, prayer } = content.data ?? {};
  life.come.push({ at, type, prayer, isShown });
  if (!isShown) return;
  life.shown = [...others, { id, content, at }];
  life.mostShown = Math.max(life.mostShown, life.shown.length);
  if (!isGrouped && life.shown.length >= FEWEST_GATHERED) life.gatheredAt ??= at;
  if (takesPlace && life.sounding?.id === id) stopSound(life, at);
  if (!content.sound) return;
  if (life.android >= MUTES_UNGROUPED && !isGrouped && others.length > 0) {
    life.come.at(-1).isMute = true;
    return;
  }
  stopSound(life, at);
  if (at - life.soundedAt <= HUSHED_MS) life.come.at(-1).isHushed = true;
  life.soundedAt = at;
  if (type === 'prayer_time') life.sounding = { id, index: life.come.length - 1, until: at + ADHAN_MS };
}

function dismiss(life, id, at) {
  if (life.sounding?.id === id) stopSound(life, at);
  life.shown = life.shown.filter((shown) => shown.id !== id);
  if (life.shown.length === 0) delete life.gatheredAt;
}

/** Lets time pass: what is due comes. */
exports.passTime = (life, until) => {
  const due = Object.entries(life.pending).filter(([, { at }]) => at <= until && !exports.isAsleep(life, at));
  for (const [id, { content, at }] of due.sort(([, a], [, b]) => a.at - b.at)) {
    delete life.pending[id];
    show(life, id, content, at);
  }
  life.clock = until;
};

/** The user taps a message, if one of that type is on show: it goes away, and the app opens with it. */
exports.tap = (life, type) => {
  const tapped = life.shown.find(({ content }) => content.data?.type === type);
  if (tapped) dismiss(life, tapped.id, life.clock);
  return tapped !== undefined;
};

/** The native modules through which the app plans its notifications and sees them. */
exports.notificationModules = (life) => ({
  ExpoNotificationPermissionsModule: { getPermissionsAsync: async () => ({ status: 'granted', granted: true, canAskAgain: true }) },
  ExpoNotificationChannelManager: {
    getNotificationChannelsAsync: async () => Object.values(life.channels),
    // An app can rename a channel that exists; how it sounds is the user's business from then on.
    setNotificationChannelAsync: async (id, { name, importance, sound = 'default' }) => {
      const isSilent = sound === null || life.silencesNewApps;
      return (life.channels[id] = { id, importance, sound: isSilent ? null : sound === 'default' ? sound : 'custom', ...life.channels[id], name });
    },
    deleteNotificationChannelAsync: async (id) => void delete life.channels[id],
  },
  ExpoNotificationScheduler: {
    getAllScheduledNotificationsAsync: async () => Object.entries(life.pending).map(asRequest),
    scheduleNotificationAsync: async (id, content, trigger) => {
      if (trigger?.type !== 'date') return show(life, id, content, Date.now());
      if (Object.keys(life.pending).length >= MOST_ALARMS) throw new Error('Maximum limit of concurrent alarms 500 reached');
      if (trigger.timestamp > Date.now()) life.pending[id] = { at: trigger.timestamp, channelId: trigger.channelId, content };
      return id;
    },
    cancelScheduledNotificationAsync: async (id) => void delete life.pending[id],
    cancelAllScheduledNotificationsAsync: async () => void (life.pending = {}),
  },
  ExpoNotificationPresenter: {
    getPresentedNotificationsAsync: async () => [...life.shown.map(({ id, content, at }) => ({ date: at, request: asRequest([id, { content }]) })), ...gathering(life)],
    dismissNotificationAsync: async (id) => dismiss(life, id, Date.now()),
  },
  ExpoBackgroundTask: {
    getStatusAsync: async () => 2,
    registerTaskAsync: async (name) => void (life.task = name),
  },
});
