import { useLoad } from '@/api';
import { Choice, optionsFrom } from '@/components';
import { getYearsOfInstitute, type Year } from '@/institute';
import { useAccount } from '@/storage';
import { offline } from '../words';

interface Props {
  value?: Year;
  required?: boolean;
  error?: string;
  attempt?: number;
  onChange: (year: Year) => void;
}

/** One of the institute's academic years. */
export function YearField({ value, onChange, ...field }: Props) {
  const { instituteId } = useAccount();
  const load = useLoad({
    ...getYearsOfInstitute('faculty', instituteId),
    onReturn: false,
    words: { offline },
  });
  return (
    <Choice
      {...field}
      label="Academic Year"
      placeholder="Select Academic Year"
      emptyText="Academic year list not found."
      {...optionsFrom(load)}
      value={value?.value}
      text={value?.label}
      onChange={(id) => {
        const year = load.value?.find((one) => one.value === id);
        if (year) onChange(year);
      }}
    />
  );
}
