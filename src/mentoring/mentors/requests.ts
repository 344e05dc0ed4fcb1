import { makeApiCall, noConnection, orderedEntries, recordsWithId, toList, toLoad } from '@/api';
import { personName, snackbar } from '@/basics';
import type { Option } from '@/components';
import type { Account, Id } from '@/storage';
import { script } from '../asMentor';

export interface AssignedMentor {
  mentorName?: string;
  displayPic?: string;
  assignedStreams?: Record<string, { streamName?: string }>;
  startDate?: string;
  endDate?: string;
}

/** Null when nobody is assigned. */
export const getAssignedMentor = ({ instituteId, learnerId }: Account) =>
  toLoad(
    makeApiCall.learner,
    script,
    'GetAssignedMentorDetails',
    { institute_id: instituteId, mentee_id: learnerId },
    ({ data }): AssignedMentor | null => (Object.keys(data ?? {}).length > 0 ? data : null),
    {
      name: 'assigned mentor',
      words: {
        offline: noConnection.snackbar,
        failed: snackbar(
          'Something went wrong while getting assigned mentor, Please try after some time.',
          'long',
        ),
      },
    },
  );

export interface MentorRequest {
  id: string;
  requested_on?: string;
  requestStatus?: string;
  requested_to?: string;
  department?: string;
  transferredTo?: string;
  transferStartDate?: string;
  transferEndDate?: string;
  updated_on?: string;
}

export const requestsAction = 'get_mentor_requests';

/** The learner's requests for a mentor. */
export const getMentorRequests = (
  { instituteId, learnerId }: Account,
  { name, from, to }: { name: string; from: string; to: string },
) =>
  toList<MentorRequest>(
    makeApiCall.learner,
    script,
    requestsAction,
    (page) => ({
      institute_id: instituteId,
      mentee_id: learnerId,
      offset: page * 20,
      limit: 20,
      fromDate: from,
      filterStatus: '',
      toDate: to,
      filterName: name,
    }),
    {
      rows: (reply) => recordsWithId<MentorRequest, 'id'>(reply, 'id', 'sequenceIdArray'),
      keyOf: ({ id }) => id,
      total: ({ requestcount }) => Number(requestcount),
      pageSize: 20,
      refusedIfEmpty: true,
      onlyGrows: true,
      words: { offline: noConnection.snackbar },
    },
  );

/** Whether the institute lets the learner ask for a mentor. */
export const getMayRequest = ({ instituteId, learnerId }: Account) =>
  toLoad(
    makeApiCall.learner,
    script,
    'checkMenteeRequestAccess',
    { iid: instituteId, learnerId },
    ({ isAccessGranted }) => isAccessGranted === 'true',
    {
      words: {
        offline: noConnection.snackbar,
        failed: (message) => (message ? snackbar(message, 'long') : undefined),
      },
    },
  );

interface MentorRecord {
  mentor_id?: Id;
  faculty_id?: Id;
  mentorName?: string;
  displayPic?: string;
  menteeCount?: number | string;
}

/** Those who can be asked, by their ids. */
export const getMentors = ({ instituteId }: Account, departmentId: string, search: string) =>
  toList<Option<string>>(
    makeApiCall.learner,
    script,
    'GetMentoringMentorListWithMenteeCount',
    (page) => ({
      institute_id: instituteId,
      filtername: search,
      filterstream: departmentId,
      offset: page * 20,
      limit: 20,
    }),
    {
      rows: ({ data }) =>
        orderedEntries<MentorRecord>({ data }).map(([key, mentor]) => ({
          value: String(mentor.mentor_id ?? mentor.faculty_id ?? key),
          label: personName(mentor.mentorName) || 'Mentor',
          note: mentor.menteeCount === undefined ? undefined : `Mentees: ${mentor.menteeCount}`,
          photo: mentor.displayPic,
        })),
      keyOf: ({ value }) => value,
      total: ({ totalcount }) => Number(totalcount),
      pageSize: 20,
      when: departmentId !== '',
      words: { offline: noConnection.snackbar },
    },
  );

export interface MentorWish {
  departmentId: string;
  mentorId: string;
  comment: string;
}

export const requestMentor = (
  { instituteId, learnerId, yearId }: Account,
  { departmentId, mentorId, comment }: MentorWish,
) =>
  makeApiCall.learner(script, 'mentor_request', {
    institute_id: instituteId,
    mentor_id: mentorId,
    mentee_id: learnerId,
    aca_yr: yearId,
    stream_id: departmentId,
    mentee_comment: comment,
  });
