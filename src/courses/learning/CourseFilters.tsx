import { useState } from 'react';
import { usePagedList } from '@/api';
import { Choice, Choices, Dialog, Text, TextField } from '@/components';
import { useAccount } from '@/storage';
import type { SyllabusPlace } from '../syllabus/requests';
import { SyllabusPlaceFields, SyllabusTopics } from '../syllabus/SyllabusFields';
import { type CourseFilter, getInstructors } from './courseLists';

const levels = [
  { value: 'global', label: 'Global' },
  { value: 'local', label: 'Local' },
];

const nowhere: SyllabusPlace = { yearId: '', departmentId: '', groupId: '', subjectId: '' };

export const noFilter: CourseFilter = {
  selectedLevel: '',
  courseId: '',
  instructorIds: [],
  syllabusIds: [],
  place: nowhere,
};

export const countFilters = ({ selectedLevel, courseId, instructorIds, syllabusIds }: CourseFilter) =>
  [selectedLevel, courseId, instructorIds, syllabusIds].filter(({ length }) => length > 0).length;

interface Props {
  open: boolean;
  value: CourseFilter;
  onChange: (filter: CourseFilter) => void;
  /** Keeps what was chosen. */
  onClose: () => void;
  onApply: () => void;
  onClear: () => void;
}

/** What narrows the catalogue; it takes effect with the next list. */
export function CourseFilters({ open, value, onChange, onClose, onApply, onClear }: Props) {
  const [search, setSearch] = useState<string>();
  const instructors = usePagedList({
    ...getInstructors(useAccount(), search ?? ''),
    when: search !== undefined,
  });
  const change = (some: Partial<CourseFilter>) => onChange({ ...value, ...some });
  return (
    <Dialog
      open={open}
      onClose={onClose}
      title="Filters"
      action={{ label: 'Apply Filters', onPress: onApply }}
      cancel={{ label: 'Clear', onPress: onClear }}
    >
      <Choice
        label="Level"
        options={levels}
        value={value.selectedLevel || undefined}
        onChange={(selectedLevel) => change({ selectedLevel })}
        onClear={() => change({ selectedLevel: '' })}
      />
      <Choices
        label="Instructor"
        selectAll={false}
        searchLabel="Search Instructor"
        {...instructors}
        options={instructors.rows}
        onSearch={setSearch}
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
      <SyllabusPlaceFields
        departments="institute"
        subjects="planned"
        value={value.place}
        onChange={(place) => change({ place, syllabusIds: [] })}
      />
      {!!value.place.subjectId && (
        <SyllabusTopics
          place={value.place}
          value={value.syllabusIds}
          onChange={(syllabusIds) => change({ syllabusIds })}
        />
      )}
    </Dialog>
  );
}
