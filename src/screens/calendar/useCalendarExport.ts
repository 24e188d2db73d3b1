import { useState } from 'react';
import { type ToastType, useToast } from '@/contexts/ToastContext';
import { useTranslation } from '@/i18n';
import { OWN_CALENDAR } from '@/platform/deviceCalendar';
import { addHolyDayToCalendar } from '@/services/calendarExport';
import { getLocalizedHolyDayName } from '@/services/holyDays';
import { hapticLight, hapticSelection } from '@/utils/haptics';

interface ExportedDay {
  /** As the backend names it. */
  name: string;
  date: string;
  notes?: string;
}

/** For two lines. */
const READING_MS = 6000;

/** Copies holy days into the device's calendar and tells how it ended; `permission` is for the dialog that may follow. */
export function useCalendarExport() {
  const { t } = useTranslation();
  const { showToast } = useToast();
  const [isAsking, setAsking] = useState(false);

  const tellPlace = (message: string, type: ToastType) => {
    if (OWN_CALENDAR) showToast(t('calendarScreen.inOwnCalendar', { calendar: OWN_CALENDAR }), type, READING_MS);
    else showToast(message, type);
  };
  const add = async ({ name, ...day }: ExportedDay) => {
    hapticLight();
    const result = await addHolyDayToCalendar({ ...day, title: getLocalizedHolyDayName(name, t) });
    if (result === 'added') {
      hapticSelection();
      tellPlace(t('calendarScreen.addedToCalendar'), 'success');
    } else if (result === 'already_exists') {
      tellPlace(t('calendarScreen.alreadyInCalendar'), 'info');
    } else if (result === 'permission_denied') {
      setAsking(true);
    } else {
      showToast(t('common.errorMessage'), 'error');
    }
  };
  return { add, permission: { visible: isAsking, onClose: () => setAsking(false) } };
}
