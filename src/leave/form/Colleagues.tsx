/*
 * Lets up to three colleagues be picked from a searched, paged list, and shows below the field how
 * those already asked have answered. The chosen ones belong to the form and come in as value; only
 * the search text is kept here. Every choice is handed back as whole records.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { usePagedList } from '@/api';
import { show, toast } from '@/basics';
import { Choices, Row, Status, space } from '@/components';
import { useAccount } from '@/storage';
import type { Colleague } from '../records';
import type { LeaveService } from '../service';
import { statusOf } from '../words';
import { getColleagues } from './requests';

const most = 3;

interface Props {
  service: LeaveService;
  value: Colleague[];
  required: boolean;
  error?: string;
  onChange: (value: Colleague[]) => void;
}

/** Who stands in: three colleagues at most. */
export function Colleagues({ service, value, required, error, onChange }: Props) {
  const [search, setSearch] = useState<string>();
  // Nothing is loaded until the field reports a search. An empty text is a search as well, so the
  // test is for undefined.
  const { rows, ...list } = usePagedList({
    ...getColleagues(useAccount(), service, search ?? ''),
    when: search !== undefined,
  });
  // Ids are compared strictly as texts below, so the values of the options are made into texts
  // first.
  const options = rows.map((one) => ({ ...one, value: String(one.value) }));
  // Somebody chosen earlier may not be among the rows of the current search, so the chosen ones
  // are looked through first.
  const nameOf = (id: string) =>
    value.find((one) => one.id === id)?.name ?? options.find((one) => one.value === id)?.label ?? '';
  return (
    <View style={{ gap: space.small }}>
      <Choices
        people
        selectAll={false}
        label="Alternate Responsible"
        placeholder="Select colleagues"
        searchLabel="Search Faculty"
        required={required}
        error={error}
        {...list}
        options={options}
        onSearch={setSearch}
        text={value.map(({ name }) => name).join(', ') || undefined}
        value={value.map(({ id }) => id)}
        onChange={(ids) => {
          // With a fourth pick the message appears and only the first three ids are kept.
          if (ids.length > most) show(toast('You can select up to three instructors.'));
          const kept = ids.slice(0, most);
          // Known colleagues are handed back as they are. Made anew they would lose their status,
          // by which the form knows who has been asked already.
          onChange(kept.map((id) => value.find((one) => one.id === id) ?? { id, name: nameOf(id) }));
        }}
      />
      {value
        .filter(({ status }) => status)
        .map(({ id, name, status }) => (
          <Row key={id} label={name} value={<Status {...statusOf(status)} />} />
        ))}
    </View>
  );
}
