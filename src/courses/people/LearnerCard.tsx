import { capitalised, momentText, personName, plainText } from '@/basics';
import { Card, Row, Text } from '@/components';
import type { CourseLearnerEntry, Enrolled } from './learners';

const joined = (...parts: string[]) => parts.filter(Boolean).join(' | ');

/** A member of staff has none. */
function departmentOf({ role, rollNo, groupName, streamName }: CourseLearnerEntry, enrolled: Enrolled) {
  if (enrolled === 'assigned') return role === 'instructor' ? '' : joined(rollNo, groupName, streamName);
  return streamName && joined(rollNo, streamName);
}

/** Somebody who takes a course. */
export function LearnerCard({ learner, enrolled }: { learner: CourseLearnerEntry; enrolled: Enrolled }) {
  const { FirstName, LastName, role, name, designation, assignedOn, assignedByName } = learner;
  const [who, what] =
    enrolled === 'global'
      ? [personName(name), designation]
      : [personName(FirstName, LastName), capitalised(role.toLowerCase())];
  const department = departmentOf(learner, enrolled);
  const isAssigned = enrolled === 'assigned';
  return (
    <Card>
      <Text kind="heading">{joined(who, what)}</Text>
      <Row
        label="Institute"
        value={plainText(enrolled === 'global' ? learner.organizationName : learner.instituteName)}
      />
      {!!department && <Row label="Department" value={department} />}
      <Row label={isAssigned ? 'Assigned Date' : 'Enrolled Date'} value={momentText(assignedOn)} />
      {isAssigned && !!assignedByName && <Row label="By" value={assignedByName} />}
      <Row label="Status" value={learner.courseProgress} />
      <Row label="Certificate" value={learner.courseCertificate} />
    </Card>
  );
}
