import { useState } from 'react';
import { type Load, useLoad, usePagedList } from '@/api';
import { Choice, Choices, Dialog, Loaded, type Option, Text, TextField, TickTree } from '@/components';
import { getYears } from '@/home';
import { useAccount } from '@/storage';
import type { CourseFilter } from './courseLists';
import {
  getDepartments,
  getGroups,
  getInstructors,
  getSubjects,
  getTopics,
  type SyllabusPlace,
} from './filterChoices';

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
      <Syllabus value={value} onChange={change} />
    </Dialog>
  );
}

interface SyllabusProps {
  value: CourseFilter;
  onChange: (some: Partial<CourseFilter>) => void;
}

/** Leads through year, department, group and subject to the topics to tick. */
function Syllabus({ value: { place, syllabusIds }, onChange }: SyllabusProps) {
  const account = useAccount();
  const topics = useLoad(getTopics(place));
  const steps: { key: keyof SyllabusPlace; label: string; load: Load<Option<string>[]> }[] = [
    { key: 'yearId', label: 'Academic Year', load: useLoad(getYears(account)) },
    { key: 'departmentId', label: 'Department', load: useLoad(getDepartments(account)) },
    { key: 'groupId', label: 'Group', load: useLoad(getGroups(place)) },
    { key: 'subjectId', label: 'Subject', load: useLoad(getSubjects(account, place)) },
  ];
  const node = ({ id, label }: { id: string; label: string }) => ({
    id,
    label,
    checked: syllabusIds.includes(id),
    onTick: () =>
      onChange({
        syllabusIds: syllabusIds.includes(id)
          ? syllabusIds.filter((one) => one !== id)
          : [...syllabusIds, id],
      }),
  });
  return (
    <>
      <Text kind="heading" role="heading">
        Syllabus
      </Text>
      {steps.map(({ key, label, load }, at) => (
        <Choice
          key={key}
          label={label}
          disabled={steps.slice(0, at).some((before) => !place[before.key])}
          options={load.value ?? []}
          loading={load.loading}
          failed={load.failed}
          retry={load.refresh}
          value={place[key] || undefined}
          onChange={(id) => {
            // What is chosen after it belonged to the one before.
            const after = steps.slice(at + 1).map((step) => [step.key, '']);
            onChange({ place: { ...place, [key]: id, ...Object.fromEntries(after) }, syllabusIds: [] });
          }}
        />
      ))}
      {!!place.subjectId && (
        <Loaded load={topics} count={1}>
          {(found) =>
            found.length > 0 ? (
              <TickTree
                nodes={found.map((topic) => ({
                  ...node(topic),
                  startsOpen: true,
                  children: topic.subTopics.length > 0 ? topic.subTopics.map(node) : undefined,
                }))}
              />
            ) : (
              <Text tone="quiet">This subject has no topics yet.</Text>
            )
          }
        </Loaded>
      )}
    </>
  );
}
