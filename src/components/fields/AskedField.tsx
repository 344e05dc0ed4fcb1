import type { KeyboardTypeOptions } from 'react-native';
import type { ShownFile } from '../attachments/FilePreview';
import { FilesField, type FilesFieldProps } from '../attachments/FilesField';
import { Checkbox } from './Checkbox';
import { Choice } from './Choice';
import { DateField } from './DateField';
import { type FieldProps, Labelled } from './Field';
import { type AskedGrid, GridField } from './GridField';
import type { Option } from './Options';
import { RadioButton } from './RadioButton';
import { TextField } from './TextField';
import { TimeField } from './TimeField';

/** What `AskedField` can ask for. `choice` opens a list, `radio` shows it; `several` may all be ticked. */
export type AskedKind =
  | 'text'
  | 'lines'
  | 'number'
  | 'decimal'
  | 'email'
  | 'phone'
  | 'date'
  | 'time'
  | 'moment'
  | 'choice'
  | 'radio'
  | 'several'
  | 'tick'
  | 'grid'
  | 'file';

/** One thing that a form asks for which the institute has put together. */
export interface Asked {
  id: string;
  kind: AskedKind;
  label: string;
  required?: boolean;
  note?: string;
  placeholder?: string;
  maxLength?: number;
  /** Of the three kinds that choose; the values are what is answered. */
  options?: Option<string>[];
  /** Of the kind `grid`. */
  grid?: AskedGrid;
}

/**
 * A text, "YYYY-MM-DD", "HH:mm", both for a `moment`, "true" for a `tick`, the value of an option, or the cells of a
 * `grid` as JSON; a list for `several`, in the order of ticking, and for `file`.
 */
export type AskedAnswer = string | string[] | ShownFile[];
export type AskedAnswers = Record<string, AskedAnswer>;

/** What a form keeps of them on the device: a chosen file isn't there any more after a restart. */
export const withoutFiles = (answers: Partial<AskedAnswers>): AskedAnswers =>
  Object.fromEntries(
    Object.entries(answers).flatMap(([id, answer]) =>
      answer === undefined || typeof answer[0] === 'object' ? [] : [[id, answer]],
    ),
  );

const keyboards: Partial<Record<AskedKind, KeyboardTypeOptions>> = {
  number: 'number-pad',
  decimal: 'decimal-pad',
  email: 'email-address',
  phone: 'phone-pad',
};

interface Props extends Pick<FieldProps, 'error' | 'attempt' | 'disabled'> {
  asked: Asked;
  value?: AskedAnswer;
  onChange: (answer: AskedAnswer) => void;
  /** Of the kind `file`, which takes one. */
  files?: Pick<FilesFieldProps, 'rules' | 'judge' | 'types' | 'hint'>;
}

const textOf = (answer?: AskedAnswer) => (typeof answer === 'string' ? answer : '');
const listOf = <Item extends string | ShownFile>(answer?: AskedAnswer) =>
  (Array.isArray(answer) ? answer : []) as Item[];

/** One field of a form made by the institute: `<AskedField asked={asked} {...form.field(asked.id)} />`. */
export function AskedField({ asked, value, onChange, files, ...state }: Props) {
  const { kind, label, required, note, placeholder, maxLength, options = [] } = asked;
  const around = { label, required, note, ...state };
  switch (kind) {
    case 'date':
      return <DateField {...around} placeholder={placeholder} value={textOf(value)} onChange={onChange} />;
    case 'time':
      return <TimeField {...around} value={textOf(value)} onChange={onChange} />;
    case 'moment': {
      const [day = '', time = ''] = textOf(value).split(' ');
      return (
        <>
          <DateField
            {...around}
            value={day}
            onChange={(picked) => onChange(picked ? `${picked} ${time || '00:00'}` : '')}
          />
          <TimeField
            label={`${label} (time)`}
            disabled={state.disabled || !day}
            value={day && time}
            onChange={(picked) => onChange(`${day} ${picked || '00:00'}`)}
          />
        </>
      );
    }
    case 'tick':
      return (
        <Checkbox
          {...around}
          value={textOf(value) === 'true'}
          onChange={(on) => onChange(on ? 'true' : '')}
        />
      );
    case 'choice':
      return (
        <Choice
          {...around}
          placeholder={placeholder}
          options={options}
          value={textOf(value) || undefined}
          // An answer that isn't offered any more still shows.
          text={textOf(value)}
          onChange={onChange}
          onClear={required ? undefined : () => onChange('')}
        />
      );
    case 'radio':
      return <RadioButton {...around} options={options} value={textOf(value)} onChange={onChange} />;
    case 'several': {
      const ticked = listOf<string>(value);
      return (
        <Labelled {...around}>
          {options.map((option) => (
            <Checkbox
              key={option.value}
              label={option.label}
              disabled={state.disabled}
              value={ticked.includes(option.value)}
              onChange={(on) =>
                onChange(on ? [...ticked, option.value] : ticked.filter((one) => one !== option.value))
              }
            />
          ))}
        </Labelled>
      );
    }
    case 'grid':
      return (
        asked.grid && <GridField {...around} grid={asked.grid} value={textOf(value)} onChange={onChange} />
      );
    case 'file':
      return (
        <FilesField {...around} {...files} single value={listOf<ShownFile>(value)} onChange={onChange} />
      );
    default:
      return (
        <TextField
          {...around}
          placeholder={placeholder}
          maxLength={maxLength}
          multiline={kind === 'lines'}
          keyboardType={keyboards[kind]}
          autoCapitalize={kind === 'email' ? 'none' : undefined}
          value={textOf(value)}
          onChange={onChange}
        />
      );
  }
}
