/*
 * Lets the user change the academic year, which is stored for the account and not just for the fee
 * pages. The options come from the institute; until they have loaded, the stored name of the year
 * stands in as the placeholder.
 */
import { useLoad } from '@/api';
import { sameId } from '@/basics';
import { Choice } from '@/components';
import { getYears, type Year } from '@/institute';
import { type Account, chooseChildAndYear, selectAgain, store, useAccount, useStored } from '@/storage';
import { feeWords } from '../requests';

/** The whole application works in the year from then on; a learner has other semesters in it. */
async function updateAcademicYear({ kind, yearId }: Account, year: Year) {
  // Without this check, choosing the current year again would make a learner select stream and
  // group anew.
  if (sameId(year.value, yearId)) return;
  if (kind === 'parent') return chooseChildAndYear({ year });
  await store.setAll({
    acaYear: year.value,
    academicYearText: year.label,
    stream_name: selectAgain,
    group_name: selectAgain,
  });
}

/** The year whose fees show, to be changed. */
export function FeeYear() {
  const account = useAccount();
  const { academicYearText } = useStored();
  const years = useLoad({ ...getYears(account), words: { offline: feeWords.offline } });
  return (
    <Choice
      label="Academic Year"
      options={years.value ?? []}
      value={String(account.yearId ?? '')}
      placeholder={(!years.value && academicYearText) || 'Select Academic Year'}
      loading={years.loading}
      failed={years.failed}
      retry={years.refresh}
      onChange={(id) => {
        // `Choice` reports only the id, while storing needs the label too, so the whole year is
        // looked up.
        const year = years.value?.find(({ value }) => value === id);
        if (year) void updateAcademicYear(account, year);
      }}
    />
  );
}
