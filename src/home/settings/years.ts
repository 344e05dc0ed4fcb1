import { type ApiCallResult, makeApiCall, type Reply, send } from '@/api';
import { type Notice, type Option, toast } from '@/components';
import type { Account, AccountKind, Stored } from '@/storage';

/** An academic year: its text and its id. */
export type Year = Option<string>;

interface YearsOfKind {
  ask: (account: Account) => Promise<ApiCallResult>;
  /** What changes on the device with a chosen year. */
  keep: (year: Year, now: Stored) => Stored;
  /** Said at once; the other kinds hear of it when the year's semesters are there. */
  chosen?: Notice;
}

const action = 'GetAcademicYearListObject';

const yearsOfLearner: YearsOfKind = {
  ask: ({ kind, instituteId }) =>
    makeApiCall[kind]('api-app/admission/streamManagement.php', action, { iid: instituteId }),
  keep: ({ value, label }, { ParentDeatils: parent }) => ({
    acaYear: value,
    academicYearText: label,
    stream_name: '',
    group_name: '',
    // Some of a parent's screens read the year of the child's record.
    ...(parent && { ParentDeatils: { ...parent, parentData: { ...parent.parentData, AcaYearId: value } } }),
  }),
};

export const yearsOf: Record<AccountKind, YearsOfKind> = {
  learner: yearsOfLearner,
  parent: yearsOfLearner,
  faculty: {
    ask: async () => {
      const path = 'api-app/admission/publicLink.php';
      const result = await send({ account: 'none', path, action, payload: { yearIdArray: [] } });
      // This public list comes without a word about success.
      return { ...result, success: !!result.APIResult?.sortedIdArray };
    },
    keep: ({ value, label }) => ({ acaYear: value, acaYearLabel: label }),
    chosen: toast('Academic Year Updated Successfully'),
  },
};

export function readYears({ data, sortedIdArray, status = 'success' }: Reply): Year[] {
  if (status !== 'success') throw new Error(`The list of years ended with "${status}"`);
  return sortedIdArray.map((id: unknown) => ({ value: String(id), label: data[String(id)].year_text }));
}
