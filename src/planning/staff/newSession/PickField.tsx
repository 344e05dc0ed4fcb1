import { useState } from 'react';
import type { Load } from '@/api';
import { FullPage, Loaded, PickedField } from '@/components';
import { PickList, type PickListProps } from './PickList';

interface Props<T> extends Omit<PickListProps, 'picked' | 'onApply'> {
  label: string;
  placeholder: string;
  required?: boolean;
  error?: string;
  attempt?: number;
  value: string[];
  onChange: (value: string[]) => void;
  /** What the rows come from. */
  load: Load<T>;
}

/** A field whose value is any number of things out of a long list. */
export function PickField<T>({
  label,
  placeholder,
  required,
  error,
  attempt,
  value,
  onChange,
  load,
  ...list
}: Props<T>) {
  const [open, setOpen] = useState(false);
  const close = () => setOpen(false);
  return (
    <>
      <PickedField
        label={label}
        required={required}
        error={error}
        attempt={attempt}
        text={value.length > 0 ? `${value.length} selected` : ''}
        placeholder={placeholder}
        icon="chevron-right"
        onPress={() => setOpen(true)}
      />
      <FullPage open={open} title={placeholder} onClose={close}>
        <Loaded load={load}>
          {() => (
            <PickList
              {...list}
              picked={value}
              onApply={(picked) => {
                close();
                onChange(picked);
              }}
            />
          )}
        </Loaded>
      </FullPage>
    </>
  );
}
