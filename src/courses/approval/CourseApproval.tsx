/*
 * Lists courses by the approval status chosen in the filter and opens a course for decision when
 * its card is pressed. The filter's state is part of the request, so a change of filter asks for
 * another list. A separate load decides whether the button to change approvers stands in the
 * footer.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useLoad } from '@/api';
import { Button, Card, Filters, List, Screen, Status, space, Text } from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { type ApprovalStatus, type ApprovedCourse, getApprovals, getIsAdmin } from './requests';

/**
 * The first entry matches the status with which the page starts.
 */
const filters: { value: ApprovalStatus; label: string }[] = [
  { value: 'requested-for-approval', label: 'Pending for approval' },
  { value: 'requested-for-change', label: 'Request for change' },
  { value: 'approved', label: 'Approve' },
];

/** The courses whose units the user approves. */
export function CourseApproval() {
  const account = useAccount();
  // The answer is a string, compared with 'true' below. Until it has loaded it is undefined, so
  // the button stays away.
  const isAdmin = useLoad(getIsAdmin(account)).value;
  const [status, setStatus] = useState<ApprovalStatus>('requested-for-approval');
  const load = useLoad(getApprovals(account, status));
  return (
    <Screen
      ownScroll
      footer={
        isAdmin === 'true' && (
          <Button
            full
            kind="tint"
            label="Modify LMS Approver"
            onPress={() => void go('ModifyLMSApproverScreen')}
          />
        )
      }
    >
      <List
        {...load}
        rows={load.value ?? []}
        keyOf={({ courseId }) => courseId}
        emptyText="Course Approval request data is not available."
        header={<Filters label="Status" options={filters} value={status} onChange={setStatus} />}
        renderRow={(course) => <CourseCard course={course} />}
      />
    </Screen>
  );
}

/**
 * Each row holds a field of the course, its wording and its colour. The const assertion keeps the
 * field names literal, which lets them index the course with its type.
 */
const counts = [
  ['ApprovedUnitsCount', 'Approved', 'green'],
  ['requestedForChangeUnitsCount', 'Requested-for-change', 'red'],
  ['requestedForApprovalUnitsCount', 'Requested-for-approval', 'amber'],
] as const;

/**
 * A count of zero is still shown but in the quiet colour: 2 approved units give a green '2
 * Approved', none give a quiet '0 Approved'.
 */
const CourseCard = ({ course }: { course: ApprovedCourse }) => (
  <Card onPress={() => void go('CoursePreviewAdminScreen', { courseId: course.courseId })}>
    <Text kind="heading">{course.courseTitle}</Text>
    <Text tone="quiet">{`Created by ${course.courseCreatedBy}`}</Text>
    <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: space.small }}>
      {counts.map(([name, word, tone]) => (
        <Status key={name} tone={course[name] > 0 ? tone : 'quiet'} word={`${course[name]} ${word}`} />
      ))}
    </View>
  </Card>
);
