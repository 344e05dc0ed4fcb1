export { lookAgain } from './staff/attendance/lookAgain';
