import { Dimensions } from 'react-native';
import { i18n, type LanguageCode } from '@/i18n';
import { isRTLLanguage } from '@/i18n/languages';

// The look of the page comes from its address: ?lang=ar&scheme=dark&text=1.5&section=rows.
// Loaded before the app's modules, which read their settings and make their styles as they load.
const query = new URLSearchParams(location.search);

const language = (query.get('lang') ?? 'tr') as LanguageCode;
const textScale = Number(query.get('text') ?? 1);

localStorage.setItem('@kestrun_color_scheme', query.get('scheme') ?? 'light');
localStorage.setItem('@kestrun_selected_language', language);
localStorage.setItem('layoutDirection', isRTLLanguage(language) ? 'rtl' : 'ltr');

if (textScale !== 1) {
  Dimensions.get('window').fontScale = textScale;
  // What the phone's text size does to every text; a browser can only zoom the whole page.
  const insertRule = CSSStyleSheet.prototype.insertRule;
  CSSStyleSheet.prototype.insertRule = function scaled(rule, index) {
    const larger = rule.replace(/(font-size|line-height):([\d.]+)px/g, (_, name, size) => `${name}:${size * textScale}px`);
    return insertRule.call(this, larger, index);
  };
}

void i18n.changeLanguage(language);
