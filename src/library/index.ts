export { type LinkedInstitutes, useLinkedInstitutes } from './institutes';
