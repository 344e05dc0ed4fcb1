export { isApproved, titleOf } from './notice';
