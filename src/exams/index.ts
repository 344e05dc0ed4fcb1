export { deliverKept } from './online/handIn';
