import type { ReactNode } from 'react';
import { Choice, Choices, type ChoicesProps, Dialog, type Option, Text, TextField } from '@/components';
import type { Id } from '@/storage';
import type { SyllabusLists } from './requests';
import { type ChosenTopics, SyllabusTopicFields } from './SyllabusFields';

/** What narrows a list of courses. */
export interface CourseFilter extends ChosenTopics {
  level: string;
  courseId: string;
  instructorIds: Id[];
}

export const noFilter: CourseFilter = {
  level: '',
  courseId: '',
  instructorIds: [],
  syllabusIds: [],
  place: { yearId: '', departmentId: '', groupId: '', subjectId: '' },
};

export const countFilters = ({ level, courseId, instructorIds, syllabusIds }: CourseFilter) =>
  [level, courseId, instructorIds, syllabusIds].filter(({ length }) => length > 0).length;

interface Props<Filter extends CourseFilter> extends Pick<SyllabusLists, 'subjects'> {
  open: boolean;
  value: Filter;
  onChange: (filter: Filter) => void;
  /** Keeps what was chosen. */
  onClose: () => void;
  onApply: () => void;
  onClear: () => void;
  levels: Option<string>[];
  /** Where the instructors come from. */
  instructors: Omit<ChoicesProps<Id>, 'value' | 'onChange' | 'label'>;
  /** Fields that only this list has. */
  children?: ReactNode;
}

/** Chooses what a list of courses is narrowed by; it takes effect with the next list. */
export function CourseFilters<Filter extends CourseFilter>(props: Props<Filter>) {
  const { open, value, onChange, onClose, onApply, onClear, levels, instructors, subjects, children } = props;
  const change = (some: Partial<CourseFilter>) => onChange({ ...value, ...some });
  return (
    <Dialog
      open={open}
      onClose={onClose}
      title="Filters"
      action={{ label: 'Apply Filters', onPress: onApply }}
      cancel={{ label: 'Clear', onPress: onClear }}
    >
      {children}
      <Choice
        label="Level"
        options={levels}
        value={value.level || undefined}
        onChange={(level) => change({ level })}
        onClear={() => change({ level: '' })}
      />
      <Choices
        label="Instructor"
        selectAll={false}
        searchLabel="Search Instructor"
        {...instructors}
        value={value.instructorIds}
        onChange={(instructorIds) => change({ instructorIds })}
      />
      <TextField
        label="Course Id"
        autoCapitalize="none"
        value={value.courseId}
        onChange={(courseId) => change({ courseId: courseId.trim() })}
      />
      <Text kind="heading" role="heading">
        Syllabus
      </Text>
      <SyllabusTopicFields departments="institute" subjects={subjects} value={value} onChange={change} />
    </Dialog>
  );
}
