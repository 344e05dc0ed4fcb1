/*
 * Opens a quarter of the faculty screens: indexes 3, 7, 11.
 */
import { walk } from './walk';

walk('faculty', { part: 4, of: 4 });
