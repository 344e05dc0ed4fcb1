import { useEffect } from 'react';
import { toList, usePagedList } from '@/api';
import { type Account, type Id, useAccount } from '@/storage';
import { call, listWords, script } from '../requests';
import type { Attendee } from './attendance';

export const attendeesAction = 'getMeetingAttendanceList';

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
      rows: ({ data }) => Object.values(data ?? {}),
      keyOf: ({ userId: id }) => String(id),
      total: ({ totalCount }) => Number(totalCount),
      pageSize: 10,
      words: listWords,
    },
  );

/** Everybody who is asked to a meeting: what counts for all of them needs every page. */
export function useAttendees(meetingId: Id) {
  const list = usePagedList(getAttendees(useAccount(), meetingId));
  const { complete, loading, loadingMore, failed, more, rows } = list;
  const goesOn = !complete && !loading && !loadingMore && !failed;
  useEffect(() => {
    if (goesOn) more();
  }, [goesOn, rows.length]);
  return list;
}
