/*
 * Opens every learner screen in one share, the default of walk.
 */
import { walk } from './walk';

walk('learner');
