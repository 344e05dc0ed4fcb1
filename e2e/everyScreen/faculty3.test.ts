/*
 * Opens a quarter of the faculty screens: indexes 2, 6, 10.
 */
import { walk } from './walk';

walk('faculty', { part: 3, of: 4 });
