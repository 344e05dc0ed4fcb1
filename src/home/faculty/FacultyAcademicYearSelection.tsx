import { useLoad } from '@/api';
import { show, toast } from '@/basics';
import { Choice } from '@/components';
import { academicYear, useStored } from '@/storage';
import { keepYear } from '../settings/years';
import { getAcademicYears } from './requests';

interface Props {
  hideLabel?: boolean;
  /** Runs once the chosen year is stored. */
  onAcademicYearCgange?: () => void;
}

/** Shows the academic year in which the whole faculty area works, and changes it. */
export function FacultyAcademicYearSelection({ hideLabel, onAcademicYearCgange }: Props) {
  const stored = useStored();
  const years = useLoad(getAcademicYears(stored.facultyData));
  const options = years.value ?? [];
  const current = academicYear(stored);

  const choose = async (id: string) => {
    const year = options.find(({ value }) => value === id);
    if (!year) return;
    await keepYear.faculty(year);
    onAcademicYearCgange?.();
    show(toast('Academic year updated successfully.'));
  };

  return (
    <Choice
      label="Academic Year"
      hideLabel={hideLabel}
      options={options}
      value={current === undefined ? undefined : String(current)}
      onChange={choose}
      placeholder="Select Academic Year"
      loading={years.asking}
      failed={years.failed}
      onRetry={years.refresh}
    />
  );
}
