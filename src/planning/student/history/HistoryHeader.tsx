/*
 * Lets the user choose a subject, a lecture type and, where allowed, a day, and can offer a resync
 * of attendance. The subject and the filter belong to the parent, which gets changes through
 * onSubject and onFilter; only the day picker's visibility is kept here. One button serves the day
 * both ways: it clears a day that is set, and otherwise opens the picker, whose choice goes into
 * the filter.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Load } from '@/api';
import { dateText } from '@/basics';
import { Button, Choice, DayPicker, Filters, optionsFrom, space } from '@/components';
import type { Id } from '@/storage';
import type { LearnerSubject } from '../subjects/subjects';
import { type LectureFilter, lectureTypes } from './lectureFilter';

interface Props {
  subjects: Load<LearnerSubject[]>;
  subject: LearnerSubject;
  /**
   * Handed straight to Choice, whose option values are the ids as text.
   */
  onSubject: (id: Id) => void;
  filter: LectureFilter;
  onFilter: (filter: LectureFilter) => void;
  /**
   * False leaves the date button out; without onResync as well, the whole row goes.
   */
  picksDay: boolean;
  /** Not given when there is nothing to ask for. */
  onResync?: () => void;
}

/**
 * The id becomes text here and in the selected value alike, so that 12 and "12" meet. A course
 * code goes on a second line, as "Code : MA1" under "Algebra"; without one the label is the name
 * alone.
 */
const optionOf = ({ subjectid, subject_name, course_code }: LearnerSubject) => ({
  value: String(subjectid),
  label: course_code ? `${subject_name}\nCode : ${course_code}` : subject_name,
});

/** Which subject's lectures show, and which of them. */
export function HistoryHeader({ subjects, subject, onSubject, filter, onFilter, picksDay, onResync }: Props) {
  const [picking, setPicking] = useState(false);
  return (
    <View style={{ gap: space.small }}>
      <Choice
        label="Course Selection"
        {...optionsFrom(subjects, optionOf)}
        value={String(subject.subjectid)}
        onChange={onSubject}
      />
      <Filters
        label="Lecture Type"
        options={lectureTypes}
        value={filter.type}
        onChange={(type) => onFilter({ ...filter, type })}
      />
      {(picksDay || onResync) && (
        <View style={styles.row}>
          {picksDay && (
            <Button
              kind="plain"
              icon={filter.day ? 'times' : 'calendar-alt'}
              label={dateText(filter.day) ?? 'Select Date'}
              onPress={() => (filter.day ? onFilter({ ...filter, day: '' }) : setPicking(true))}
            />
          )}
          {onResync && <Button kind="plain" icon="redo" label="Resync Attendance" onPress={onResync} />}
        </View>
      )}
      <DayPicker
        open={picking}
        label="Select Date"
        onPick={(day) => {
          setPicking(false);
          // Copying the filter keeps the chosen lecture type while the day changes.
          onFilter({ ...filter, day });
        }}
        onCancel={() => setPicking(false)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  // The buttons' words stand in line with what is above them.
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    marginHorizontal: -space.page,
  },
});
