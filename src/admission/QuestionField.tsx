import { type Load, useLoad } from '@/api';
import { snackbar, textIn } from '@/basics';
import {
  type AskedAnswer,
  AskedField,
  type AskedKind,
  Choice,
  type FieldProps,
  type ShownFile,
} from '@/components';
import type { PickedFile } from '@/platform/files';
import { useAccount } from '@/storage';
import { isRecord } from './answers';
import { RecordField } from './RecordField';
import type { FormQuestion, InstituteList, Upload } from './records';
import { getFormYears, getInstituteList } from './requests';

interface Props extends Pick<FieldProps, 'error' | 'attempt' | 'disabled'> {
  question: FormQuestion;
  /** Its answer at the portal. */
  stored: unknown;
  value?: AskedAnswer;
  onChange: (answer: AskedAnswer) => void;
}

const placeholders: Partial<Record<AskedKind, string>> = {
  phone: 'Enter phone number',
  number: 'Enter number',
  decimal: 'Enter decimal number',
  email: 'Enter email',
  text: 'Enter text',
};

const pictures = ['image/jpeg', 'image/png', 'image/bmp'];
const fileTypes = (type: string) => {
  if (/pdf/i.test(type)) return { types: ['application/pdf'], said: 'pdf', hint: 'PDF' };
  return /image|photo|signature/i.test(type)
    ? { types: [...pictures, 'image/jpg'], said: '.jpg, .jpeg, .png', hint: 'JPG, PNG or BMP' }
    : { types: [...pictures, 'application/pdf'], said: 'pdf', hint: 'JPG, PNG, BMP or PDF' };
};

const givenNames = new Set<string>();

/** Never the name of an earlier file of the question, which may lie at the portal. */
function withName(file: PickedFile, id: string, stored: unknown): Upload {
  const ending = file.name.split('.').at(-1);
  const names = Array.from({ length: 90 }, (_, at) => `${id}-${at + 10}.${ending}`);
  const free = names.filter((name) => name !== stored && !givenNames.has(name));
  const offered = free.length > 0 ? free : names;
  const sentAs = offered[Math.floor(Math.random() * offered.length)] ?? file.name;
  givenNames.add(sentAs);
  return { ...file, sentAs };
}

/** One question of an admission form. */
export function QuestionField({ question, stored, value = '', onChange, ...state }: Props) {
  const { id, kind, type, label, required, options, grid } = question;
  const around = { label, required, ...state, disabled: state.disabled || !question.editable };
  const text = textIn(value);
  if (isRecord(kind)) return <RecordField {...around} kind={kind} value={text} onChange={onChange} />;
  switch (kind) {
    case 'year':
      return <YearField {...around} value={text} onChange={onChange} />;
    case 'admissionType':
    case 'category':
    case 'paymentCategory':
    case 'religion':
      return <ListField {...around} list={kind} value={text} onChange={onChange} />;
    case 'moment': {
      // What asks for a day alone is stored with a time too.
      if (/time/i.test(type)) break;
      const [day = '', time = '00:00'] = text.split(' ');
      return (
        <AskedField
          asked={{ id, kind: 'date', label, required }}
          {...around}
          value={day}
          onChange={(picked) => onChange(picked ? `${picked} ${time}` : '')}
        />
      );
    }
  }
  const placeholder = type === 'Aadhar Number' ? type : placeholders[kind];
  const maxLength = kind === 'phone' ? 10 : 100;
  const { types, said, hint } = fileTypes(type);
  return (
    <AskedField
      asked={{
        id,
        kind,
        label,
        required,
        grid,
        options: options.map((option) => ({ value: option.id, label: option.label })),
        ...(placeholder && { placeholder, maxLength, note: `Characters typed: ${text.length}/${maxLength}` }),
      }}
      files={{
        types,
        hint,
        judge: (picked) => {
          const accepted = picked.filter((file) => types.includes(file.type));
          const isRefused = accepted.length < picked.length;
          return {
            accepted,
            said: isRefused ? [snackbar(`Please select a valid file type ${said}`, 'long')] : [],
          };
        },
      }}
      {...around}
      value={value}
      onChange={(answer) =>
        onChange(
          kind === 'file'
            ? (answer as ShownFile[]).map((file) =>
                'type' in file && !('sentAs' in file) ? withName(file as PickedFile, id, stored) : file,
              )
            : answer,
        )
      }
    />
  );
}

interface ListFieldProps extends FieldProps {
  value: string;
  onChange: (value: string) => void;
}

/** One of what the institute keeps a list of, such as its admission categories. */
function ListField({ list, ...field }: ListFieldProps & { list: Exclude<InstituteList, 'year'> }) {
  return <NameChoice {...field} names={useLoad(getInstituteList(useAccount(), list))} />;
}

function YearField(field: ListFieldProps) {
  const years = useLoad(getFormYears(useAccount()));
  return <NameChoice {...field} names={{ ...years, value: years.value?.map(({ label }) => label) }} />;
}

interface NameChoiceProps extends ListFieldProps {
  names: Pick<Load<string[]>, 'value' | 'loading' | 'failed' | 'refresh'>;
}

const NameChoice = ({ names, value, onChange, ...field }: NameChoiceProps) => (
  <Choice
    {...field}
    loading={names.loading}
    failed={names.failed}
    retry={names.refresh}
    options={(names.value ?? []).map((name) => ({ value: name, label: name }))}
    value={value}
    text={value}
    onChange={onChange}
    onClear={field.required ? undefined : () => onChange('')}
  />
);
