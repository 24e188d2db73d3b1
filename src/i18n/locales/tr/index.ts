import { joinThemes } from '../../table';
import account from './account.json';
import calendar from './calendar.json';
import first from './first.json';
import home from './home.json';
import legal from './legal.json';
import messages from './messages.json';
import mosque from './mosque.json';
import notifications from './notifications.json';
import qibla from './qibla.json';
import quran from './quran.json';
import reader from './reader.json';
import settings from './settings.json';
import shell from './shell.json';
import sounds from './sounds.json';
import worship from './worship.json';

export default joinThemes({
  account, calendar, first, home, legal, messages, mosque, notifications, qibla, quran, reader, settings, shell, sounds, worship,
});
