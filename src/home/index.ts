export { FacultyAcademicYearSelection } from './faculty/FacultyAcademicYearSelection';
export { WithoutRecord } from './WithoutRecord';
