import type { Reply } from '@/api';
import { listIn, textIn } from '@/basics';
import { recordIn, ticksIn as storedTicks } from '@/components';
import type { Values } from './answers';
import type { Course, CourseSection } from './records';

const whole = (limit: unknown) => Math.trunc(Number(limit)) || 0;

function readSection({ components, ...given }: Reply): CourseSection {
  const id = textIn(given.uniqueId);
  const name = textIn(given.sectionName);
  const most = textIn(given.maxComponent);
  return {
    id,
    name,
    least: whole(given.minComponent),
    most: most ? whole(most) : undefined,
    courses: listIn<Reply>(components).map((course, at) => {
      const [below] = listIn<Reply>(course?.components).map(readSection);
      return {
        key: `${id} ${textIn(course?.uniqueId) || textIn(course?.courseId) || at}`,
        id: course?.courseId === undefined ? undefined : textIn(course.courseId),
        name: textIn(course?.courseName) || name,
        below: below?.courses.length ? below : undefined,
      };
    }),
  };
}

export const readSections = ({ data }: Reply): CourseSection[] =>
  listIn<Reply>(data)
    .map(readSection)
    .filter(({ courses }) => courses.length > 0);

const withAllBelow = (course: Course): Course[] => [
  course,
  ...(course.below?.courses ?? []).flatMap(withAllBelow),
];
const allCourses = (sections: readonly CourseSection[]) =>
  sections.flatMap(({ courses }) => courses.flatMap(withAllBelow));

/** A stored choice is a list, its JSON, or lists by section. */
function savedCourses(stored: unknown): string[] {
  const bySection = Object.values(recordIn(stored));
  return bySection.length > 0 ? bySection.flatMap((some) => storedTicks(some)) : storedTicks(stored);
}

/** It makes sense only as a whole, so it is one of the form's values, as JSON. */
interface Choice {
  template: string;
  /** The courses as the portal keeps them. */
  ids: string[];
  /** What was ticked here, by template: also what has no id. */
  ticks: Record<string, string[]>;
}

const choiceIn = ({ courses }: Values): Choice => ({
  template: '',
  ids: [],
  ticks: {},
  ...recordIn(courses),
});
const written = (choice: Choice): Values => ({ courses: JSON.stringify(choice) });

export const templateIn = (values: Values) => choiceIn(values).template;

/** What tells one choice from another, in whatever order the courses were ticked. */
export function courseWords(courses: Values[string]) {
  const { template, ids } = choiceIn({ courses });
  return [template, ...[...ids].sort()];
}

/** What is ticked where these courses are saved. One without an id is where something below it is. */
function ticksOf(sections: readonly CourseSection[], saved: readonly string[]): string[] {
  const tickedIn = ({ courses }: CourseSection): Course[] =>
    courses.flatMap((course) => {
      const below = course.below ? tickedIn(course.below) : [];
      const isTicked = course.id ? saved.includes(course.id) : below.length > 0;
      return isTicked ? [course, ...below] : [];
    });
  const place = ({ id = '' }: Course) => saved.indexOf(id);
  return sections
    .flatMap(tickedIn)
    .sort((one, other) => place(one) - place(other))
    .map(({ key }) => key);
}

/** What a form with courses opens with. */
export const startCourses = (template: string, stored: unknown): Values =>
  written({ template, ids: savedCourses(stored), ticks: {} });

/** The courses ticked in the chosen template, in the order of ticking. */
export function ticksIn(values: Values, sections: readonly CourseSection[]): string[] {
  const { template, ids, ticks } = choiceIn(values);
  return ticks[template] ?? ticksOf(sections, ids);
}

/** Ticks a course, or unticks it with all that hangs on it. */
export function tick(values: Values, sections: readonly CourseSection[], course: Course): Values {
  const choice = choiceIn(values);
  const ticks = ticksIn(values, sections);
  const gone = withAllBelow(course).map(({ key }) => key);
  const next = ticks.includes(course.key)
    ? ticks.filter((key) => !gone.includes(key))
    : [...ticks, course.key];
  return written({
    ...choice,
    ids: [...chosenCourses(sections, next), ...hiddenCourses(values, sections)],
    ticks: { ...choice.ticks, [choice.template]: next },
  });
}

/** Saved courses that can't be shown, because some came without their ids: they stay. */
export function hiddenCourses(values: Values, sections: readonly CourseSection[]): string[] {
  const ids = allCourses(sections).map(({ id }) => id);
  return ids.includes(undefined) ? choiceIn(values).ids.filter((id) => !ids.includes(id)) : [];
}

/** The ids of the ticked courses, as the portal keeps them. */
export function chosenCourses(sections: readonly CourseSection[], ticks: readonly string[]): string[] {
  const all = allCourses(sections);
  const ids = ticks.map((tick) => all.find(({ key }) => key === tick)?.id ?? '');
  return [...new Set(ids.filter(Boolean))];
}

/** Another template begins with those of its courses that are chosen already. */
export function changeTemplate(values: Values, sections: readonly CourseSection[], template: string): Values {
  const choice = choiceIn(values);
  const ids = sections.length > 0 ? chosenCourses(sections, ticksIn(values, sections)) : choice.ids;
  return written({ ...choice, template, ids });
}

interface SectionChoice {
  section: CourseSection;
  ticked: Course[];
}

/** What is ticked in each section, with those that ticked courses bring in, open or closed. */
function choicesIn(sections: readonly CourseSection[], ticks: readonly string[]): SectionChoice[] {
  return sections.flatMap((section) => {
    const ticked = ticks.flatMap((tick) => section.courses.find(({ key }) => key === tick) ?? []);
    const below = ticked.flatMap((course) => course.below ?? []);
    return [{ section, ticked }, ...choicesIn(below, ticks)];
  });
}

/** The choice as it goes out, by section. */
export const choicesToSend = (sections: readonly CourseSection[], ticks: readonly string[]) =>
  Object.fromEntries(
    choicesIn(sections, ticks).map(({ section, ticked }) => [
      section.id,
      ticked.flatMap(({ id }) => id || []),
    ]),
  );

export function courseProblem(
  question: string,
  sections: readonly CourseSection[],
  ticks: readonly string[],
): string | undefined {
  if (chosenCourses(sections, ticks).length === 0) return `${question} is mandatory`;
  const wrong = choicesIn(sections, ticks).find(
    ({ section: { least, most = Number.POSITIVE_INFINITY }, ticked }) =>
      ticked.length < least || ticked.length > most,
  );
  if (!wrong) return undefined;
  const { name, least, most = 0 } = wrong.section;
  return `${name} should be select greater than ${least} and less than ${most} courses`;
}
