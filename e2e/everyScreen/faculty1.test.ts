/*
 * Opens a quarter of the faculty screens: indexes 0, 4, 8.
 */
import { walk } from './walk';

walk('faculty', { part: 1, of: 4 });
