export {
  type Department,
  getActiveSemesters,
  getDepartments,
  getDepartmentsWithSemesters,
  getSemesters,
  getSemestersWithStudents,
  type SemesterWithStudents,
} from './departments';
export { FacultyAcademicYearSelection } from './FacultyAcademicYearSelection';
export {
  defaultSemester,
  getLearnerSemesters,
  getLearnerSemestersOfYear,
  type LearnerSemester,
} from './learnerSemesters';
export {
  instituteWith,
  type LinkedInstitute,
  type LinkedInstitutes,
  useLinkedInstitutes,
} from './linkedInstitutes';
export { anyStaff, getAllStaff, getEmployees, getStaff, getStaffOfInstitutes } from './staff';
export { getYears, getYearsOfInstitute, keepYear, readYears, type Year } from './years';
