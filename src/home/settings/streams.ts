import { type AssignedStream, filled } from '@/storage';

/** "Physics | SIT": a stream with the institute that it belongs to. */
export const streamLabel = ({ Name, instituteShortName }: AssignedStream) =>
  [Name, instituteShortName].filter(filled).join(' | ');
