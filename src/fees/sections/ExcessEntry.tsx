import { useState } from 'react';
import { View } from 'react-native';
import { toRupees } from '@/basics';
import { Button, Checkbox, rupees, space, TextField } from '@/components';
import { type Entries, type EntryRules, enterExcess } from './entries';

interface Props {
  rules: EntryRules;
  entries: Entries;
  /** What is typed, applied or not. */
  text: string;
  onType: (text: string) => void;
  onChange: (entries: Entries) => void;
}

/** Uses what was paid too much before. It counts once it has been applied. */
export function ExcessEntry({ rules, entries, text, onType, onChange }: Props) {
  const [used, setUsed] = useState(false);
  const [problem, setProblem] = useState<string>();
  const applied = entries.excess > 0;

  const change = (typed: string) => {
    onType(typed);
    setProblem(undefined);
    if (applied) onChange({ ...entries, excess: 0 });
  };
  const apply = () => {
    const judged = enterExcess(rules, entries, text);
    setProblem(judged.message);
    onChange(judged.entries);
  };

  return (
    <View>
      <Checkbox
        label={`Use previous excess amount: ${rupees(toRupees(rules.previousExcessAmount))}`}
        value={used}
        onChange={(on) => {
          setUsed(on);
          change('');
        }}
      />
      {used && (
        <View style={{ gap: space.small }}>
          <TextField
            label="Excess amount to use"
            keyboardType="decimal-pad"
            maxLength={20}
            value={text}
            onChange={change}
            error={problem}
            note={applied ? `${rupees(toRupees(entries.excess))} will be used.` : undefined}
            onSubmit={apply}
          />
          <Button kind="tint" label="Apply" disabled={!text || applied} onPress={apply} />
        </View>
      )}
    </View>
  );
}
