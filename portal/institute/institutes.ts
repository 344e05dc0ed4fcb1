/**
 * Holds the fixed institutes with their years, streams, departments and groups as plain lists that
 * refer to each other by id. Years, streams and departments name their institute directly, whereas
 * a group reaches it through its stream: group 503 belongs to stream 51, and that to institute 21.
 * Ids are strings, and other data such as the subjects of the curriculum repeats them, so changing
 * one here means changing it there too.
 */
export interface Institute {
  id: string;
  name: string;
  shortName: string;
  city: string;
  /** File name in the folder of institute logos. */
  logo: string;
}

export interface AcademicYear {
  id: string;
  instituteId: string;
  label: string;
  /** The year in which the institute teaches now. */
  current: boolean;
}

/** A department. */
export interface Stream {
  id: string;
  instituteId: string;
  name: string;
  /** The programme that it belongs to. */
  programme: string;
}

/** The office over some programmes, as the filters of staff name it. */
export interface Department {
  id: string;
  instituteId: string;
  name: string;
  /**
   * Ids from `streams`; the list may be empty, as for the department with id 73.
   */
  streamIds: string[];
}

/** A semester of a department. */
export interface Group {
  id: string;
  /**
   * A group names no year. The curriculum uses group 501 with year 11 and with year 12, so a
   * subject needs both ids to be placed.
   */
  streamId: string;
  name: string;
}

export const institutes: Institute[] = [
  {
    id: '21',
    name: 'Sahyadri Institute of Technology',
    shortName: 'SIT',
    city: 'Pune',
    logo: 'sahyadri-institute-technology.svg',
  },
  { id: '34', name: 'Vidya Sagar High School', shortName: 'VSHS', city: 'Pune', logo: 'vidya-sagar.svg' },
];

/**
 * Each institute has exactly one current year here: 12 for institute 21 and 32 for institute 34.
 */
export const years: AcademicYear[] = [
  { id: '12', instituteId: '21', label: '2026-27', current: true },
  { id: '11', instituteId: '21', label: '2025-26', current: false },
  { id: '32', instituteId: '34', label: '2026-27', current: true },
  { id: '31', instituteId: '34', label: '2025-26', current: false },
];

export const streams: Stream[] = [
  { id: '51', instituteId: '21', name: 'Computer Engineering', programme: 'B.Tech' },
  { id: '61', instituteId: '21', name: 'Mechanical Engineering', programme: 'B.Tech' },
  { id: '91', instituteId: '34', name: 'Secondary Section', programme: 'School' },
];

export const departments: Department[] = [
  { id: '71', instituteId: '21', name: 'Computing', streamIds: ['51'] },
  { id: '72', instituteId: '21', name: 'Mechanical and Production', streamIds: ['61'] },
  { id: '73', instituteId: '21', name: 'Applied Sciences and Humanities', streamIds: [] },
];

/**
 * A school fits the same shape, with its classes as groups: Class 9 is group 901 of stream 91.
 */
export const groups: Group[] = [
  { id: '501', streamId: '51', name: 'Semester 3' },
  { id: '502', streamId: '51', name: 'Semester 4' },
  { id: '503', streamId: '51', name: 'Semester 5' },
  { id: '504', streamId: '51', name: 'Semester 6' },
  { id: '600', streamId: '61', name: 'Foundation Course' },
  { id: '601', streamId: '61', name: 'Semester 1' },
  { id: '602', streamId: '61', name: 'Semester 2' },
  { id: '900', streamId: '91', name: 'Class 8' },
  { id: '901', streamId: '91', name: 'Class 9' },
];
