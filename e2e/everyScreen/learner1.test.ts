/*
 * Opens a third of the learner screens: indexes 0, 3, 6.
 */
import { walk } from './walk';

walk('learner', { part: 1, of: 3 });
