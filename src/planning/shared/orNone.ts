import { Problem } from '@/api';

/** For what is read before something is added: the older scripts may refuse to list what is empty. */
export const orNone = <Row>(rows: Promise<Row[]>) =>
  rows.catch((error): Row[] => {
    if (error instanceof Problem && error.kind === 'refused') return [];
    throw error;
  });
