export { FacultyAcademicYearSelection } from './FacultyAcademicYearSelection';
export { getYears, getYearsOfInstitute, keepYear, readYears, type Year } from './years';
