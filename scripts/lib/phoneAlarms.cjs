// What Android keeps of the app's notifications, also while the app doesn't run. `life` outlives its starts.
const MOST_SHOWN = 25;
const MOST_ALARMS = 500;

const asRequest = ([identifier, { content }]) => ({ identifier, content, trigger: null });

function show(life, id, content, at) {
  const others = life.shown.filter((shown) => shown.id !== id);
  // Android drops what comes on top of that, without a sound.
  if (others.length < MOST_SHOWN) life.shown = [...others, { id, content, at }];
  life.come.push({ at, type: content.data?.type, prayer: content.data?.prayer, isHeard: others.length < MOST_SHOWN });
  life.mostShown = Math.max(life.mostShown, life.shown.length);
}

/** Lets time pass: what is due comes. */
exports.passTime = (life, until) => {
  const due = Object.entries(life.pending).filter(([, { at }]) => at <= until);
  for (const [id, { content, at }] of due.sort(([, a], [, b]) => a.at - b.at)) {
    delete life.pending[id];
    show(life, id, content, at);
  }
  life.clock = until;
};

/** The native modules through which the app sees it. */
exports.notificationModules = (life) => ({
  ExpoNotificationPermissionsModule: { getPermissionsAsync: async () => ({ status: 'granted', granted: true, canAskAgain: true }) },
  ExpoNotificationScheduler: {
    getAllScheduledNotificationsAsync: async () => Object.entries(life.pending).map(asRequest),
    scheduleNotificationAsync: async (id, content, trigger) => {
      if (trigger?.type !== 'date') return show(life, id, content, Date.now());
      if (Object.keys(life.pending).length >= MOST_ALARMS) throw new Error('Maximum limit of concurrent alarms 500 reached');
      if (trigger.timestamp > Date.now()) life.pending[id] = { at: trigger.timestamp, content };
      return id;
    },
    cancelScheduledNotificationAsync: async (id) => void delete life.pending[id],
    cancelAllScheduledNotificationsAsync: async () => void (life.pending = {}),
  },
  ExpoNotificationPresenter: {
    getPresentedNotificationsAsync: async () => life.shown.map(({ id, content, at }) => ({ date: at, request: asRequest([id, { content }]) })),
    dismissNotificationAsync: async (id) => void (life.shown = life.shown.filter((shown) => shown.id !== id)),
  },
  ExpoBackgroundTask: {
    getStatusAsync: async () => 2,
    registerTaskAsync: async (name) => void (life.task = name),
  },
});
