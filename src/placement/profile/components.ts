import { formatDate, isSameData, listIn, nameInAddress, sameId, textIn } from '@/basics';
import {
  type Asked,
  type AskedAnswer,
  type AskedAnswers,
  type AskedGrid,
  type AskedKind,
  pickedOf,
  recordIn,
  type ShownFile,
  ticksIn,
} from '@/components';
import type { Id } from '@/storage';
import type { FilePart } from '../useUpload';

export interface ProfileComponent {
  uniqueId: Id;
  type?: string;
  /** Empty where there is no answer; nothing when it didn't come. */
  value?: unknown;
  componentConfiguration?: {
    componentText?: string;
    requiredValue?: unknown;
    /** A list of options with their names, or the rows and columns of a grid. */
    optionData?: unknown;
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

export const componentsIn = ({ configuredComponents }: ProfileSection) =>
  listIn<ProfileComponent | null>(configuredComponents).filter((component) => component !== null);

export const componentsOf = (sections: readonly ProfileSection[]) => sections.flatMap(componentsIn);

export const idOf = ({ uniqueId }: ProfileComponent) => textIn(uniqueId);
const isRequired = ({ componentConfiguration }: ProfileComponent) => {
  const { requiredValue } = componentConfiguration ?? {};
  return !!requiredValue && requiredValue !== 'false' && requiredValue !== 'no';
};

/** Chosen options are stored by their names. */
const optionsOf = ({ componentConfiguration, type = '' }: ProfileComponent) =>
  type in cells
    ? []
    : listIn<{ name?: unknown }>(componentConfiguration?.optionData).flatMap(
        (option) => textIn(option?.name) || [],
      );

/** One of a kind that isn't known has a list of options to tick, or is a text. */
const kindOf = (component: ProfileComponent): AskedKind =>
  kinds[component.type ?? ''] ?? (optionsOf(component).length > 0 ? 'several' : 'text');

export function askedOf(component: ProfileComponent): Asked {
  const { componentText, optionData } = component.componentConfiguration ?? {};
  const kind = kindOf(component);
  const { rows, columns } = recordIn(optionData);
  return {
    id: idOf(component),
    kind,
    label: textIn(componentText),
    required: isRequired(component),
    options: optionsOf(component).map((name) => ({ value: name, label: name })),
    grid:
      kind === 'grid'
        ? {
            id: idOf(component),
            cells: cells[component.type ?? ''] ?? 'text',
            rows: recordIn(rows),
            columns: recordIn(columns),
          }
        : undefined,
  };
}

const momentForm = 'DD MMM, YYYY | hh:mm:ss a';

/** A stored value as its field takes it; a stored file is one that can be looked at. */
export function answerOf(component: ProfileComponent): AskedAnswer {
  const { value } = component;
  const text = textIn(value);
  switch (kindOf(component)) {
    case 'several':
      return ticksIn(value, optionsOf(component));
    case 'grid': {
      const filled = recordIn(value);
      return Object.keys(filled).length > 0 ? JSON.stringify(filled) : '';
    }
    case 'file':
      return text ? [{ uri: text, name: nameInAddress(text) }] : [];
    case 'moment': {
      return formatDate(text.replace('|', ''), 'YYYY-MM-DD HH:mm');
    }
    default:
      return text;
  }
}

export const answersOf = (components: readonly ProfileComponent[]): AskedAnswers =>
  Object.fromEntries(components.map((component) => [idOf(component), answerOf(component)]));

/** What goes back: a value that nobody has changed as it came. */
export function valueToSend(component: ProfileComponent, answer: AskedAnswer | undefined) {
  if (answer === undefined || isSameData(answer, answerOf(component))) return component.value ?? '';
  const kind = kindOf(component);
  if (kind === 'moment') return formatDate(answer, momentForm);
  return kind === 'file' ? '' : answer;
}

/** Something is stored that its field can't show; it counts, and goes back as it came. */
const isUnread = (component: ProfileComponent) => {
  const { value } = component;
  const isStored = typeof value === 'object' && value ? Object.keys(value).length > 0 : !!value;
  return isStored && answerOf(component).length === 0;
};

/** The labels of those that may be answered without this device knowing it: saving would empty them. */
export const hiddenIn = (components: readonly ProfileComponent[], answers: AskedAnswers) =>
  components
    .filter((component) => component.value === undefined && !answers[idOf(component)]?.length)
    .map((component) => askedOf(component).label);

const mail = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;

export function problemOf(component: ProfileComponent, answers: AskedAnswers): string | undefined {
  const answer = answers[idOf(component)] ?? answerOf(component);
  const kind = kindOf(component);
  if (answer.length === 0)
    return isRequired(component) && !isUnread(component)
      ? 'Please fill Mandatory Fields to continue...'
      : undefined;
  if (kind === 'email' && !mail.test(String(answer))) return 'Please enter valid email address...';
  if (kind === 'phone' && !/^\d{10}$/.test(String(answer)))
    return 'Mobile Number / Phone Number is invalid, Please enter correct one...';
  return undefined;
}

/** What the profile holds by now. What doesn't come this time is as it was when the page was read. */
export function latestOf(sections: readonly ProfileSection[], before: readonly ProfileComponent[]) {
  const now = componentsOf(sections);
  const known = before.map((component) => {
    const { value, ...latest } =
      now.find(({ uniqueId }) => sameId(uniqueId, component.uniqueId)) ?? component;
    return { ...latest, value: value ?? component.value };
  });
  const isNew = ({ uniqueId }: ProfileComponent) => !before.some((one) => sameId(one.uniqueId, uniqueId));
  return [...known, ...now.filter(isNew)];
}

/** The whole profile as it is saved, and its new files under the ids of their components. */
export function profileToSend(components: readonly ProfileComponent[], answers: AskedAnswers) {
  const files: FilePart[] = [];
  const response = components.map((component) => {
    const answer = answers[idOf(component)];
    const isFile = kindOf(component) === 'file';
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
