import { useState } from 'react';
import { Choice, Choices, Dialog, Text } from '@/components';
import { TagsField } from '../lists/TagsField';
import { SyllabusTopicFields } from '../syllabus/SyllabusFields';
import { type MyCoursesFilter, statuses } from './myCourses';

const levels = [
  { value: 'global', label: 'Global' },
  { value: 'local', label: 'Institute' },
] as const;

const types = [
  { value: 'my courses', label: 'My Courses' },
  { value: 'collaborative courses', label: 'Collaborative Courses' },
] as const;

interface Props {
  value: MyCoursesFilter;
  cleared: MyCoursesFilter;
  onChange: (filter: MyCoursesFilter) => void;
  onClose: () => void;
}

/** Narrows the list of one's own courses; what is chosen counts when it is applied. */
export function MyCourseFilters({ value, cleared, onChange, onClose }: Props) {
  const [filter, setFilter] = useState(value);
  const change = (some: Partial<MyCoursesFilter>) => setFilter({ ...filter, ...some });
  return (
    <Dialog
      open
      onClose={onClose}
      title="Filters"
      action={{
        label: 'Apply Filters',
        onPress() {
          onClose();
          onChange(filter);
        },
      }}
      cancel={{
        label: 'Clear',
        onPress() {
          setFilter(cleared);
          onChange(cleared);
        },
      }}
    >
      <Choice
        label="Level"
        options={levels}
        value={filter.level || undefined}
        onChange={(level) => change({ level })}
        onClear={() => change({ level: '' })}
      />
      <Choices
        label="Status"
        selectAll={false}
        options={statuses}
        value={filter.statuses}
        onChange={(chosen) => change({ statuses: chosen })}
      />
      <Choice
        label="Type"
        options={types}
        value={filter.courseType || undefined}
        onChange={(courseType) => change({ courseType })}
        onClear={() => change({ courseType: '' })}
      />
      <TagsField label="Tags" value={filter.tags} onChange={(tags) => change({ tags })} />
      <Text kind="heading" role="heading">
        Syllabus
      </Text>
      <SyllabusTopicFields departments="own" subjects="taught" value={filter} onChange={change} />
    </Dialog>
  );
}
