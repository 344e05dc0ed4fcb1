import type { CourseSubUnit, CourseUnit } from './content';

/** In minutes; a test takes the time that it gives. */
const timeOf = ({ test, approximateLearningTime = 0 }: CourseSubUnit) =>
  test ? Number.parseInt(String(test.duration), 10) || 0 : approximateLearningTime;

/** What a sub-unit's author has said about its minutes; empty where that is nothing. */
export const storedTime = ({ test, approximateLearningTime }: CourseSubUnit) =>
  test ? test.duration : (approximateLearningTime ?? '');

/** The minutes that a unit takes. The item that an older unit carries itself isn't counted. */
export const unitTime = ({ subUnits }: CourseUnit) =>
  subUnits.reduce((sum, subUnit) => sum + timeOf(subUnit), 0);

/** What a whole course holds: "1.50 Hours", and how many files and tests. */
export function totalsOf(units: CourseUnit[]) {
  const minutes = units.reduce((sum, unit) => sum + unitTime(unit), 0);
  const subUnits = units.flatMap((unit) => unit.subUnits);
  const tests = subUnits.filter(({ test }) => test).length;
  return {
    time: minutes > 60 ? `${(minutes / 60).toFixed(2)} Hours` : `${minutes} Minutes`,
    files: subUnits.length - tests,
    tests,
  };
}
