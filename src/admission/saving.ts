import type { Id } from '@/storage';
import { answersToSend, emptyIn, startValues, uploadsIn, type Values } from './answers';
import { choicesToSend, chosenCourses, hiddenCourses, startCourses, templateIn, ticksIn } from './courses';
import { answersIn } from './definition';
import type { ApplicationForm, CourseSection, Upload } from './records';

export interface Saving {
  status: 'Save' | 'Submit';
  answers: Record<string, unknown>;
  files: Upload[];
  /** The keys of what is saved empty. */
  emptied: string[];
  templateId: string;
  /** The ids of the chosen courses by section; nothing while the sections aren't known. */
  courses?: Record<string, string[]>;
  coursePage?: Id;
}

export const coursePageOf = ({ pages }: ApplicationForm) => pages.findLast(({ courses }) => courses);

/** What the fields open with. */
export const startOfForm = (form: ApplicationForm): Values => ({
  ...startValues(form),
  ...startCourses(form.templateId, form.answers[coursePageOf(form)?.courses?.key ?? '']),
});

/** The form as it is open here, with the answers that the portal has by now: another device may have saved newer ones. */
export const withNews = (form: ApplicationForm, now: ApplicationForm): ApplicationForm => ({
  ...form,
  answers: { ...form.answers, ...now.answers },
  templateId: now.templateId || form.templateId,
});

/** All that goes out: the form's answers as they are filled in now. */
export function toSave(
  form: ApplicationForm,
  values: Values,
  sectionsOf: (templateId: string) => readonly CourseSection[] | undefined,
  status: Saving['status'],
): Saving {
  const answers = answersToSend(form, values, status);
  const files = uploadsIn(values).filter(({ sentAs }) => Object.values(answers).includes(sentAs));
  const saving = { status, answers, files, emptied: emptyIn(form, values) };
  const template = templateIn(values);
  const page = coursePageOf(form)?.courses;
  const sections = template ? sectionsOf(template) : undefined;
  // What is ticked can't be told before the sections are there: until then the saved choice stays.
  if (!page || !sections) return { ...saving, templateId: form.templateId };
  const ticks = ticksIn(values, sections);
  const hidden = hiddenCourses(values, sections);
  const chosen = [...chosenCourses(sections, ticks), ...hidden];
  const isAnswered = chosen.length > 0 || answers[page.key];
  return {
    ...saving,
    answers: isAnswered ? { ...answers, [page.key]: JSON.stringify(chosen) } : answers,
    templateId: template,
    ...(hidden.length === 0 && { courses: choicesToSend(sections, ticks), coursePage: page.id }),
  };
}

/** The form once that is saved. */
export const asSaved = (
  form: ApplicationForm,
  { answers, emptied, templateId, files }: Saving,
): ApplicationForm => ({
  ...form,
  answers: answersIn(answers),
  hidesAnswers: false,
  emptied,
  templateId,
  uploads: files,
});
