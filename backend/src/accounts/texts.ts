import type { Language } from '../http/language.ts';
import type { Mail } from './mail.ts';
import type { Purpose } from './codes.ts';

type Texts = Record<Language, string>;

/** "%" stands for the code. */
const PURPOSES: Record<Purpose, { subject: Texts; text: Texts }> = {
  verify: {
    subject: {
      tr: 'E-posta adresinizi doğrulayın',
      en: 'Verify your e-mail address',
      ar: 'تأكيد عنوان بريدك الإلكتروني',
      de: 'Bestätige deine E-Mail-Adresse',
      fr: 'Vérifiez votre adresse e-mail',
      id: 'Verifikasi alamat email Anda',
      ur: 'اپنے ای میل پتے کی تصدیق کریں',
      bn: 'আপনার ইমেইল ঠিকানা যাচাই করুন',
      ms: 'Sahkan alamat e-mel anda',
      fa: 'نشانی ایمیل خود را تأیید کنید',
    },
    text: {
      tr: 'Doğrulama kodunuz: %',
      en: 'Your verification code: %',
      ar: 'رمز التأكيد الخاص بك: %',
      de: 'Dein Bestätigungscode: %',
      fr: 'Votre code de vérification : %',
      id: 'Kode verifikasi Anda: %',
      ur: 'آپ کا تصدیقی کوڈ: %',
      bn: 'আপনার ভেরিফিকেশন কোড: %',
      ms: 'Kod pengesahan anda: %',
      fa: 'کد تأیید شما: %',
    },
  },
  reset: {
    subject: {
      tr: 'Yeni şifre belirleyin',
      en: 'Set a new password',
      ar: 'تعيين كلمة مرور جديدة',
      de: 'Neues Passwort festlegen',
      fr: 'Choisissez un nouveau mot de passe',
      id: 'Buat kata sandi baru',
      ur: 'نیا پاس ورڈ مقرر کریں',
      bn: 'নতুন পাসওয়ার্ড দিন',
      ms: 'Tetapkan kata laluan baharu',
      fa: 'رمز عبور تازه‌ای بگذارید',
    },
    text: {
      tr: 'Yeni şifre için kodunuz: %',
      en: 'Your code for a new password: %',
      ar: 'رمزك لتعيين كلمة مرور جديدة: %',
      de: 'Dein Code für ein neues Passwort: %',
      fr: 'Votre code pour un nouveau mot de passe : %',
      id: 'Kode Anda untuk kata sandi baru: %',
      ur: 'نئے پاس ورڈ کے لیے آپ کا کوڈ: %',
      bn: 'নতুন পাসওয়ার্ডের জন্য আপনার কোড: %',
      ms: 'Kod anda untuk kata laluan baharu: %',
      fa: 'کد شما برای رمز عبور تازه: %',
    },
  },
};

const NOTE: Texts = {
  tr: 'Kod 15 dakika geçerlidir. Bunu siz istemediyseniz bu e-postayı dikkate almayın.',
  en: "It is valid for 15 minutes. If you didn't ask for it, ignore this mail.",
  ar: 'الرمز صالح لمدة 15 دقيقة. إذا لم تطلبه فتجاهل هذه الرسالة.',
  de: 'Er gilt 15 Minuten. Wenn du ihn nicht angefordert hast, beachte diese Mail nicht.',
  fr: "Il est valable 15 minutes. Si vous ne l'avez pas demandé, ignorez ce message.",
  id: 'Kode berlaku 15 menit. Jika Anda tidak memintanya, abaikan email ini.',
  ur: 'یہ 15 منٹ تک کارآمد ہے۔ اگر آپ نے اسے طلب نہیں کیا تو اس ای میل کو نظر انداز کریں۔',
  bn: 'কোডটি ১৫ মিনিট কার্যকর। আপনি এটি না চেয়ে থাকলে এই ইমেইল উপেক্ষা করুন।',
  ms: 'Kod ini sah selama 15 minit. Jika anda tidak memintanya, abaikan e-mel ini.',
  fa: 'این کد ۱۵ دقیقه اعتبار دارد. اگر آن را نخواسته‌اید، این ایمیل را نادیده بگیرید.',
};

export function codeMail(to: string, purpose: Purpose, code: string, language: Language): Mail {
  const { subject, text } = PURPOSES[purpose];
  return {
    to,
    subject: subject[language],
    text: `${text[language].replace('%', code)}\n\n${NOTE[language]}`,
  };
}

export const WAIT: Texts = {
  tr: 'Çok fazla deneme yapıldı. Lütfen biraz sonra tekrar deneyin.',
  en: 'Too many attempts. Please try again a little later.',
  ar: 'محاولات كثيرة جدًا. يرجى المحاولة بعد قليل.',
  de: 'Zu viele Versuche. Bitte versuche es etwas später noch einmal.',
  fr: 'Trop de tentatives. Veuillez réessayer un peu plus tard.',
  id: 'Terlalu banyak percobaan. Silakan coba lagi sebentar lagi.',
  ur: 'بہت زیادہ کوششیں ہو چکی ہیں۔ براہ کرم کچھ دیر بعد دوبارہ کوشش کریں۔',
  bn: 'অনেকবার চেষ্টা করা হয়েছে। একটু পরে আবার চেষ্টা করুন।',
  ms: 'Terlalu banyak percubaan. Sila cuba lagi sebentar lagi.',
  fa: 'تلاش‌های زیادی انجام شد. لطفاً کمی بعد دوباره امتحان کنید.',
};

export const TOMORROW: Texts = {
  tr: 'Bugün çok fazla kod istendi. Lütfen yarın tekrar deneyin.',
  en: 'Too many codes were requested today. Please try again tomorrow.',
  ar: 'طُلبت رموز كثيرة جدًا اليوم. يرجى المحاولة غدًا.',
  de: 'Heute wurden zu viele Codes angefordert. Bitte versuche es morgen noch einmal.',
  fr: "Trop de codes ont été demandés aujourd'hui. Veuillez réessayer demain.",
  id: 'Terlalu banyak kode diminta hari ini. Silakan coba lagi besok.',
  ur: 'آج بہت زیادہ کوڈ منگوائے جا چکے ہیں۔ براہ کرم کل دوبارہ کوشش کریں۔',
  bn: 'আজ অনেকবার কোড চাওয়া হয়েছে। অনুগ্রহ করে আগামীকাল আবার চেষ্টা করুন।',
  ms: 'Terlalu banyak kod diminta hari ini. Sila cuba lagi esok.',
  fa: 'امروز کدهای زیادی درخواست شده است. لطفاً فردا دوباره امتحان کنید.',
};

export const NO_ADDRESS: Texts = {
  tr: 'Geçerli bir e-posta adresi girin.',
  en: 'Please enter a valid e-mail address.',
  ar: 'يرجى إدخال عنوان بريد إلكتروني صحيح.',
  de: 'Bitte gib eine gültige E-Mail-Adresse ein.',
  fr: 'Veuillez saisir une adresse e-mail valide.',
  id: 'Masukkan alamat email yang valid.',
  ur: 'براہ کرم درست ای میل پتہ درج کریں۔',
  bn: 'একটি সঠিক ইমেইল ঠিকানা লিখুন।',
  ms: 'Sila masukkan alamat e-mel yang sah.',
  fa: 'لطفاً یک نشانی ایمیل درست وارد کنید.',
};
