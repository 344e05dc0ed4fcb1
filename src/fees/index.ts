export { feeSummary, noFees } from './feeSummary';
