import { type ApiCallResult, makeApiCall, type Reply, send } from '@/api';
import { type Notice, type Option, toast } from '@/components';
import { type Account, type AccountKind, academicYear, chooseChildAndYear, store } from '@/storage';

/** An academic year: its text and its id. */
export type Year = Option<string>;

interface YearsOfKind {
  ask: (account: Account) => Promise<ApiCallResult>;
  keep: (year: Year) => Promise<void>;
  /** Said at once; the other kinds hear of it when the year's semesters are there. */
  chosen?: Notice;
}

const action = 'GetAcademicYearListObject';

/** Years belong to an institute. An answer without their list is none. */
export async function yearsOfInstitute({
  kind,
  instituteId,
}: Pick<Account, 'kind' | 'instituteId'>): Promise<ApiCallResult> {
  const path = 'api-app/admission/streamManagement.php';
  const result = await makeApiCall[kind](path, action, { iid: instituteId });
  return { ...result, success: result.success && !!result.APIResult.sortedIdArray };
}

/** A public list, which comes without a word about success. */
async function publicYears(): Promise<ApiCallResult> {
  const path = 'api-app/admission/publicLink.php';
  const result = await send({ account: 'none', path, action, payload: { yearIdArray: [] } });
  return { ...result, success: !!result.APIResult?.sortedIdArray };
}

export const yearsOf: Record<AccountKind, YearsOfKind> = {
  learner: {
    ask: yearsOfInstitute,
    keep: ({ value, label }) =>
      store.change((stored) => ({
        acaYear: value,
        academicYearText: label,
        ...(value !== String(academicYear(stored)) && { stream_name: '', group_name: '' }),
      })),
  },
  parent: {
    ask: yearsOfInstitute,
    keep: (year) => chooseChildAndYear({ year }),
  },
  faculty: {
    ask: publicYears,
    keep: ({ value, label }) => store.setAll({ acaYear: value, acaYearLabel: label }),
    chosen: toast('Academic Year Updated Successfully'),
  },
};

export function readYears({ data, sortedIdArray, status = 'success' }: Reply): Year[] {
  if (status !== 'success') throw new Error(`The list of years ended with "${status}"`);
  const ids: string[] = sortedIdArray.map(String);
  return ids.filter((id) => data[id]).map((id) => ({ value: id, label: data[id].year_text }));
}
