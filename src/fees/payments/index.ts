export { type Contact, contactOf } from './contact';
export { directPayment } from './directPayment';
export { payFromExcess } from './excessPayment';
export { facilityPayment } from './facilityPayment';
export { feesOf } from './feeRequests';
export { headWisePayment } from './headWisePayment';
export { type OptionalFeeHead, optionalFeeDue, optionalPayment } from './optionalPayment';
export { structurePayment } from './structurePayment';
