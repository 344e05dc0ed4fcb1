/*
 * Shows a lecture's topics under up to three headings, followed by its files. The topic ids come
 * from the session and the proposed list but their names from the syllabus, so the headings depend
 * on that load while the files do not.
 */
import { View } from 'react-native';
import { EmptyState, fileKind, Loaded, type LoadedProps, Section, space, Text } from '@/components';
import type { Id } from '@/storage';
import type { Syllabus } from '../../shared/syllabus';
import type { LearnerSession } from '../sessions';
import { Attachments } from './Attachments';
import { topicLines } from './syllabus';

export type SyllabusLoad = LoadedProps<Syllabus>['load'];

interface Props {
  session: LearnerSession;
  syllabus: SyllabusLoad;
  /** Topics that the syllabus foresees for this lecture. */
  proposed?: Id[];
}

/** What is taught in a lecture, and its files. */
export function LectureInformation({ session, syllabus, proposed = [] }: Props) {
  // Groups without ids are dropped: with nothing proposed, one topic in progress and none
  // completed, only "Topics In Progress" remains.
  const groups = [
    { title: 'Proposed Topics', ids: proposed },
    { title: 'Topics In Progress', ids: session.topicsInProgress },
    { title: 'Completed Topics', ids: session.topicsCompleted },
  ].filter(({ ids }) => ids.length > 0);
  // The same test by which Attachments picks its rows, so the section never opens over an empty
  // list.
  const hasFiles = session.files.some(fileKind);

  // While the syllabus is loading or after it failed, Loaded below gets to deal with that, even if
  // no group is left.
  if (groups.length === 0 && !hasFiles && !syllabus.loading && !syllabus.failed) {
    return <EmptyState icon="book-open" text="No topics or files have been added to this lecture." />;
  }
  return (
    <View style={{ gap: space.large }}>
      <Loaded load={syllabus} count={1} height={92}>
        {(value) =>
          groups.map(({ title, ids }) => (
            <Section key={title} title={title}>
              <View style={{ gap: space.tiny }}>
                {topicLines(ids, value).map((line, at) => (
                  <Text key={at}>{line}</Text>
                ))}
              </View>
            </Section>
          ))
        }
      </Loaded>
      {hasFiles && (
        <Section title="Files">
          <Attachments session={session} />
        </Section>
      )}
    </View>
  );
}
