import type { desk as browserDesk } from './desk';

export const desk: typeof browserDesk = { onPage() {} };
