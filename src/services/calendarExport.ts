import { addToDeviceCalendar, type HolyDayCalendarRequest, requestCalendarAccess } from '@/platform/deviceCalendar';
import { createTaskQueue } from '@/utils/taskQueue';

export type CalendarAddResult = 'added' | 'already_exists' | 'permission_denied' | 'error';

/** One after another: a double press would find no calendar twice, and make two. */
const inTurn = createTaskQueue();

/** Copies a holy day into the device's own calendar. Never rejects. */
export function addHolyDayToCalendar(day: HolyDayCalendarRequest): Promise<CalendarAddResult> {
  return inTurn(async () => {
    try {
      if (!(await requestCalendarAccess())) return 'permission_denied';
      return (await addToDeviceCalendar(day)) ? 'added' : 'already_exists';
    } catch {
      return 'error';
    }
  });
}
