export { useRatingPrompt } from './useRatingPrompt';
