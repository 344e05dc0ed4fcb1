import type { Option } from '@/components';
import { type AssignedStream, filled } from '@/storage';

/** "Physics | SIT": a stream with the institute that it belongs to. */
export const streamLabel = ({ Name, instituteShortName }: AssignedStream) =>
  [Name, instituteShortName].filter(filled).join(' | ');

/** The streams by their names; where two institutes use the same one, with the institute. */
export const streamOptions = (streams: AssignedStream[]): Option<string>[] =>
  streams.map((stream) => ({
    value: String(stream.Id),
    label: streams.some(({ Id, Name }) => Id !== stream.Id && Name === stream.Name)
      ? streamLabel(stream)
      : stream.Name,
  }));
