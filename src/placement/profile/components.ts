import { formatDate, isSameData, readMoment, writeDay, writeTime } from '@/basics';
import {
  type Asked,
  type AskedAnswer,
  type AskedAnswers,
  type AskedGrid,
  type AskedKind,
  pickedOf,
  type ShownFile,
} from '@/components';
import type { Id } from '@/storage';
import type { FilePart } from '../useUpload';

export interface ProfileComponent {
  uniqueId: Id;
  type?: string;
  value?: unknown;
  componentConfiguration?: {
    componentText?: string;
    requiredValue?: unknown;
    optionData?: { id: Id; name: string }[] | Pick<AskedGrid, 'rows' | 'columns'>;
  };
}

export interface ProfileSection {
  componentConfiguration?: { componentText?: string };
  configuredComponents?: Record<string, ProfileComponent>;
}

const cells: Record<string, AskedGrid['cells']> = {
  'Grid Input': 'text',
  'Grid Checkbox': 'tick',
  'Grid Radio': 'radio',
};

const kinds: Record<string, AskedKind> = {
  'Multi-line': 'lines',
  Number: 'number',
  Email: 'email',
  'Email Id': 'email',
  'Mobile Number': 'phone',
  Phone: 'phone',
  Date: 'date',
  'Date Time': 'moment',
  Checkbox: 'several',
  Attachment: 'file',
  'Profile Picture': 'file',
  'Grid Input': 'grid',
  'Grid Checkbox': 'grid',
  'Grid Radio': 'grid',
};

export const componentsOf = (sections: readonly ProfileSection[]) =>
  sections.flatMap(({ configuredComponents }) => Object.values(configuredComponents ?? {}));

export const idOf = ({ uniqueId }: ProfileComponent) => String(uniqueId);
const isRequired = ({ componentConfiguration }: ProfileComponent) => {
  const { requiredValue } = componentConfiguration ?? {};
  return !!requiredValue && requiredValue !== 'false' && requiredValue !== 'no';
};

/** What a component asks for; one of a kind that isn't known is a text. */
export function askedOf(component: ProfileComponent): Asked {
  const { componentText = '', optionData } = component.componentConfiguration ?? {};
  return {
    id: idOf(component),
    kind: kinds[component.type ?? ''] ?? 'text',
    label: componentText,
    required: isRequired(component),
    // Chosen options are stored by their names.
    options: Array.isArray(optionData)
      ? optionData.map(({ name }) => ({ value: name, label: name }))
      : undefined,
    grid: {
      id: idOf(component),
      cells: cells[component.type ?? ''] ?? 'text',
      ...(Array.isArray(optionData) || !optionData ? { rows: {}, columns: {} } : optionData),
    },
  };
}

const momentForm = 'DD MMM, YYYY | hh:mm:ss a';

/** A stored value as its field takes it; a stored file is one that can be looked at. */
export function answerOf(component: ProfileComponent): AskedAnswer {
  const { value } = component;
  switch (kinds[component.type ?? '']) {
    case 'several':
      return Array.isArray(value) ? value.map(String) : value ? String(value).split(',') : [];
    case 'file':
      return typeof value === 'string' && value
        ? [{ uri: value, name: value.split('/').at(-1) ?? value }]
        : [];
    case 'moment': {
      const moment = readMoment(String(value ?? '').replace('|', ''));
      return moment ? `${writeDay(moment)} ${writeTime(moment.getHours(), moment.getMinutes())}` : '';
    }
    default:
      return typeof value === 'string' || typeof value === 'number' ? String(value) : '';
  }
}

export const answersOf = (components: readonly ProfileComponent[]): AskedAnswers =>
  Object.fromEntries(components.map((component) => [idOf(component), answerOf(component)]));

/** The answers that aren't as they were loaded. */
export const changedOf = (answers: AskedAnswers, loaded: AskedAnswers): AskedAnswers =>
  Object.fromEntries(Object.entries(answers).filter(([id, answer]) => !isSameData(answer, loaded[id])));

/** What goes back: a value that nobody has changed as it came. */
export function valueToSend(component: ProfileComponent, answer: AskedAnswer | undefined) {
  if (answer === undefined || isSameData(answer, answerOf(component))) return component.value ?? '';
  const kind = kinds[component.type ?? ''];
  if (kind === 'moment') return formatDate(answer, momentForm);
  return kind === 'file' ? '' : answer;
}

/** Something is stored that its field can't show; it counts, and goes back as it came. */
const isUnread = (component: ProfileComponent) => {
  const { value } = component;
  const isStored = typeof value === 'object' && value ? Object.keys(value).length > 0 : !!value;
  return isStored && answerOf(component).length === 0;
};

const mail = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;

export function problemOf(component: ProfileComponent, answers: AskedAnswers): string | undefined {
  const answer = answers[idOf(component)] ?? answerOf(component);
  const kind = kinds[component.type ?? ''];
  if (answer.length === 0)
    return isRequired(component) && !isUnread(component)
      ? 'Please fill Mandatory Fields to continue...'
      : undefined;
  if (kind === 'email' && !mail.test(String(answer))) return 'Please enter valid email address...';
  if (kind === 'phone' && !/^\d{10}$/.test(String(answer)))
    return 'Mobile Number / Phone Number is invalid, Please enter correct one...';
  return undefined;
}

/** The whole profile as it is saved, and its new files under the ids of their components. */
export function profileToSend(sections: readonly ProfileSection[], answers: AskedAnswers) {
  const files: FilePart[] = [];
  const response = componentsOf(sections).map((component) => {
    const answer = answers[idOf(component)];
    const isFile = kinds[component.type ?? ''] === 'file';
    const [file] = isFile ? pickedOf((answer ?? []) as ShownFile[]) : [];
    if (file) files.push({ field: `${component.uniqueId}[]`, file });
    return {
      componentId: component.uniqueId,
      type: component.type,
      value: valueToSend(component, answer),
      attachment: file ? { name: file.name, uri: file.uri, type: '', extension: file.type, file: '' } : {},
      isMandatory: component.componentConfiguration?.requiredValue,
    };
  });
  return { response, files };
}
