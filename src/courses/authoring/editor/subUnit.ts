import type { ShownFile } from '@/components';
import type { Account, Id } from '@/storage';
import type { CourseSubUnit, SubUnitType } from '../../content';
import { inCourse } from './requests';
import { subUnitKinds } from './subUnitKinds';

/** What is typed about a sub-unit; each kind has only some of it. Numbers stay as they are typed or stored. */
export interface SubUnitValues {
  /** One file at most. */
  file: ShownFile[];
  url: string;
  title: string;
  description: string;
  /** In days. */
  delay: Id;
  /** In minutes, like the duration of a test. */
  time: Id;
  marks: Id;
  duration: Id;
}

export const emptySubUnit: SubUnitValues = {
  file: [],
  url: '',
  title: '',
  description: '',
  delay: '',
  time: '',
  marks: '',
  duration: '',
};

export function valuesOf(stored: CourseSubUnit): SubUnitValues {
  const { Name, Description, SubUnitType, attachmentName, attachmentFile, delay, test } = stored;
  const hasFile = subUnitKinds[SubUnitType as SubUnitType]?.file && attachmentName;
  return {
    file: hasFile ? [{ name: attachmentName, uri: attachmentFile }] : [],
    url: SubUnitType === 'URL' ? attachmentFile || attachmentName : '',
    title: Name,
    description: Description,
    delay,
    time: stored.approximateLearningTime ?? '',
    marks: test?.marks ?? '',
    duration: test?.duration ?? '',
  };
}

const wholeNumber = (typed: Id) => Number(String(typed).trim()) || 0;

/** The first thing that is wrong, in the order of the page. */
export function problemOf(type: SubUnitType, values: SubUnitValues) {
  const { file, timed } = subUnitKinds[type];
  const isTest = type === 'TEST';
  const rules: [field: keyof SubUnitValues, wrong: boolean | undefined, text: string][] = [
    ['file', file && values.file.length === 0, file?.missing ?? ''],
    ['url', type === 'URL' && !values.url.trim(), 'URL field cannot be empty.'],
    ['title', values.title.trim().length < 5, 'Subunit title should be between 5 to 150 characters.'],
    ['delay', wholeNumber(values.delay) > 30, 'Subunit delay cannot be more than 30 days.'],
    ['time', timed && wholeNumber(values.time) === 0, 'Learning time should be greater than 0.'],
    ['marks', isTest && wholeNumber(values.marks) === 0, 'Marks should be greater than 0.'],
    ['duration', isTest && wholeNumber(values.duration) === 0, 'Test duration should be greater than 0.'],
  ];
  const problem = rules.find(([, wrong]) => wrong);
  return problem && { [problem[0]]: problem[2] };
}

export const endingOf = (name: string) => (name.includes('.') ? name.split('.').pop() : undefined);

interface Place {
  courseId: Id;
  unitId: string;
  type: SubUnitType;
  /** None for a new one. */
  subUnitId?: string;
}

/** What is sent for a sub-unit. The content of a file that was just chosen is added on the way. */
export function subUnitRequest(
  account: Account,
  { courseId, unitId, type, subUnitId }: Place,
  values: SubUnitValues,
) {
  const { actions, sentAs, file, timed } = subUnitKinds[type];
  const author = type === 'TEST' ? 'faculty_id' : subUnitId ? 'last_updated_by' : 'added_by';
  const payload = {
    ...inCourse(account, courseId),
    title: values.title,
    description: values.description,
    [author]: account.userId,
    ...(file && { extension: type === 'AUDIO-FILE' ? 'mp3' : endingOf(values.file[0]?.name ?? '') }),
    ...(!subUnitId && sentAs && { subUnitType: sentAs }),
    delay: wholeNumber(values.delay),
    ...(timed && { approximateLearningTime: wholeNumber(values.time) }),
    ...(type === 'URL' && { url: values.url }),
    ...(file && { file: '' }),
    unit_id: unitId,
    ...(subUnitId && { subUnit_id: subUnitId }),
    ...(type === 'TEST' && {
      marksAndDuration: JSON.stringify({
        total_marks_to_give: values.marks,
        test_time: values.duration,
        total_question_to_display: '',
      }),
    }),
  };
  return [actions[subUnitId ? 1 : 0], payload] as const;
}
