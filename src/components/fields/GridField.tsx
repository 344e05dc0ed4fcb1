import { isYes, textIn } from '@/basics';
import { Card } from '../page/Card';
import { Text } from '../text/Text';
import { Checkbox } from './Checkbox';
import { Choice } from './Choice';
import { type FieldProps, Labelled } from './Field';
import { recordIn } from './storedAnswers';
import { TextField } from './TextField';

/** A table to fill in, and how the portal names its cells. */
export interface AskedGrid {
  id: string;
  cells: 'text' | 'tick' | 'radio';
  rows: Record<string, string>;
  columns: Record<string, string>;
  /** What a row holds for its chosen column; the column's id unless given. */
  chosen?: (row: string, column: string) => string;
  /** What an unticked cell holds; nothing unless given. */
  unticked?: string;
}

interface Props extends FieldProps {
  grid: AskedGrid;
  /** The cells as JSON. */
  value: string;
  onChange: (value: string) => void;
}

/** Each kind of cell has keys of its own; a row of radio marks has one for all of them. */
function cellKey({ id, cells }: AskedGrid, row: string, column: string) {
  if (cells === 'radio') return `${id}-${row}`;
  return cells === 'tick' ? `${row}-${id}-${column}` : `${row}-${column}`;
}

/** Row by row, so that the table fits a phone. */
export function GridField({ grid, value, onChange, disabled, ...around }: Props) {
  const { rows, columns, chosen = (_, column) => column } = grid;
  const cells = recordIn(value);
  const set = (key: string, text: string | undefined) => {
    const { [key]: _, ...others } = cells;
    onChange(JSON.stringify(text === undefined ? others : { ...others, [key]: text }));
  };
  return (
    <Labelled {...around}>
      {Object.entries(rows).map(([row, name]) => (
        <Card key={row}>
          <Text kind="strong">{name}</Text>
          {grid.cells === 'radio' ? (
            <Choice
              label={name}
              hideLabel
              disabled={disabled}
              options={Object.entries(columns).map(([id, text]) => ({ value: chosen(row, id), label: text }))}
              value={textIn(cells[cellKey(grid, row, '')])}
              onChange={(column) => set(cellKey(grid, row, ''), column)}
            />
          ) : (
            Object.entries(columns).map(([column, text]) => {
              const key = cellKey(grid, row, column);
              return grid.cells === 'tick' ? (
                <Checkbox
                  key={column}
                  label={text}
                  disabled={disabled}
                  value={isYes(cells[key])}
                  onChange={(on) => set(key, on ? 'true' : grid.unticked)}
                />
              ) : (
                <TextField
                  key={column}
                  label={text}
                  disabled={disabled}
                  value={textIn(cells[key])}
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
