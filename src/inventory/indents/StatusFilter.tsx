/*
 * Offers active or inactive indents; the caller holds the value, and clearing the choice goes back
 * to active, so that there is still a status to ask for.
 */
import { Choice, FilterRow } from '@/components';
import type { Activity } from './requests';

const options: { value: Activity; label: string }[] = [
  { value: 'active', label: 'Active' },
  { value: 'inactive', label: 'Inactive' },
];

interface Props {
  value: Activity;
  onChange: (value: Activity) => void;
}

/** What is still there, or what was withdrawn. */
export const StatusFilter = ({ value, onChange }: Props) => (
  <FilterRow>
    <Choice
      pill
      label="Status"
      options={options}
      value={value}
      onChange={onChange}
      onClear={() => onChange('active')}
    />
  </FilterRow>
);
