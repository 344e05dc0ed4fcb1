import { useState } from 'react';
import { FlatList, Pressable, StyleSheet, View } from 'react-native';
import { Button } from '../buttons/Button';
import { SlidingSheet } from '../dialogs/SlidingSheet';
import { FilterPill } from '../lists/FilterRow';
import { ErrorState } from '../page/ErrorState';
import { Spinner } from '../page/Spinner';
import { Icon } from '../pictures/Icon';
import { Text } from '../text/Text';
import { colors, space, touchSize } from '../theme';
import { type FieldProps, PickedField } from './Field';
import { TextField } from './TextField';

export interface Option<Value> {
  label: string;
  value: Value;
}

export interface ChoiceProps<Value> extends FieldProps {
  options: Option<Value>[];
  value?: Value | null;
  onChange: (value: Value) => void;
  placeholder?: string;
  /** Said in the sheet when there is nothing to choose from. */
  emptyText?: string;
  /** While the options come from the portal; with `onRetry` the sheet offers to ask again when they couldn't be had. */
  loading?: boolean;
  failed?: boolean;
  onRetry?: () => void;
  /** For a `FilterRow`. */
  pill?: boolean;
  /** Offers "Clear" in the sheet. */
  onClear?: () => void;
}

/** From this number of options on, the sheet offers a search. */
const longList = 10;

/** A field whose value is one of a list. */
export function Choice<Value extends string | number | boolean>({
  options,
  value,
  onChange,
  placeholder = 'Select',
  emptyText = 'No records found',
  loading,
  failed,
  onRetry,
  pill,
  onClear,
  ...field
}: ChoiceProps<Value>) {
  const [open, setOpen] = useState(false);
  const [search, setSearch] = useState('');
  const chosen = options.find((option) => option.value === value);
  const wanted = search.trim().toLowerCase();
  const shown = options.filter((option) => option.label.toLowerCase().includes(wanted));
  const close = () => setOpen(false);
  const Picked = pill ? FilterPill : PickedField;

  return (
    <>
      <Picked
        {...field}
        text={chosen?.label}
        placeholder={placeholder}
        icon="chevron-down"
        onPress={() => {
          setSearch('');
          setOpen(true);
        }}
      />
      <SlidingSheet
        open={open}
        onClose={close}
        closeOnPressMask
        draggable
        ownScroll
        label={field.label || placeholder}
        style={{ maxHeight: '80%' }}
      >
        <View style={styles.head}>
          <View style={styles.title}>
            <Text kind="heading" role="heading" style={{ flex: 1 }}>
              {field.label || placeholder}
            </Text>
            {onClear && chosen && (
              <Button
                kind="plain"
                label="Clear"
                onPress={() => {
                  close();
                  onClear();
                }}
              />
            )}
          </View>
          {options.length >= longList && (
            <TextField icon="search" placeholder="Search" value={search} onChange={setSearch} />
          )}
        </View>
        <FlatList
          data={shown}
          keyExtractor={(option) => String(option.value)}
          keyboardShouldPersistTaps="handled"
          ListEmptyComponent={<NoOptions {...{ loading, failed, onRetry, emptyText }} />}
          renderItem={({ item }) => (
            <Pressable
              role="option"
              aria-label={item.label}
              aria-selected={item === chosen}
              onPress={() => {
                close();
                onChange(item.value);
              }}
              style={({ pressed }) => [styles.option, pressed && { backgroundColor: colors.ground }]}
            >
              <Text kind={item === chosen ? 'strong' : 'text'} style={styles.label}>
                {item.label}
              </Text>
              {item === chosen && <Icon name="check" size={16} color={colors.blue} />}
            </Pressable>
          )}
        />
      </SlidingSheet>
    </>
  );
}

function NoOptions({
  loading,
  failed,
  onRetry,
  emptyText,
}: Pick<ChoiceProps<string>, 'loading' | 'failed' | 'onRetry' | 'emptyText'>) {
  if (loading) return <Spinner large />;
  if (failed) return <ErrorState onRetry={onRetry} />;
  return (
    <Text tone="quiet" center style={styles.empty}>
      {emptyText}
    </Text>
  );
}

const styles = StyleSheet.create({
  title: { minHeight: touchSize, flexDirection: 'row', alignItems: 'center' },
  head: { paddingHorizontal: space.page, paddingBottom: space.small, gap: space.medium },
  empty: { padding: space.large },
  option: {
    minHeight: touchSize,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.small,
    paddingHorizontal: space.page,
    paddingVertical: space.small,
  },
  label: { flex: 1, fontSize: 16, lineHeight: 22 },
});
