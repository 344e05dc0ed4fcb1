import { type Call, makeApiCall, type Reply, send, toLoad } from '@/api';
import { idsIn, sameId } from '@/basics';
import type { Option } from '@/components';
import { type Account, type AccountKind, academicYear, chooseChildAndYear, type Id, store } from '@/storage';

/** An academic year: its text and its id. */
export type Year = Option<string>;

/** An answer without the list of years is none. */
const hasYears = ({ sortedIdArray, status = 'success' }: Reply) => !!sortedIdArray && status === 'success';

export function readYears({ data, sortedIdArray }: Reply): Year[] {
  return idsIn(sortedIdArray)
    .filter((id) => data?.[id])
    .map((id) => ({ value: id, label: data[id].year_text || 'Unknown Year' }));
}

/** The years of one institute. */
export const getYearsOfInstitute = (
  kind: AccountKind,
  iid?: Id,
  fields: object = { iid },
  call: Call = makeApiCall[kind],
) =>
  toLoad(call, 'api-app/admission/streamManagement.php', 'GetAcademicYearListObject', fields, readYears, {
    accept: (reply) => reply.success === 'true' && hasYears(reply),
  });

const callPublic: Call = (path, action, payload) => send({ account: 'none', path, action, payload });

/** The years to choose from: staff have those of all institutes. */
export const getYears = ({ kind, instituteId }: Account) =>
  kind === 'faculty'
    ? toLoad(
        callPublic,
        'api-app/admission/publicLink.php',
        'GetAcademicYearListObject',
        { yearIdArray: [] },
        readYears,
        // The public list comes without a word about success.
        { accept: hasYears },
      )
    : getYearsOfInstitute(kind, instituteId);

/** Makes a year the one that the account works in. */
export const keepYear: Record<AccountKind, (year: Year) => Promise<void>> = {
  learner: ({ value, label }) =>
    store.change((stored) => ({
      acaYear: value,
      academicYearText: label,
      ...(!sameId(value, academicYear(stored)) && { stream_name: '', group_name: '' }),
    })),
  parent: (year) => chooseChildAndYear({ year }),
  faculty: ({ value, label }) => store.setAll({ acaYear: value, acaYearLabel: label }),
};
