/*
 * Opens every parent screen in one share, the default of walk.
 */
import { walk } from './walk';

walk('parent');
