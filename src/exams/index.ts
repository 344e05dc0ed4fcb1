export { deliverKept } from './online/leftBehind';
