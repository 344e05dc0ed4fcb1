/*
 * Opens a third of the learner screens: indexes 1, 4, 7.
 */
import { walk } from './walk';

walk('learner', { part: 2, of: 3 });
