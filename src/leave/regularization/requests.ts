import { CommonServerAPI, noConnection, type Reply, toLoad, type Watched } from '@/api';
import { listIn, personName, plainText, timeIn, toast } from '@/basics';
import type { Option } from '@/components';
import type { PickedFile } from '@/platform/files';
import type { Account, Id } from '@/storage';
import { withFile } from '../attachment';
import type { Regularization } from '../records';
import { callLeave, detailsScript, leavesScript } from '../service';

export interface RegularizationType {
  id: Id;
  title: string;
  needsFile: boolean;
}

/** The first member of a record that is called like one of these. */
const member = (record: Reply, ...names: string[]) =>
  names.map((name) => record[name]).find((one) => one !== undefined);

export const getTypes = ({ instituteId }: Account) =>
  toLoad(
    callLeave,
    detailsScript,
    'getRegularizationTypeDetails',
    { iid: instituteId, offset: 0, limit: 100 },
    ({ data }): RegularizationType[] =>
      listIn<Reply>(data).map((type) => {
        const flag = member(type, 'isAttachmentMandatory', 'attachmentMandatory', 'attachment', 'Attachment');
        return {
          id: type.UniqueId,
          title: plainText(member(type, 'regularizationTypeTitle', 'Title', 'title', 'name')),
          needsFile: !['', 'false'].includes(String(flag ?? '').toLowerCase()),
        };
      }),
    {
      onReturn: false,
      words: {
        offline: noConnection.retryToast,
        failed: toast(
          'Something went wrong while getting regularization type. Please try again after some time.',
          'long',
        ),
      },
    },
  );

export const getTeamMembers = ({ instituteId, userId }: Account) =>
  toLoad(
    callLeave,
    leavesScript,
    'leave_myTeamEmployeeList',
    { institute_id: instituteId, facultyId: userId, requiredRegularizationApprovers: 'true' },
    ({ data }): Option<Id>[] =>
      Object.entries<Reply>(data || {}).map(([key, one]) => ({
        value: member(one, 'facultyId', 'FacultyId', 'faculty_id', 'employeeId') ?? key,
        label: plainText(
          member(one, 'employeeName', 'EmployeeName', 'name') ??
            personName(member(one, 'FirstName', 'faculty_fname'), member(one, 'LastName', 'faculty_lname')),
        ),
      })),
    { onReturn: false },
  );

export interface RegularizationForm {
  from: string;
  to: string;
  /** "HH:mm" */
  inTime: string;
  outTime: string;
  typeId: Id;
  reason: string;
  /** Whose day it is, where it isn't one's own. */
  memberId: Id;
}

export const addRegularization = (
  { instituteId, userId }: Account,
  form: RegularizationForm,
  file: PickedFile | undefined,
  watched: Watched,
) =>
  CommonServerAPI.makeApiCall(
    detailsScript,
    'addUserRegularization',
    {
      institute_id: instituteId,
      facultyId: form.memberId || userId,
      regularizationFromDate: form.from,
      regularizationToDate: form.to,
      inTime: form.inTime,
      outTime: form.outTime,
      regularizationType: form.typeId,
      regularizationReason: form.reason.trim(),
      attachment: file ? [{ name: file.name, type: file.type, size: file.size }] : '',
      extension: '',
    },
    withFile(file, watched),
    false,
  );

/** A stored time goes back as it came unless another was picked. */
const timeToSend = (stored: string, chosen: string) =>
  timeIn(stored) === chosen ? stored : chosen && `${chosen}:00`;

export const changeRegularization = (
  { instituteId, userId }: Account,
  stored: Regularization,
  form: RegularizationForm,
  attachment: unknown[],
) =>
  callLeave(detailsScript, 'updateUserRegularization', {
    instituteId,
    uniqueId: stored.Uniqueid,
    facultyId: userId,
    regularizationDate: form.from,
    inTime: timeToSend(stored.inTime, form.inTime),
    outTime: timeToSend(stored.outTime, form.outTime),
    regularizationType: form.typeId,
    regularizationReason: form.reason.trim(),
    attachment,
    extension: '',
  });

export const changeRegularizationFile = (
  { instituteId, userId }: Account,
  { Uniqueid }: Regularization,
  day: string,
  removed: unknown[],
  file: PickedFile | undefined,
  watched: Watched,
) =>
  CommonServerAPI.makeApiCall(
    detailsScript,
    'updateUserRegularizationAttachment',
    {
      institute_id: instituteId,
      unique_id: Uniqueid,
      faculty_id: userId,
      regularizationDate: day,
      removeAttachment: removed,
    },
    withFile(file, watched),
    false,
  );
