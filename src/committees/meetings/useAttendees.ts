/*
 * Loads the attendance list of a meeting, page by page, and gives it to a screen as one array.
 * `getAttendees` describes the pages, and `useAttendees` gathers them all before anything is read.
 */
import { allRows, toList, useLoad } from '@/api';
import { listIn } from '@/basics';
import { type Account, type Id, useAccount } from '@/storage';
import { call, listWords, script } from '../requests';
import type { Attendee } from './attendance';

export const attendeesAction = 'getMeetingAttendanceList';

/**
 * Page 0 here is `page_index` 1 for the portal. `limit` and `pageSize` must stay equal: 23
 * attendees make three pages of ten.
 */
export const getAttendees = ({ instituteId, userId }: Account, meetingId: Id) =>
  toList<Attendee>(
    call,
    script,
    attendeesAction,
    (page) => ({
      institute_id: instituteId,
      meeting_id: meetingId,
      faculty_id: userId,
      page_index: page + 1,
      limit: 10,
    }),
    {
      rows: ({ data }) => listIn(data),
      keyOf: ({ userId: id }) => String(id),
      total: ({ totalCount }) => Number(totalCount),
      pageSize: 10,
      words: listWords,
    },
  );

/** Everybody who is asked to a meeting: what counts for all of them needs every page. */
export function useAttendees(meetingId: Id) {
  const list = getAttendees(useAccount(), meetingId);
  return useLoad({
    name: attendeesAction,
    input: meetingId,
    // Wraps the gathered rows like a reply of the portal, so that `read` finds them.
    ask: async () => ({ success: true, expired: false, APIResult: { rows: await allRows(list) } }),
    read: ({ rows }): Attendee[] => rows,
    words: listWords,
  });
}
