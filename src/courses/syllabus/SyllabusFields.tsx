import { type Load, useLoad } from '@/api';
import { Choice, Loaded, type Option, Text, TickTree } from '@/components';
import { getYears } from '@/institute';
import { type Id, useAccount, useStored } from '@/storage';
import {
  getDepartments,
  getGroups,
  getSubjects,
  getTopics,
  type SyllabusLists,
  type SyllabusPlace,
} from './requests';

type OptionsLoad = Pick<Load<Option<string>[]>, 'value' | 'loading' | 'failed' | 'refresh'>;

interface PlaceProps extends SyllabusLists {
  value: SyllabusPlace;
  onChange: (place: SyllabusPlace) => void;
}

/** Leads through year, department and group to a subject. */
export function SyllabusPlaceFields({ departments, subjects, value: place, onChange }: PlaceProps) {
  const account = useAccount();
  const ofInstitute = useLoad({ ...getDepartments(account), when: departments === 'institute' });
  const own = useStored().facultyData?.streamList.map(({ Id, Name }) => ({ value: String(Id), label: Name }));
  const steps: { key: keyof SyllabusPlace; label: string; load: OptionsLoad }[] = [
    { key: 'yearId', label: 'Academic Year', load: useLoad(getYears(account)) },
    {
      key: 'departmentId',
      label: 'Department',
      load: departments === 'own' ? { ...ofInstitute, value: own } : ofInstitute,
    },
    { key: 'groupId', label: 'Group', load: useLoad(getGroups(account, place)) },
    { key: 'subjectId', label: 'Subject', load: useLoad(getSubjects(account, place, subjects)) },
  ];
  return steps.map(({ key, label, load }, at) => (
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
        onChange({ ...place, [key]: id, ...Object.fromEntries(after) });
      }}
    />
  ));
}

interface TopicsProps {
  place: SyllabusPlace;
  /** Ids of topics and of those under them; each is ticked by itself. */
  value: Id[];
  onChange: (topicIds: Id[]) => void;
}

/** The topics of the chosen subject, to be ticked. */
function SyllabusTopics({ place, value, onChange }: TopicsProps) {
  const topics = useLoad(getTopics(useAccount(), place));
  const node = ({ id, label }: { id: string; label: string }) => ({
    id,
    label,
    checked: value.includes(id),
    onTick: () => onChange(value.includes(id) ? value.filter((one) => one !== id) : [...value, id]),
  });
  if (!place.subjectId) return <Text tone="quiet">No subject has been selected.</Text>;
  return (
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
          <Text tone="quiet">No syllabus available for the selected subject.</Text>
        )
      }
    </Loaded>
  );
}

/** Topics of a syllabus that were chosen, and where they are taught. */
export interface ChosenTopics {
  place: SyllabusPlace;
  syllabusIds: Id[];
}

interface TopicFieldsProps extends SyllabusLists {
  value: ChosenTopics;
  onChange: (chosen: ChosenTopics) => void;
}

/** Leads to a subject and its topics. Those of another subject are left behind when the place changes. */
export const SyllabusTopicFields = ({ value, onChange, ...lists }: TopicFieldsProps) => (
  <>
    <SyllabusPlaceFields
      {...lists}
      value={value.place}
      onChange={(place) => onChange({ place, syllabusIds: [] })}
    />
    {!!value.place.subjectId && (
      <SyllabusTopics
        place={value.place}
        value={value.syllabusIds}
        onChange={(syllabusIds) => onChange({ ...value, syllabusIds })}
      />
    )}
  </>
);
