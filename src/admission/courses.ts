import { textIn } from '@/basics';
import { listIn, type Values } from './answers';
import { recordIn } from './definition';
import type { Course, CourseSection } from './records';

// A course is ticked by its `uniqueId`: several may have no `courseId`, which is what the portal keeps.

const coursesIn = ({ components }: CourseSection): Course[] => Object.values(components ?? {});
const keyOf = ({ uniqueId }: Course) => textIn(uniqueId);
const courseIdOf = ({ courseId }: Course) => textIn(courseId);

/** What may be chosen below a course once it is ticked. */
export function sectionBelow({ components }: Course): CourseSection | undefined {
  const [section] = Object.values(components ?? {});
  return section && coursesIn(section).length > 0 ? section : undefined;
}

const allBelow = (course: Course): Course[] => {
  const section = sectionBelow(course);
  return section ? coursesIn(section).flatMap((one) => [one, ...allBelow(one)]) : [];
};

/** A stored choice is a list, its JSON, or lists by section. */
export function savedCourses(stored: unknown): string[] {
  const bySection = Object.values(recordIn(stored));
  return bySection.length > 0 ? bySection.flatMap(listIn) : listIn(stored);
}

/** What is ticked where these courses are saved. One without an id is where something below it is. */
function ticksOf(sections: readonly CourseSection[], saved: readonly string[]): string[] {
  const tickedIn = (section: CourseSection): Course[] =>
    coursesIn(section).flatMap((course) => {
      const child = sectionBelow(course);
      const below = child ? tickedIn(child) : [];
      const isTicked = courseIdOf(course) ? saved.includes(courseIdOf(course)) : below.length > 0;
      return isTicked ? [course, ...below] : [];
    });
  const place = (course: Course) => saved.indexOf(courseIdOf(course));
  return sections
    .flatMap(tickedIn)
    .sort((one, other) => place(one) - place(other))
    .map(keyOf);
}

const ticksName = ({ template }: Values) => `ticks ${template}`;

/** What a form with courses opens with. */
export const startCourses = (templateId: string, stored: unknown): Values => ({
  template: templateId,
  courses: savedCourses(stored),
});

/** The courses ticked in the chosen template, in the order of ticking. */
export const ticksIn = (values: Values, sections: readonly CourseSection[]): string[] =>
  (values[ticksName(values)] as string[] | undefined) ??
  ticksOf(sections, (values.courses ?? []) as string[]);

/** Ticks a course, or unticks it with all that hangs on it. */
export function tick(values: Values, sections: readonly CourseSection[], course: Course): Values {
  const ticks = ticksIn(values, sections);
  const gone = [course, ...allBelow(course)].map(keyOf);
  const next = ticks.includes(keyOf(course))
    ? ticks.filter((key) => !gone.includes(key))
    : [...ticks, keyOf(course)];
  return { [ticksName(values)]: next };
}

/** The ids of the ticked courses, as the portal keeps them. */
export function chosenCourses(sections: readonly CourseSection[], ticks: readonly string[]): string[] {
  const all = sections.flatMap((section) =>
    coursesIn(section).flatMap((course) => [course, ...allBelow(course)]),
  );
  const ids = ticks
    .map((key) => all.find((course) => keyOf(course) === key))
    .map((one) => one && courseIdOf(one));
  return [...new Set(ids.filter((id) => id !== undefined && id !== ''))] as string[];
}

/** Another template begins with those of its courses that are chosen already. */
export const changeTemplate = (
  values: Values,
  sections: readonly CourseSection[],
  template: string,
): Values => ({
  template,
  ...(sections.length > 0 && { courses: chosenCourses(sections, ticksIn(values, sections)) }),
});

interface SectionChoice {
  section: CourseSection;
  ticked: Course[];
}

/** What is ticked in each section, with those that ticked courses bring in, open or closed. */
export function choicesIn(sections: readonly CourseSection[], ticks: readonly string[]): SectionChoice[] {
  return sections.flatMap((section) => {
    const ticked = ticks.flatMap((key) => coursesIn(section).find((course) => keyOf(course) === key) ?? []);
    const below = ticked.flatMap((course) => sectionBelow(course) ?? []);
    return coursesIn(section).length > 0 ? [{ section, ticked }, ...choicesIn(below, ticks)] : [];
  });
}

/** The choice as it goes out, by section. */
export const choicesToSend = (sections: readonly CourseSection[], ticks: readonly string[]) =>
  Object.fromEntries(
    choicesIn(sections, ticks).map(({ section, ticked }) => [
      textIn(section.uniqueId),
      ticked.map(courseIdOf).filter(Boolean),
    ]),
  );

const whole = (limit: unknown) => Math.trunc(Number(limit)) || 0;

export function courseProblem(
  question: string,
  sections: readonly CourseSection[],
  ticks: readonly string[],
): string | undefined {
  if (chosenCourses(sections, ticks).length === 0) return `${question} is mandatory`;
  const wrong = choicesIn(sections, ticks).find(
    ({ section, ticked }) =>
      ticked.length < whole(section.minComponent) ||
      (textIn(section.maxComponent) !== '' && ticked.length > whole(section.maxComponent)),
  );
  if (!wrong) return undefined;
  const { sectionName = '', minComponent, maxComponent } = wrong.section;
  return `${sectionName} should be select greater than ${whole(minComponent)} and less than ${whole(maxComponent)} courses`;
}
