export { WithoutRecord } from './WithoutRecord';
