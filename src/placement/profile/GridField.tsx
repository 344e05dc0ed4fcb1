import { Card, Checkbox, Choice, Labelled, Text, TextField } from '@/components';
import { askedOf, cellKey, cellsOf, gridOf, type ProfileComponent } from './components';

interface Props {
  component: ProfileComponent;
  /** The cells as JSON. */
  value: string;
  error?: string;
  disabled?: boolean;
  onChange: (value: string) => void;
}

/** A table to fill in, row by row, so that it fits a phone. */
export function GridField({ component, value, error, disabled, onChange }: Props) {
  const { label, required } = askedOf(component);
  const { rows, columns } = gridOf(component);
  const cells = cellsOf(value);
  const set = (key: string, text: string | undefined) => {
    const { [key]: _, ...others } = cells;
    onChange(JSON.stringify(text === undefined ? others : { ...others, [key]: text }));
  };
  return (
    <Labelled label={label} required={required} error={error}>
      {Object.entries(rows).map(([row, name]) => (
        <Card key={row}>
          <Text kind="strong">{name}</Text>
          {component.type === 'Grid Radio' ? (
            <Choice
              label={name}
              hideLabel
              disabled={disabled}
              options={Object.entries(columns).map(([id, text]) => ({ value: id, label: text }))}
              value={cells[cellKey(component, row, '')]}
              onChange={(column) => set(cellKey(component, row, ''), column)}
            />
          ) : (
            Object.entries(columns).map(([column, text]) => {
              const key = cellKey(component, row, column);
              return component.type === 'Grid Checkbox' ? (
                <Checkbox
                  key={column}
                  label={text}
                  disabled={disabled}
                  value={cells[key] === 'true'}
                  onChange={(on) => set(key, on ? 'true' : undefined)}
                />
              ) : (
                <TextField
                  key={column}
                  label={text}
                  disabled={disabled}
                  value={cells[key] ?? ''}
                  onChange={(typed) => set(key, typed)}
                />
              );
            })
          )}
        </Card>
      ))}
    </Labelled>
  );
}
