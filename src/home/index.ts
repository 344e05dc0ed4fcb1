export { FacultyAcademicYearSelection } from './faculty/FacultyAcademicYearSelection';
export { getYears, type Year } from './settings/requests';
export { WithoutRecord } from './WithoutRecord';
