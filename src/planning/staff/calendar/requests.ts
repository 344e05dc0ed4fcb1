/*
 * Prepares the requests of a staff calendar: the academic years to choose from, and the events of
 * one month in one year and stream. Both go through callPlanning for the institute of the account
 * and use the same common words. The month may be given by whichever of its days is at hand, since
 * the request widens it to the whole month.
 */
import { toLoad, commonWords as words } from '@/api';
import { formatDate, listIn, readDay } from '@/basics';
import { getYearsOfInstitute } from '@/institute';
import type { Account } from '@/storage';
import { callPlanning } from '../../shared/callPlanning';

export const getAcademicYearList = ({ instituteId }: Account) => ({
  ...getYearsOfInstitute('faculty', instituteId, { iid: instituteId }, callPlanning),
  words,
});

export interface CalendarEvent {
  /** "custom", "Faculty_post" or any other origin. */
  EventOf?: string;
  startDate: string;
  /** Empty for a single day. */
  endDate?: string;
  EventTitle: string;
  EventDescription?: string;
}

/** The first and the last day of a month, given by one of its days. */
function getMonthStartEnd(day: string) {
  const date = readDay(day) ?? new Date();
  // Months count from 0, and Date carries a place outside the month over into its neighbour. For
  // "2024-02-10" the month is 1, so the last day is place 0 of month 2, which is 2024-02-29. In
  // December, place 0 of month 12 is still 31 December of the same year.
  const dayOfMonth = (month: number, place: number) =>
    formatDate(new Date(date.getFullYear(), month, place), 'YYYY-MM-DD');
  return { firstDate: dayOfMonth(date.getMonth(), 1), lastDate: dayOfMonth(date.getMonth() + 1, 0) };
}

export const getAcademicCalendarList = (
  { instituteId }: Account,
  { year, stream, month }: { year?: string; stream?: string; month: string },
) =>
  toLoad(
    callPlanning,
    'api-app/academicPlanning/V1/academicPlanningEvents.php',
    'academicPlanningGetEvents',
    {
      iid: instituteId,
      acayr: year,
      departmentId: stream,
      startDate: getMonthStartEnd(month).firstDate,
      endDate: getMonthStartEnd(month).lastDate,
    },
    ({ data }) => listIn<CalendarEvent>(data),
    { words, when: year !== undefined && stream !== undefined },
  );
