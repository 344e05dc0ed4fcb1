/*
 * Opens a third of the learner screens: indexes 2, 5, 8.
 */
import { walk } from './walk';

walk('learner', { part: 3, of: 3 });
