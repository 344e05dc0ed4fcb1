import { useLoad } from '@/api';
import {
  Button,
  Choices,
  FullPage,
  optionsFrom,
  PageTitle,
  ProgressDialog,
  RadioButton,
  Screen,
} from '@/components';
import { useAccount } from '@/storage';
import { getInstituteStaff } from '../requests';
import { getSubjects } from '../syllabus/requests';
import { SyllabusPlaceFields } from '../syllabus/SyllabusFields';
import { type Assignment, getStudents } from './learners';

const roles = [
  { value: 'learner' as const, label: 'Learners' },
  { value: 'instructor' as const, label: 'Instructors' },
];

interface Props {
  open: boolean;
  courseTitle?: string;
  value: Assignment;
  onChange: (assignment: Assignment) => void;
  running: boolean;
  onAssign: () => void;
  onClose: () => void;
}

/** Chooses the people who get a course: the learners of a subject, or members of staff. */
export function AssignForm({ open, courseTitle, value, onChange, running, onAssign, onClose }: Props) {
  const account = useAccount();
  const { role, place, people } = value;
  const toLearners = role === 'learner';
  const subjects = useLoad(getSubjects(account, place, 'taught')).value;
  const subject = subjects?.find(({ value }) => value === place.subjectId);
  const students = useLoad(getStudents(account, place, subject));
  const staff = useLoad({ ...getInstituteStaff(account), when: open && !toLearners });
  const found = toLearners ? students : staff;
  return (
    <FullPage open={open} title="Assign Course" onClose={onClose}>
      <Screen
        footer={
          <Button
            full
            label={people.length > 0 ? `Assign to ${people.length}` : 'Assign'}
            disabled={people.length === 0}
            loading={running}
            onPress={onAssign}
          />
        }
      >
        <PageTitle text={courseTitle} />
        <RadioButton
          label="Assign to"
          options={roles}
          value={role}
          onChange={(role) => onChange({ ...value, role, people: [] })}
        />
        {toLearners && (
          <SyllabusPlaceFields
            departments="own"
            subjects="taught"
            value={place}
            onChange={(place) => onChange({ ...value, place, people: [] })}
          />
        )}
        <Choices
          label={toLearners ? 'Learners' : 'Instructors'}
          people
          emptyText="No members can be found."
          disabled={toLearners && !subject}
          {...optionsFrom(found)}
          value={people}
          onChange={(people) => onChange({ ...value, people })}
        />
        <ProgressDialog open={running} text="Assigning the course..." />
      </Screen>
    </FullPage>
  );
}
