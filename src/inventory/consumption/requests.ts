import { callEncoded, makeApiCall, toList, toLoad } from '@/api';
import { idsIn, listIn, plainText } from '@/basics';
import type { Option } from '@/components';
import { getSemesters } from '@/institute';
import type { Account, Id } from '@/storage';
import type { AssetRow } from '../assets/AssetRows';
import type { Activity } from '../indents/requests';
import type { Institutes } from '../roles';
import { actionWords, listWords } from '../words';
import type { Consumption } from './records';

const script = 'api-app/inventory/inventoryDailyConsumption.php';

export const consumptionChanges = [
  'inventory_getDailyConsumption',
  'inventoryGetAssignedStoreAvailableAssetListForSelectedDepartment',
];

export const getConsumptions = ({ instituteId, userId }: Account, iidArray: Institutes, status: Activity) =>
  toList<Consumption>(
    makeApiCall.faculty,
    script,
    'inventory_getDailyConsumption',
    (page) => ({
      institute_id: instituteId,
      iidArray,
      faculty_id: userId,
      offset: page * 10,
      limit: 10,
      filterStatus: '',
      filterFromDate: '',
      filterToDate: '',
      status,
    }),
    {
      // The newest has the highest number, whatever order is sent.
      rows: ({ data }) =>
        listIn<Consumption | null>(data)
          .flatMap((entry) => entry ?? [])
          .reverse(),
      keyOf: ({ Uniqueid }) => String(Uniqueid),
      shown: ({ Uniqueid }) => !!Uniqueid,
      total: ({ total }) => Number(total),
      pageSize: 10,
      refusedIfEmpty: true,
      words: listWords,
    },
  );

export const withdrawConsumption = ({ instituteId, userId }: Account, id: Id) =>
  makeApiCall.faculty(script, 'inventory_activeInactiveDailyConsumption', {
    institute_id: instituteId,
    unique_ids: [id],
    facultyId: userId,
    my: 'my',
    status: 'inactive',
  });

/** What a day's consumption says; empty where nothing is chosen. */
export interface Entry {
  year: Id;
  stream: Id;
  semester: Id;
  subject: Id;
  batch: Id;
  session: Id;
  store: Id;
  users: string;
  /** "YYYY-MM-DD" */
  date: string;
  rows: AssetRow[];
}

export const getSemestersToConsumeFor = (
  account: Account,
  { stream, year }: Pick<Entry, 'stream' | 'year'>,
) => ({
  ...getSemesters(account, { departmentId: stream, yearId: year }, callEncoded()),
  words: actionWords('Something went wrong, please try again after some time.'),
});

export interface Practical extends Option<Id> {
  batches: Option<Id>[];
}

interface PracticalRecord {
  id?: Id;
  name?: string;
  batchdetails?: { BatchName?: string; electiveBatchName?: string; Ubid?: Id }[];
}

export const getPracticals = (
  { instituteId, userId }: Account,
  { year, stream, semester }: Pick<Entry, 'year' | 'stream' | 'semester'>,
) =>
  toLoad(
    makeApiCall.faculty,
    'api-app/courseFileTemplate/courseFileTemplate.php',
    'getSubjectListForCourseFile',
    {
      institute_id: instituteId,
      faculty_id: userId,
      sid: stream,
      academic_year: year,
      group_id: semester,
      subject_type: 'practical',
      module_source: 'inventory',
    },
    ({ practicalData }): Practical[] =>
      listIn<PracticalRecord | null>(practicalData).flatMap((subject) =>
        subject?.id === undefined
          ? []
          : {
              value: subject.id,
              label: plainText(subject.name) || String(subject.id),
              batches: Object.values(subject.batchdetails ?? {}).flatMap((batch) =>
                batch?.Ubid === undefined
                  ? []
                  : {
                      value: batch.Ubid,
                      label: plainText(batch.BatchName || batch.electiveBatchName) || String(batch.Ubid),
                    },
              ),
            },
      ),
    { when: semester !== '', onReturn: false },
  );

interface SessionRecord {
  sessionId?: Id;
  ProposedDate?: string;
  ProposedStartTime?: string;
  ProposedEndTime?: string;
  TotalStudent?: Id;
  /** The absent ones' ids; "NONE" until somebody has looked. */
  attendance?: string;
}

export interface Session extends Option<Id> {
  /** How many were there, once that is known. */
  present?: number;
}

/** The sessions of a practical, or of one batch. */
export const getSessions = (
  { instituteId }: Account,
  {
    year,
    stream,
    semester,
    subject,
    batch,
  }: Pick<Entry, 'year' | 'stream' | 'semester' | 'subject' | 'batch'>,
) =>
  toLoad(
    makeApiCall.faculty,
    'api-app/academicPlanning/session.php',
    'planningGetSubjectSessionList',
    {
      institute_id: instituteId,
      aca_yr: year,
      sid: stream,
      group_id: semester,
      subject_id: subject,
      batch_id: batch,
    },
    ({ data }): Session[] =>
      listIn<SessionRecord | null>(data).flatMap((session) => {
        if (session?.sessionId === undefined) return [];
        const { ProposedDate = '', ProposedStartTime = '', ProposedEndTime = '' } = session;
        const { attendance = 'NONE', TotalStudent } = session;
        const absent = idsIn(attendance).length;
        return {
          value: session.sessionId,
          label: `${ProposedDate} | ${ProposedStartTime} to ${ProposedEndTime}`,
          present:
            attendance === 'NONE' ? undefined : Math.max(0, Number(TotalStudent) - absent) || undefined,
        };
      }),
    { name: 'sessions to consume for', onReturn: false },
  );

const common = ({ instituteId, userId }: Account, entry: Entry) => ({
  institute_id: instituteId,
  acayr: entry.year,
  stream_id: entry.stream,
  number_of_users: entry.users,
  date_of_consumption: entry.date,
  added_by: userId,
  consumed_asset_details: Object.fromEntries(entry.rows.map(({ assetId, quantity }) => [assetId, quantity])),
  batch_id: entry.batch,
});

export const addConsumption = (account: Account, entry: Entry) =>
  makeApiCall.faculty(script, 'inventory_addDailyConsumption', {
    ...common(account, entry),
    group_id: entry.semester,
    subject_id: entry.subject,
    consumed_from_department: entry.store,
    session_id: entry.session,
    my: 'my',
  });

/** The store and the session stay as they were. */
export const updateConsumption = (account: Account, id: Id, entry: Entry) =>
  makeApiCall.faculty(script, 'inventory_updateDailyConsumption', {
    ...common(account, entry),
    uid: id,
    group_id: entry.semester || 0,
    subject_id: entry.subject || 0,
  });
