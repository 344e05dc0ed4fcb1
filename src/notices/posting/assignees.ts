import type { Department } from '@/institute';
import type { Id } from '@/storage';

export type Role = 'student' | 'teaching' | 'nonteaching';

/** What is chosen of a department: all of it ("all" or an empty record), some semesters, or some persons. */
export type Chosen = 'all' | Record<string, 'all'> | Id[];

/** Whom a notice is for: by role and department. */
export type RoleWiseAssignees = Record<Role, Record<string, Chosen>>;

export const nobody: RoleWiseAssignees = { teaching: {}, nonteaching: {}, student: {} };

type OfRole = RoleWiseAssignees[Role];

const without = (chosen: OfRole, id: string) =>
  Object.fromEntries(Object.entries(chosen).filter(([other]) => other !== id));

export const countDepartments = (assignees: RoleWiseAssignees) =>
  Object.values(assignees).reduce((sum, ofRole) => sum + Object.keys(ofRole).length, 0);

/** The chosen semesters of a department; nothing when it is chosen as a whole, or not at all. */
const someGroups = (value?: Chosen) =>
  value && typeof value === 'object' && !Array.isArray(value) && Object.keys(value).length > 0
    ? Object.keys(value)
    : undefined;

export const personsIn = (value?: Chosen): Id[] => (Array.isArray(value) ? value : []);

export function isGroupChosen(chosen: OfRole, departmentId: string, groupId: string) {
  const value = chosen[departmentId];
  return value !== undefined && (someGroups(value)?.includes(groupId) ?? true);
}

/** How the tick of a department looks. */
export function tickOf(chosen: OfRole, { value: id, semesters }: Department): boolean | 'mixed' {
  const value = chosen[id];
  if (value === undefined) return false;
  const some = someGroups(value);
  // Semesters chosen in another year may be none of these.
  return Array.isArray(value) || (some && !semesters.every((one) => some.includes(one.value)))
    ? 'mixed'
    : true;
}

export const tickDepartment = (chosen: OfRole, id: string): OfRole =>
  chosen[id] === undefined ? { ...chosen, [id]: {} } : without(chosen, id);

/** With no semester left the department isn't chosen any more. */
export function tickGroup(chosen: OfRole, { value: id, semesters }: Department, groupId: string): OfRole {
  const before = semesters.map(({ value }) => value).filter((one) => isGroupChosen(chosen, id, one));
  const after = before.includes(groupId) ? before.filter((one) => one !== groupId) : [...before, groupId];
  if (after.length === 0) return without(chosen, id);
  return { ...chosen, [id]: Object.fromEntries(after.map((one) => [one, 'all' as const])) };
}

export const choosePersons = (chosen: OfRole, id: string, persons: Id[]): OfRole =>
  persons.length > 0 ? { ...chosen, [id]: persons } : without(chosen, id);

/** Takes everything back when something is chosen, else chooses every department. */
export const tickAll = (chosen: OfRole, departments: Department[]): OfRole =>
  Object.keys(chosen).length > 0
    ? {}
    : Object.fromEntries(departments.map(({ value }) => [value, 'all' as const]));
