import { useLoad } from '@/api';
import { Choice } from '@/components';
import { useAccount } from '@/storage';
import { type AcademicYear, getAcademicYears } from './requests';

interface Props {
  value?: AcademicYear;
  required?: boolean;
  error?: string;
  attempt?: number;
  onChange: (year: AcademicYear) => void;
}

/** One of the institute's academic years. */
export function YearField({ value, onChange, ...field }: Props) {
  const load = useLoad(getAcademicYears(useAccount()));
  const years = load.value ?? [];
  return (
    <Choice
      {...field}
      label="Academic Year"
      placeholder="Select Academic Year"
      emptyText="Academic year list not found."
      loading={load.loading}
      failed={load.failed}
      retry={() => void load.refresh()}
      options={years.map(({ uniqueId, year_text }) => ({ value: uniqueId, label: year_text ?? '' }))}
      value={value?.uniqueId}
      text={value?.year_text}
      onChange={(id) => {
        const year = years.find(({ uniqueId }) => uniqueId === id);
        if (year) onChange(year);
      }}
    />
  );
}
