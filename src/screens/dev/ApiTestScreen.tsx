// No screen leads here: see "On no screen" in docs/lookup.md.
import { type ReactNode, useEffect, useState } from 'react';
import { ActivityIndicator, Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useNotifications } from '@/hooks/useNotifications';
import { usePrayerTimes } from '@/hooks/usePrayerTimes';
import { PullToRefresh } from '@/platform/PullToRefresh';
import { API_URL, apiFetch } from '@/services/apiClient';
import { messageOf } from '@/utils/messageOf';

// For builders only: no screen leads here, and its texts are Turkish in every language.

interface Reply {
  [name: string]: unknown;
}

/** How many of each the backend holds. */
type ContentStats = Partial<Record<'esma' | 'dua' | 'hadis' | 'ayet' | 'sure', number>>;

interface Loaded {
  data: Reply[];
  isLoading: boolean;
  error: string | null;
}

/** The data of several replies, asked for one after another. What came before stays when one fails. */
function useReplies(paths: readonly string[], fallbackError: string) {
  const [state, setState] = useState<Loaded>({ data: [], isLoading: true, error: null });
  const load = async () => {
    setState((before) => ({ ...before, isLoading: true, error: null }));
    try {
      for (const [index, path] of paths.entries()) {
        const { success, data } = await apiFetch<Reply>(path);
        if (success && data) setState((before) => ({ ...before, data: Object.assign([...before.data], { [index]: data }) }));
      }
    } catch (error) {
      const message = messageOf(error) || fallbackError;
      setState((before) => ({ ...before, error: message }));
    }
    setState((before) => ({ ...before, isLoading: false }));
  };
  // Once, when the screen opens; later by hand.
  // eslint-disable-next-line react-hooks/exhaustive-deps, react-hooks/set-state-in-effect
  useEffect(() => void load(), []);
  return { ...state, load };
}

const record = (value: unknown): Reply => (typeof value === 'object' && value !== null ? (value as Reply) : {});
const list = (value: unknown): Reply[] => (Array.isArray(value) ? value.map(record) : []);
const text = (value: unknown): string => (typeof value === 'string' || typeof value === 'number' ? String(value) : '');

const EVENT_ICONS: Record<string, string> = { kandil: '🕯️', bayram: '🎉', arefe: '📅', ramazan: '🌙', ozel: '⭐' };
const getEventIcon = (type: unknown) => EVENT_ICONS[text(type)] ?? '📌';

const HOLY_DAY_PATHS = ['/holy-days/upcoming?limit=5', '/holy-days/ramadan'];
const CONTENT_PATHS = ['/content/daily', '/content/stats'];
const STATS = [['esma', 'Esma'], ['dua', 'Dua'], ['hadis', 'Hadis'], ['ayet', 'Ayet'], ['sure', 'Sure']] as const;

export function ApiTestScreen() {
  const insets = useSafeAreaInsets();
  const times = usePrayerTimes({ days: 7 });
  const holyDays = useReplies(HOLY_DAY_PATHS, 'Dini günler alınamadı');
  const content = useReplies(CONTENT_PATHS, 'İçerik alınamadı');
  const notifications = useNotifications();
  const [isRefreshing, setRefreshing] = useState(false);

  const refresh = async () => {
    setRefreshing(true);
    await Promise.all([times.refresh(), holyDays.load(), content.load()]);
    setRefreshing(false);
  };

  if (times.isLoading && !isRefreshing) {
    return (
      <View style={[styles.screen, styles.loading]}>
        <ActivityIndicator size="large" color={ACCENT} />
        <Text style={styles.value}>Namaz vakitleri yükleniyor...</Text>
        <Text style={[styles.label, styles.mono]}>API: {API_URL}</Text>
      </View>
    );
  }

  const { location, todayData, currentPrayer, nextPrayer, followingPrayer } = times;
  const [upcoming, ramadan] = holyDays.data;
  const [daily] = content.data;
  const stats: ContentStats | undefined = content.data[1];
  const { esma, verse, hadith, dua } = record(daily);
  const position = [location?.latitude, location?.longitude].map((degrees) => degrees?.toFixed(4)).filter(Boolean).join(', ');

  return (
    <ScrollView
      style={styles.screen}
      contentContainerStyle={[styles.content, { paddingTop: insets.top + 16, paddingBottom: insets.bottom + 32 }]}
      refreshControl={<PullToRefresh onRefresh={refresh} />}
    >
      <Text style={styles.title}>🕌 API Test Ekranı</Text>
      <Text style={styles.label}>Backend bağlantı testi</Text>

      <Card title="📡 API Durumu">
        <Line label="URL:" value={API_URL} />
        <Line label="Durum:" value={times.error ? `❌ Hata: ${times.error}` : '✅ Bağlandı'} color={times.error ? ERROR : SUCCESS} />
      </Card>
      {location && (
        <Card title="📍 Konum">
          <Line label="Şehir:" value={location.city} />
          <Line label="Ülke:" value={location.country} />
          <Line label="Koordinat:" value={position} />
        </Card>
      )}
      {times.hijriDate ? (
        <Card title="📅 Hicri Tarih">
          <Text style={[styles.large, styles.center]}>{times.hijriDate}</Text>
          <Text style={[styles.label, styles.center]}>{todayData?.date ?? new Date().toISOString().slice(0, 10)}</Text>
        </Card>
      ) : null}
      <Card title="⏰ Vakit Durumu">
        <Line label="Gün Dilimi:" value={times.timeOfDay} />
        <Line label="Şu an:" value={currentPrayer && `${currentPrayer.name} (${currentPrayer.time})`} />
        <Line label="Sonraki:" value={nextPrayer && `${nextPrayer.name} → ${nextPrayer.time}`} color={ACCENT} />
        <Line label="Ardından:" value={followingPrayer && `${followingPrayer.name} → ${followingPrayer.time}`} />
      </Card>
      <Card title="🕋 Bugünün Vakitleri">
        {times.prayerList.map(({ key, name, time }) => (
          <View key={key} style={[styles.row, key === currentPrayer?.key && styles.current, key === nextPrayer?.key && styles.next]}>
            <Text style={styles.value}>{name}</Text>
            <Text style={[styles.value, styles.mono]}>{time}</Text>
          </View>
        ))}
      </Card>

      <Card title="🌙 Ramazan Bilgisi" loaded={holyDays}>
        {ramadan && (
          <>
            <Line label="Ramazan'da mıyız?" value={ramadan.isRamadan ? '✅ Evet' : '⏳ Henüz değil'} color={ramadan.isRamadan ? SUCCESS : WARNING} />
            <Line label="Başlangıç:" value={text(ramadan.startDate)} />
            <Line label="Bitiş:" value={text(ramadan.endDate)} />
            {ramadan.isRamadan && ramadan.currentDay ? <Line label="Bugün:" value={`${text(ramadan.currentDay)}. gün / ${text(ramadan.totalDays)}`} color={ACCENT} /> : null}
          </>
        )}
      </Card>
      <Card title="📅 Yaklaşan Dini Günler" loaded={holyDays}>
        {list(upcoming?.holyDays).map((day, index) => (
          <View key={index} style={styles.row}>
            <View style={styles.grow}>
              <Text style={styles.value}>
                {getEventIcon(day.eventType)} {text(day.event)}
              </Text>
              <Text style={styles.label}>
                {text(day.date)} ({text(day.dayOfWeek)})
              </Text>
            </View>
            <View>
              <Text style={[styles.large, { color: ACCENT }]}>{text(day.daysUntil)}</Text>
              <Text style={styles.label}>gün</Text>
            </View>
          </View>
        ))}
        {list(upcoming?.holyDays).length === 0 && <Text style={styles.label}>Yaklaşan dini gün bulunamadı</Text>}
      </Card>

      <Card title="📊 İçerik İstatistikleri" loaded={content}>
        {stats && (
          <View style={styles.stats}>
            {STATS.map(([name, label]) => (
              <View key={name}>
                <Text style={[styles.large, { color: ACCENT }]}>{text(stats[name])}</Text>
                <Text style={styles.label}>{label}</Text>
              </View>
            ))}
          </View>
        )}
      </Card>
      <Reading title="✨ Günün Esması" entry={esma} fields={['arapca', 'okunusu', 'anlami']} />
      <Reading title="📖 Günün Ayeti" entry={verse} fields={['arapca', 'meal']} head={`${text(record(verse).sure_adi)} - Ayet ${text(record(verse).ayet_no)}`} />
      <Reading title="📜 Günün Hadisi" entry={hadith} fields={['text']} source={record(record(hadith).source).book} />
      <Reading title="🤲 Günün Duası" entry={dua} fields={['baslik', 'kategori', 'arapca', 'okunusu', 'meali']} source={record(dua).kaynak} />

      <Card title="🔔 Bildirim Sistemi" loaded={notifications}>
        {notifications.isRegistered ? (
          <>
            <Line label="Durum:" value="✅ Kayıtlı" color={SUCCESS} />
            <Line label="Device ID:" value={`${notifications.deviceId?.slice(0, 20)}...`} />
            <Button
              label="🔔 Test Bildirimi Gönder"
              color={SUCCESS}
              onPress={() => void notifications.sendLocalNotification('🕌 Test Bildirimi', 'Bildirim sistemi çalışıyor!')}
            />
          </>
        ) : (
          <Button label="📱 Bildirimleri Etkinleştir" color={SUCCESS} onPress={() => void notifications.registerForPushNotifications()} />
        )}
      </Card>
      <Button label="🔄 Yenile" color={ACCENT} onPress={() => void refresh()} />
      <Card title="📄 Raw JSON (Debug)">
        <Text style={[styles.label, styles.mono]}>{JSON.stringify(todayData, null, 2)}</Text>
      </Card>
    </ScrollView>
  );
}

function Card({ title, loaded, children }: { title: string; loaded?: Pick<Loaded, 'isLoading' | 'error'>; children: ReactNode }) {
  return (
    <View style={styles.card}>
      <Text role="heading" style={styles.heading}>
        {title}
      </Text>
      {loaded?.isLoading ? <ActivityIndicator color={ACCENT} /> : loaded?.error ? <Text style={{ color: ERROR }}>❌ {loaded.error}</Text> : children}
    </View>
  );
}

/** A value that is missing leaves its line out. */
function Line({ label, value, color = '#FFFFFF' }: { label: string; value?: string | null; color?: string }) {
  if (!value) return null;
  return (
    <View style={styles.line}>
      <Text style={styles.label}>{label}</Text>
      <Text style={[styles.value, styles.end, { color }]}>{value}</Text>
    </View>
  );
}

function Reading({ title, entry, fields, head, source }: { title: string; entry: unknown; fields: string[]; head?: string; source?: unknown }) {
  if (!entry) return null;
  const values = record(entry);
  return (
    <Card title={title}>
      {head ? <Text style={styles.label}>{head}</Text> : null}
      {fields.map((name) => (text(values[name]) ? <Text key={name} style={[styles.value, styles.center, name === 'arapca' && styles.arabic]}>{text(values[name])}</Text> : null))}
      {text(source) ? <Text style={[styles.label, styles.end]}>— {text(source)}</Text> : null}
    </Card>
  );
}

function Button({ label, color, onPress }: { label: string; color: string; onPress: () => void }) {
  return (
    <Pressable role="button" onPress={onPress} style={({ pressed }) => [styles.button, { backgroundColor: color }, pressed && styles.pressed]}>
      <Text style={styles.buttonText}>{label}</Text>
    </Pressable>
  );
}

const ACCENT = '#6366F1';
const SUCCESS = '#22C55E';
const ERROR = '#EF4444';
const WARNING = '#F59E0B';

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#0F172A' },
  loading: { alignItems: 'center', justifyContent: 'center', gap: 12 },
  content: { paddingHorizontal: 16, gap: 14 },
  title: { fontSize: 26, fontWeight: '700', color: '#FFFFFF' },
  heading: { fontSize: 17, fontWeight: '600', color: '#FFFFFF' },
  card: { backgroundColor: 'rgba(255, 255, 255, 0.05)', borderColor: 'rgba(255, 255, 255, 0.1)', borderWidth: 1, borderRadius: 16, padding: 16, gap: 10 },
  line: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  row: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center', gap: 12, padding: 10, borderRadius: 10, borderWidth: 1, borderColor: 'transparent' },
  current: { backgroundColor: 'rgba(34, 197, 94, 0.2)', borderColor: 'rgba(34, 197, 94, 0.5)' },
  next: { backgroundColor: 'rgba(99, 102, 241, 0.2)', borderColor: 'rgba(99, 102, 241, 0.5)' },
  stats: { flexDirection: 'row', justifyContent: 'space-between' },
  label: { fontSize: 14, color: '#94A3B8' },
  value: { fontSize: 15, color: '#FFFFFF' },
  large: { fontSize: 22, fontWeight: '700', color: '#FFFFFF' },
  arabic: { fontFamily: 'Amiri-Regular', fontSize: 24, lineHeight: 44 },
  mono: { fontFamily: 'monospace' },
  center: { textAlign: 'center' },
  end: { flexShrink: 1, textAlign: 'end' },
  grow: { flex: 1 },
  button: { minHeight: 48, borderRadius: 12, alignItems: 'center', justifyContent: 'center' },
  buttonText: { fontSize: 16, fontWeight: '600', color: '#FFFFFF' },
  pressed: { opacity: 0.7 },
});
