import { useState } from 'react';
import { View } from 'react-native';
import { Dialog, Html, Text } from '@/components';
import { clipboard } from '@/platform/clipboard';
import { type CourseCardRecord, invitationTo } from './card';

interface Props {
  course: CourseCardRecord;
  onClose: () => void;
}

/** Shows by whom a course is, and copies an invitation to it. */
export function ShareCourse({ course, onClose }: Props) {
  const [message, setMessage] = useState('');
  const copy = () =>
    clipboard.write(invitationTo(course)).then(
      () => setMessage('Invitation copied to clipboard !!!'),
      () => setMessage('The invitation could not be copied.'),
    );
  return (
    <Dialog
      open
      closeOnPressMask
      onClose={onClose}
      title="Share Course"
      action={{ label: 'Copy Course Invitation', onPress: () => void copy() }}
    >
      <Text tone="quiet">Lets start learning</Text>
      <Text kind="heading">{course.name}</Text>
      <Part label="Course Created By:">
        <Text>{course.createdByName}</Text>
      </Part>
      <Part label="Sponsored By:">
        <Html html={course.instituteName} />
      </Part>
      <Part label="CourseId:">
        <Text selectable>{course.courseTextId}</Text>
      </Part>
      {!!message && (
        <Text role="status" tone="green">
          {message}
        </Text>
      )}
    </Dialog>
  );
}

const Part = ({ label, children }: { label: string; children: React.ReactNode }) => (
  <View>
    <Text kind="note" tone="quiet">
      {label}
    </Text>
    {children}
  </View>
);
