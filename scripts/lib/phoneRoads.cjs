// Ways through the app as its user goes them, on the pretended phone.

/** The Hijri date, with which a line of the home screen begins. */
const DATE = /^\d+ \D+ 14\d\d(?= · )/;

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

exports.account = async ({ press, write, see }) => {
  await press(/^Profil$/);
  await press(/^E-posta ile Kayıt Ol/);
  await write(/^İsim$/, 'Ayşe Yılmaz');
  await write(/^E-posta adresi$/, 'ayse@example.org');
  await write(/^Şifre$/, 'gizli sözüm');
  await press(/kabul ediyorum$/);
  await press(/^Hesap Oluştur/);
  await see(/^Ayşe Yılmaz/);
};
