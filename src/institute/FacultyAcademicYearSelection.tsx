import { useLoad } from '@/api';
import { show, toast } from '@/basics';
import { Choice } from '@/components';
import { academicYear, useStored } from '@/storage';
import { getYearsOfInstitute, keepYear } from './years';

interface Props {
  hideLabel?: boolean;
  /** Small, for the head of a list. */
  pill?: boolean;
  /** Runs once the chosen year is stored. */
  onAcademicYearCgange?: () => void;
}

/** Shows the academic year in which the whole faculty area works, and changes it. */
export function FacultyAcademicYearSelection({ hideLabel, pill, onAcademicYearCgange }: Props) {
  const stored = useStored();
  const years = useLoad({
    ...getYearsOfInstitute('faculty', stored.facultyData?.instituteId),
    onReturn: false,
  });
  const options = years.value ?? [];
  const current = academicYear(stored);

  const choose = async (id: string) => {
    const year = options.find(({ value }) => value === id);
    if (!year) return;
    try {
      await keepYear.faculty(year);
      show(toast('Academic year updated successfully.'));
    } catch {
      show(toast('The academic year could not be stored on this device.', 'long'));
    }
    onAcademicYearCgange?.();
  };

  return (
    <Choice
      label="Academic Year"
      hideLabel={hideLabel}
      pill={pill}
      options={options}
      value={current === undefined ? undefined : String(current)}
      onChange={choose}
      placeholder="Select Academic Year"
      loading={years.asking}
      failed={years.failed}
      retry={years.refresh}
    />
  );
}
