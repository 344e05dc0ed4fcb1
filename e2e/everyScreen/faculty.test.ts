/*
 * Opens every faculty screen in one share, the default of walk.
 */
import { walk } from './walk';

walk('faculty');
