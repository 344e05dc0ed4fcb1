/*
 * Draws a loaded course with its totals, description and units, and leaves to the caller what can
 * be done with it. The caller owns the load and may pass a way to draw unit names and a footer;
 * without them the page only shows and links onward. Each unit gets a status that leads to its
 * approval history. A course that doesn't exist and a course without units each have their own
 * text.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { Load } from '@/api';
import { Button, EmptyState, Loaded, Screen, Section, Text } from '@/components';
import { go } from '@/navigation';
import type { CourseContents, CourseUnit } from '../content';
import { totalsOf } from '../learningTime';
import { UnitCard } from '../UnitCard';
import { UnitStatus } from '../UnitStatus';

/**
 * The two optional members are what make the page one for deciding. Both pages that show a course
 * hand in their own load, so this component asks for nothing itself.
 */
interface Props {
  courseId: string;
  /** With the portal's reason where there is no such course. */
  load: Omit<Load<CourseContents & { message?: string }>, 'replace'>;
  /** Draws a unit's name, with its place in the course, where a unit can be chosen. */
  renderName?: (name: string, unit: CourseUnit) => ReactNode;
  /**
   * Stands outside the loaded part, so it doesn't wait for the course. A caller whose buttons need
   * units has to withhold it until there are some.
   */
  footer?: ReactNode;
}

/** A whole course in its present state, for those who write it and those who approve it. */
export const CourseReview = ({ courseId, load, renderName, footer }: Props) => (
  <Screen refreshing={load.refreshing} onRefresh={load.refresh} footer={footer}>
    <Loaded load={load}>
      {(course) => {
        // A missing course still arrives as a loaded value, so it has to be caught before its
        // units and title are read. An empty message falls back to the general text as well.
        if (!course.exists) return <EmptyState text={course.message || 'This course is not available.'} />;
        // Worked out from the units at each render, so the totals follow a refresh.
        const { time, files } = totalsOf(course.units);
        const { courseTitle } = course;
        return (
          <>
            <View>
              <Text kind="title" role="heading">
                {courseTitle}
              </Text>
              <Text tone="quiet">{`${time} | ${files} Files`}</Text>
            </View>
            <Section title="Overview">
              <Text>{course.courseDescription}</Text>
              <Button
                full
                kind="tint"
                icon="comments"
                label="Course Related Questions"
                onPress={() => void go('CourseQnAScreen', { courseId, courseTitle })}
              />
            </Section>
            {course.units.length === 0 ? (
              <EmptyState text="No content has been added for this course." />
            ) : (
              <Section
                title="Course Content"
                action={
                  <Button
                    kind="plain"
                    label="Preview Subunits"
                    onPress={() => void go('PreviewDisplayScreen', { courseId })}
                  />
                }
              >
                {course.units.map((unit, at) => (
                  <UnitCard
                    key={unit.unitId}
                    unit={unit}
                    place={at + 1}
                    status={<UnitStatus courseId={courseId} unit={unit} />}
                    renderName={renderName && ((name) => renderName(name, unit))}
                  />
                ))}
              </Section>
            )}
          </>
        );
      }}
    </Loaded>
  </Screen>
);
