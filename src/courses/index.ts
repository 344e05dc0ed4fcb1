export { deliverCompleted } from './progress';
