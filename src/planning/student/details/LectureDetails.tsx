/*
 * Lays out one lecture in a sheet with two tabs, one for its links and one for its topics and
 * files. It loads nothing itself: the session goes to both tabs, the syllabus load and the
 * proposed topics to the information tab, and onJoined to the links.
 */
import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import { SlidingSheet, space, Tabs, Text } from '@/components';
import type { Id } from '@/storage';
import type { LearnerSession } from '../sessions';
import { LectureInformation, type SyllabusLoad } from './LectureInformation';
import { LectureLinks } from './LectureLinks';

/** The lecture whose sheet was opened last; it stays there while the sheet slides away. */
export interface OpenedLecture {
  /**
   * Undefined until a first lecture has been opened; after that, open alone says whether the sheet
   * is out.
   */
  session?: LearnerSession;
  open: boolean;
  onClose: () => void;
}

interface Props extends OpenedLecture {
  /** The subject's name. */
  title: string;
  syllabus: SyllabusLoad;
  /**
   * SessionDetails leaves this out, and then no group of proposed topics appears.
   */
  proposed?: Id[];
  onJoined: () => void;
}

/**
 * Each tab scrolls its own content, inside a sheet that is told so by ownScroll.
 */
const page = (children: ReactNode) => (
  <ScrollView contentContainerStyle={{ padding: space.page }}>{children}</ScrollView>
);

/** Everything about one lecture that doesn't fit its card. */
export function LectureDetails({ session, open, onClose, title, syllabus, proposed, onJoined }: Props) {
  // A hook in this component would have to stand above this return, because session can become set
  // between two renders.
  if (!session) return null;
  return (
    <SlidingSheet
      open={open}
      onClose={onClose}
      closeOnPressMask
      draggable
      ownScroll
      label={title}
      style={{ height: '80%' }}
    >
      <View style={{ paddingHorizontal: space.page, paddingBottom: space.small }}>
        <Text kind="heading" role="heading">
          {title}
        </Text>
      </View>
      <Tabs
        tabs={[
          {
            name: 'link',
            label: 'Lecture Link',
            render: () => page(<LectureLinks session={session} onJoined={onJoined} />),
          },
          {
            name: 'information',
            label: 'Lecture Information',
            render: () =>
              page(<LectureInformation session={session} syllabus={syllabus} proposed={proposed} />),
          },
        ]}
      />
    </SlidingSheet>
  );
}
