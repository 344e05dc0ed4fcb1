import { useState } from 'react';
import { View } from 'react-native';
import { Button, Checkbox, List, Screen, space, Text, TextField } from '@/components';

export interface PickRow {
  id: string;
  label: string;
  note?: string;
  /** Only names what stands below it. */
  heading?: boolean;
  indented?: boolean;
}

export interface PickListProps {
  /** The rows that a search finds. */
  find: (search: string) => PickRow[];
  picked: string[];
  /** All that "Select all" picks; without it there is no such line. */
  all?: string[];
  emptyText: string;
  onApply: (picked: string[]) => void;
}

/** Any number of things out of a long list. What is ticked counts once it is applied. */
export function PickList({ find, picked, all, emptyText, onApply }: PickListProps) {
  const [chosen, setChosen] = useState(picked);
  const [search, setSearch] = useState('');
  const toggle = (id: string) =>
    setChosen(chosen.includes(id) ? chosen.filter((one) => one !== id) : [...chosen, id]);

  return (
    <Screen ownScroll footer={<Button full label="Apply" onPress={() => onApply(chosen)} />}>
      <List
        gap={0}
        rows={find(search)}
        keyOf={({ id }) => id}
        emptyText={emptyText}
        header={
          <View style={{ gap: space.small }}>
            <TextField icon="search" placeholder="Search" value={search} onChange={setSearch} />
            {all && all.length > 0 && (
              <Checkbox
                label="Select all"
                value={chosen.length === all.length}
                onChange={(checked) => setChosen(checked ? all : [])}
              />
            )}
          </View>
        }
        renderRow={({ id, label, note, heading, indented }) =>
          heading ? (
            <Text kind="strong" style={{ paddingVertical: space.medium }}>
              {label}
            </Text>
          ) : (
            <View style={indented && { paddingLeft: space.large }}>
              <Checkbox
                label={note ? `${label}, ${note}` : label}
                value={chosen.includes(id)}
                onChange={() => toggle(id)}
              />
            </View>
          )
        }
      />
    </Screen>
  );
}
