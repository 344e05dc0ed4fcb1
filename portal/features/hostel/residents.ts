/*
 * Builds the list of hostel occupants from three sources, some learners, part of a class and two
 * employees, and gives each a building, floor and room. The order matters beyond this list, since
 * hostelBook picks its first marks by position.
 */
import { classes } from '#portal/institute/roll';
import { employees } from '#portal/institute/staff';
import { part } from '#portal/world';

export interface Resident {
  id: string;
  firstName: string;
  lastName: string;
  textId: string;
  role: 'student' | 'employee';
  instituteId: string;
  buildingId: string;
  floorId: string;
  roomId: string;
}

interface Building {
  id: string;
  instituteId: string;
  name: string;
  floors: Record<string, string>;
}

export const buildings: Building[] = [
  { id: '1', instituteId: '21', name: 'Savitri Hostel', floors: { 1: 'Ground Floor', 2: 'First Floor' } },
  { id: '2', instituteId: '21', name: 'Sahyadri Hostel', floors: { 1: 'Ground Floor', 2: 'First Floor' } },
  { id: '3', instituteId: '34', name: 'Vidya Hostel', floors: { 1: 'Ground Floor' } },
];

/**
 * Gives an empty text when the building or the floor is unknown.
 */
export const floorName = ({ buildingId, floorId }: Resident) =>
  buildings.find(({ id }) => id === buildingId)?.floors[floorId] ?? '';

/** Who lives in the hostels. */
export const residents = part((world): Resident[] => {
  // Position 0 in institute 21 gets building 2, floor 2, room 101, and position 1 gets building 1,
  // floor 1, room 102. Institute 34 has one building with one floor, so its people stay there. The
  // callers' offsets 0, 10 and 40 keep the room numbers of the three groups apart.
  const place = (instituteId: string, at: number) => ({
    instituteId,
    buildingId: instituteId === '34' ? '3' : at % 3 ? '1' : '2',
    floorId: instituteId === '34' || at % 2 ? '1' : '2',
    roomId: String(101 + at),
  });
  const learners = world.learners.filter(({ id }) => ['4117', '4121', '4125', '7045'].includes(id));
  const others = classes(world)[0]?.students.slice(-16) ?? [];
  return [
    ...learners.map((learner, at) => ({
      ...learner,
      role: 'student' as const,
      ...place(learner.instituteId, at),
    })),
    ...others.map((student, at) => ({
      ...student,
      textId: `CS2024-${student.id}`,
      role: 'student' as const,
      ...place('21', at + 10),
    })),
    ...employees(world)
      .filter(({ id }) => ['326', '330'].includes(id))
      .map((employee, at) => ({ ...employee, role: 'employee' as const, ...place('21', at + 40) })),
  ];
});
