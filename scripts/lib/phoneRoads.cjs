// Ways through the app as its user goes them, on the pretended phone.

const EMAIL = 'ayse@example.org';
const PASSWORD = 'gizli sözüm';

/** The Hijri date, with which a line of the home screen begins. */
const DATE = /^\d+ \D+ 14\d\d(?= ·)/;

async function seeDateChange({ see, texts }, cause) {
  await see(DATE);
  const dateOf = (text) => DATE.exec(text)?.[0];
  const last = texts().map(dateOf).find(Boolean);
  cause?.();
  await see(new RegExp(`^(?!${last})${DATE.source.slice(1)}`));
}

/** From the first start to the times of the place. */
exports.firstRun = async ({ press, see }) => {
  await press(/^DEVAM/);
  await press(/^DEVAM/);
  await see(/^Öğle$/);
};

/** The home screen stays open over midnight. */
exports.dayEnds = (hand) => seeDateChange(hand);

exports.daysAway = (hand) => seeDateChange(hand, () => hand.sleep(3 * 86_400_000));

exports.recitation = async ({ press, see, wait, heard }) => {
  await press(/^Kur'an sekmesi/);
  await press(/^Fatiha, /);
  await press(/^Oynat/);
  await wait(5000);
  if (heard.length < 3) throw new Error(`Only ${heard.length} verses were heard`);
};

/** A new member asks for what they have marked on another phone since. */
exports.account = async ({ press, write, see }) => {
  await press(/^Profil$/);
  await press(/^E-posta ile Kayıt Ol/);
  await write(/^İsim$/, 'Ayşe Yılmaz');
  await write(/^E-posta adresi$/, EMAIL);
  await write(/^Şifre$/, PASSWORD);
  await press(/kabul ediyorum$/);
  await press(/^Hesap Oluştur/);
  await see(/^Hesap oluşturuldu/);

  await markOnOtherPhone();
  await press(/^Senkronizasyon ve Yedek/);
  await press(/^Şimdi Senkronize Et/);
  // The button says something else until the exchange is done.
  await see(/^Şimdi Senkronize Et/);
  await press(/^Geri$/);
  await press(/^Cihaz Verileri/);
  await see(/^1 ayet/);
  await see(/^2 kayıt/);
};

async function markOnOtherPhone() {
  let token;
  const send = async (path, body) => {
    const headers = { 'Content-Type': 'application/json', 'X-Device-Id': 'another phone', ...(token && { Authorization: `Bearer ${token}` }) };
    const reply = await fetch(`http://backend/api/v1${path}`, { method: 'POST', headers, body: JSON.stringify(body) });
    if (!reply.ok) throw new Error(`${path}: ${await reply.text()}`);
    return (await reply.json()).data;
  };
  ({ token } = await send('/auth/login', { email: EMAIL, password: PASSWORD }));
  const verse = { surahNumber: 2, verseNumber: 255, surahName: 'Bakara', arabicText: '', note: '', collectionId: null };
  await send('/user/bookmarks/sync', { bookmarks: [{ ...verse, id: 'b', createdAt: 1, updatedAt: 1 }], collections: [], deletions: {} });
  const history = ['2026-02-02', '2026-02-01'].map((date) => ({ date, zikirs: { subhanallah: 33 } }));
  await send('/auth/migrate-guest-data', { guestDeviceId: '', joined: 0, tasbihData: { history } });
}
