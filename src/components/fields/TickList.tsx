import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Id } from '@/storage';
import { Button } from '../buttons/Button';
import { Spinner } from '../page/Spinner';
import { Text } from '../text/Text';
import { colors, space } from '../theme';
import { type Option, OptionList, type OptionsProps, OptionText, useSeen, wordsOf } from './Options';
import { CheckMark, Tick } from './Tick';

export interface TickListProps<Value extends Id> extends OptionsProps<Value> {
  /** The chosen ones, in the order of choosing; compared as text. */
  value: readonly Value[];
  onChange: (value: Value[]) => void;
  /** Offers "Select All", unless false. */
  selectAll?: boolean;
}

/** Persons or things to tick, for a `Screen ownScroll`. A field that opens such a list is `Choices`. */
export const TickList = <Value extends Id>(props: TickListProps<Value>) => (
  <Ticks {...props} seen={useSeen(props)} />
);

type Seen<Value> = Record<string, Option<Value>>;

export function Ticks<Value extends Id>({
  value,
  onChange,
  selectAll = true,
  seen,
  ...source
}: TickListProps<Value> & { seen: Seen<Value> }) {
  /** The ones that were chosen when only those were asked for: one that is unticked stays in sight. */
  const [only, setOnly] = useState<Option<Value>[]>();
  const ids = new Set(value.map(String));
  const isChosen = (option: Option<Value>) => ids.has(String(option.value));
  const tick = (options: readonly Option<Value>[]) =>
    onChange([...value, ...options.filter((option) => !isChosen(option)).map((option) => option.value)]);
  const untick = (options: readonly Option<Value>[]) => {
    const gone = new Set(options.map((option) => String(option.value)));
    onChange(value.filter((id) => !gone.has(String(id))));
  };

  const known = value.flatMap((id) => seen[String(id)] ?? []);
  const unknown = only && value.length - known.length;
  const earlier = unknown ? `${unknown} more, chosen earlier` : undefined;
  const shown: OptionsProps<Value> = only
    ? { options: only, people: source.people, endText: earlier, emptyText: earlier }
    : source;

  return (
    <OptionList
      // Going over to the chosen ones and back starts without a search.
      key={only ? 'chosen' : 'all'}
      {...shown}
      head={(found, search) =>
        (source.loading || found.length > 0 || value.length > 0 || only) && (
          <View style={styles.head}>
            <View style={{ flex: 1 }}>
              {only && <Text tone="quiet">{`${value.length} selected`}</Text>}
              {selectAll && !only && found.length > 1 && (
                <SelectAll
                  key={search}
                  label={search ? 'Select All Found' : 'Select All'}
                  source={source}
                  checked={found.every(isChosen)}
                  onTick={() => tick(found)}
                  onUntick={() => untick(found)}
                />
              )}
            </View>
            <Button
              kind="plain"
              label={only ? 'Show All' : `${value.length} selected`}
              disabled={value.length === 0 && !only}
              onPress={() => setOnly(only ? undefined : known)}
            />
          </View>
        )
      }
      renderOption={(option) => (
        <View style={styles.option}>
          <Tick
            role="checkbox"
            label={wordsOf(option)}
            content={<OptionText option={option} people={source.people} />}
            checked={isChosen(option)}
            onPress={() => (isChosen(option) ? untick([option]) : tick([option]))}
          >
            <CheckMark on={isChosen(option)} />
          </Tick>
        </View>
      )}
    />
  );
}

interface SelectAllProps {
  label: string;
  source: OptionsProps<Id>;
  checked: boolean;
  onTick: () => void;
  onUntick: () => void;
}

/** All of them, those on pages that aren't here yet included: they are fetched first. */
function SelectAll({ label, source, checked, onTick, onUntick }: SelectAllProps) {
  const { options, more, loadingMore, failed, complete = !more } = source;
  const [waiting, setWaiting] = useState(false);
  const goOn = useEffectEvent(() => {
    if (complete) onTick();
    if (complete || failed) setWaiting(false);
    else more?.();
  });
  useEffect(() => {
    if (waiting && !loadingMore) goOn();
  }, [waiting, loadingMore, complete, options.length]);

  const press = () => {
    if (waiting) setWaiting(false);
    else if (!complete) setWaiting(true);
    else if (checked) onUntick();
    else onTick();
  };
  return (
    <Tick
      role="checkbox"
      label={waiting ? `Loading all ... ${options.length}` : label}
      checked={complete && checked}
      onPress={press}
    >
      {waiting ? <Spinner /> : <CheckMark on={complete && checked} />}
    </Tick>
  );
}

const styles = StyleSheet.create({
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: space.page,
    borderBottomWidth: 1,
    borderColor: colors.line,
  },
  option: { paddingHorizontal: space.page, paddingVertical: space.tiny },
});
