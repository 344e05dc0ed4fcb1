import axios from 'axios';

/** The one HTTP client: every request to the portal passes here, and tests answer it in the same process. */
export const http = axios.create({
  headers: { Accept: 'application/json' },
  // A null counts as missing, so that a reader needs to think of one of the two only.
  parseReviver: (_name, value) => value ?? undefined,
});
