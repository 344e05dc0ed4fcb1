import { textIn } from '@/basics';
import { Text } from '@/components';

/** Below a title; nothing where nobody is named. */
export const Author = ({ name, kind }: { name: unknown; kind?: 'note' }) =>
  !!textIn(name) && <Text kind={kind} tone="quiet">{`Author ${textIn(name)}`}</Text>;
