/*
 * Lists the sessions of a course and connects each card with the hooks that edit, change or add
 * sessions. The hooks are called once here and share the place, and one progress dialog covers
 * whatever they are waiting for. When the page was opened from a certain session, that one is
 * marked and scrolled to.
 */
import type { FlashListRef } from '@shopify/flash-list';
import { type ReactElement, useEffect, useRef, useState } from 'react';
import { useLoad } from '@/api';
import { sameId } from '@/basics';
import { Button, EmptyState, List, ProgressDialog, Screen } from '@/components';
import { type Id, useAccount } from '@/storage';
import { useEditGate } from '../changes/useEditGate';
import { useSessionChanges } from '../changes/useSessionChanges';
import type { AssignedCourse } from '../model/courses';
import type { PlanningSession } from '../model/sessions';
import { AddLecture } from '../newSession/AddLecture';
import { useNewSession } from '../newSession/useNewSession';
import { getSessionsOfCourse } from '../requests';
import { CourseSessionCard } from './CourseSessionCard';

interface Props {
  course: AssignedCourse;
  /** The session from which one comes: it is marked, and in view once the list is there. */
  sessionId?: Id;
  /**
   * Decides the wording and items of the cards, the checks made before a change, and whether a way
   * back to the top is offered.
   */
  place?: 'courseLectures' | 'courseSessionList';
  header?: ReactElement;
}

/** All sessions of a course, with what can be done about each. */
export function SubjectDetails({ course, sessionId, place = 'courseLectures', header }: Props) {
  const sessions = useLoad(getSessionsOfCourse(useAccount(), course));
  const { sessionRulesAndRedirect, loadingRule } = useEditGate(place);
  const changes = useSessionChanges(place);
  const adding = useNewSession(place);

  // Becomes true more than 10 below the top and false again on the way back. Only the course
  // session list reports its scrolling, so the button never shows among the lectures.
  const [scrolled, setScrolled] = useState(false);
  const list = useRef<FlashListRef<PlanningSession>>(null);
  const isNamed = (session: PlanningSession) => sameId(session.sessionId, sessionId);
  // Stays -1 while the sessions load, and also when the named session is not among them.
  const at = sessions.value?.findIndex(isNamed) ?? -1;
  // Index 0 is left out on purpose: the first row is where the list starts, so there is nothing to
  // scroll to.
  const found = at > 0;
  // Depends on whether the session was found and not on its index. If a refresh moves it from row
  // 4 to row 6, the list stays where the teacher has scrolled; with the index as a dependency it
  // would jump.
  useEffect(() => {
    if (found) void list.current?.scrollToIndex({ index: at, animated: false });
  }, [found]);

  return (
    <Screen
      ownScroll
      footer={
        <>
          {scrolled && (
            <Button
              kind="plain"
              icon="arrow-up"
              label="Back To top"
              onPress={() => list.current?.scrollToOffset({ offset: 0, animated: true })}
            />
          )}
          <AddLecture onChoose={(sessionType) => adding.createSession({ course, sessionType })} />
        </>
      }
    >
      <List
        ref={list}
        onScroll={place === 'courseSessionList' ? (from) => setScrolled(from > 10) : undefined}
        rows={sessions.value ?? []}
        keyOf={(session) => String(session.sessionId)}
        renderRow={(session) => (
          <CourseSessionCard
            session={session}
            marked={isNamed(session)}
            place={place}
            edit={sessionRulesAndRedirect}
            changes={changes}
          />
        )}
        header={header}
        loading={sessions.loading}
        failed={sessions.failed}
        refreshing={sessions.refreshing}
        refresh={() => void sessions.refresh()}
        empty={
          <EmptyState
            icon="calendar-alt"
            text="Selected subject does not have any added sessions at the moment."
          />
        }
      />
      <ProgressDialog open={loadingRule || adding.loadingRule || changes.running} text="Please wait..." />
    </Screen>
  );
}
