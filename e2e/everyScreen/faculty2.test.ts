/*
 * Opens a quarter of the faculty screens: indexes 1, 5, 9.
 */
import { walk } from './walk';

walk('faculty', { part: 2, of: 4 });
