import { type ReactElement, type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { FlatList, type Role, StyleSheet, View } from 'react-native';
import type { Load } from '@/api';
import { wordIn } from '@/basics';
import { device } from '@/platform/device';
import { End, type ListState, NoRows } from '../lists/ListEnds';
import { Avatar } from '../pictures/Avatar';
import { Text } from '../text/Text';
import { space } from '../theme';
import { SearchField } from './SearchField';

export interface Option<Value> {
  label: string;
  value: Value;
  /** A second line, such as a roll number; it is searched too. */
  note?: string;
  /** Of a person. */
  photo?: string | null;
  /** What it belongs to: a heading above the first of several such options. */
  under?: string;
  /** Shown, but not to be chosen: `note` says why. */
  disabled?: boolean;
}

/**
 * Where the options come from: an array, or the pages of `usePagedList`, whose rows are options then:
 * `<Choice {...staff} options={staff.rows} onSearch={setSearch} />`.
 */
export interface OptionsProps<Value> extends ListState {
  options: readonly Option<Value>[];
  /** Draws each with the photo or the initials. */
  people?: boolean;
  /** Every page is there. */
  complete?: boolean;
  /** Lets the portal search: given an empty text on opening, then what is typed. */
  onSearch?: (text: string) => void;
  searchLabel?: string;
}

type Loading<Row> = Pick<Load<readonly Row[]>, 'value' | 'loading' | 'failed'> & { refresh: () => unknown };
type Loaded<Value> = Pick<OptionsProps<Value>, 'options' | 'loading' | 'failed' | 'retry'>;

/**
 * The options that `useLoad` gives: `<Choice label="Year" {...optionsFrom(years)} />`. Of other rows `optionOf` makes
 * options: `optionsFrom(types, ({ id, title }) => ({ value: id, label: title }))`.
 */
export function optionsFrom<Value>(load: Loading<Option<Value>>): Loaded<Value>;
export function optionsFrom<Row, Value>(
  load: Loading<Row>,
  optionOf: (row: Row) => Option<Value>,
): Loaded<Value>;
export function optionsFrom<Row>(
  { value = [], loading, failed, refresh }: Loading<Row>,
  optionOf = (row: Row) => row as Option<unknown>,
): Loaded<unknown> {
  return { options: value.map(optionOf), loading, failed, retry: () => void refresh() };
}

const byText = <Value,>(options: readonly Option<Value>[]) =>
  Object.fromEntries(options.map((option) => [String(option.value), option]));

/** The options by their values; where the portal searches, also those that an earlier search has found. */
export function useSeen<Value>({ options, onSearch }: OptionsProps<Value>) {
  const [now, setNow] = useState(options);
  const [seen, setSeen] = useState(() => byText(options));
  if (options !== now) {
    setNow(options);
    setSeen({ ...(onSearch && seen), ...byText(options) });
  }
  return seen;
}

/** Long lists have a search. */
export const isLong = ({ options, onSearch }: OptionsProps<unknown>) =>
  onSearch !== undefined || options.length >= 10;

interface ListProps<Value> extends OptionsProps<Value> {
  renderOption: (option: Option<Value>) => ReactElement;
  /** Above the options, given those that were found and the text they were searched by. */
  head?: (found: readonly Option<Value>[], search: string) => ReactNode;
  /** What one of them is chosen for. */
  choiceOf?: string;
}

/** Only browsers have such a role. */
const listbox = (label: string) =>
  device.isAndroid || device.isIos ? {} : { role: 'listbox' as Role, 'aria-label': label };

/** The options that are found, in a place of its own that they scroll in. */
export function OptionList<Value>({
  options,
  onSearch,
  searchLabel,
  renderOption,
  head,
  choiceOf,
  more,
  ...state
}: ListProps<Value>) {
  const [search, setSearch] = useState('');
  const opened = useEffectEvent(() => onSearch?.(''));
  useEffect(() => opened(), []);

  const wanted = wordIn(search);
  const found = onSearch
    ? options
    : options.filter(({ label, note, under }) =>
        [label, note, under].some((text) => wordIn(text).includes(wanted)),
      );
  return (
    <View style={styles.list}>
      {isLong({ options, onSearch }) && (
        <View style={styles.search}>
          <SearchField
            value={search}
            pause={onSearch ? undefined : 0}
            placeholder={searchLabel}
            onChange={(text) => {
              setSearch(text);
              onSearch?.(text);
            }}
          />
        </View>
      )}
      {head?.(found, search)}
      <FlatList
        {...(choiceOf && listbox(choiceOf))}
        data={found}
        keyExtractor={(option) => String(option.value)}
        renderItem={({ item, index }) => (
          <>
            {!!item.under && item.under !== found[index - 1]?.under && (
              <Text kind="strong" role={choiceOf ? undefined : 'heading'} style={styles.heading}>
                {item.under}
              </Text>
            )}
            <View style={!!item.under && styles.under}>{renderOption(item)}</View>
          </>
        )}
        ListEmptyComponent={
          <View style={styles.empty}>
            <NoRows {...state} />
          </View>
        }
        ListFooterComponent={found.length > 0 ? <End {...state} /> : null}
        onEndReached={() => !state.failed && more?.()}
        onEndReachedThreshold={0.5}
        keyboardShouldPersistTaps="handled"
      />
    </View>
  );
}

/** What is read out for an option: all that is seen of it. */
export const wordsOf = ({ label, note }: Option<unknown>) => [label, note].filter(Boolean).join(', ');

export const OptionText = ({
  option: { label, note, photo },
  people,
  strong,
}: {
  option: Option<unknown>;
  people?: boolean;
  strong?: boolean;
}) => (
  <View style={styles.option}>
    {people && <Avatar name={label} source={photo} />}
    <View style={{ flex: 1 }}>
      <Text kind={strong ? 'strong' : 'text'} style={styles.label}>
        {label}
      </Text>
      {!!note && (
        <Text tone="quiet" style={styles.note}>
          {note}
        </Text>
      )}
    </View>
  </View>
);

const styles = StyleSheet.create({
  list: { flexGrow: 1, flexShrink: 1, minHeight: 0 },
  search: { paddingHorizontal: space.page, paddingBottom: space.small },
  empty: { padding: space.page },
  heading: { paddingHorizontal: space.page, paddingTop: space.medium },
  under: { paddingLeft: space.page },
  option: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: space.medium },
  label: { fontSize: 16, lineHeight: 22 },
  note: { fontSize: 14, lineHeight: 20 },
});
