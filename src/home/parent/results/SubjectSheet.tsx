import { View } from 'react-native';
import { commonFunction } from '@/basics';
import { Card, SlidingSheet, space, Text } from '@/components';
import type { Subject } from './requests';

interface Props {
  open: boolean;
  /** The semester whose subjects they are. */
  title?: string;
  subjects: Subject[];
  onClose: () => void;
  onChoose: (subject: Subject) => void;
}

/** The subjects of a semester, to choose one. */
export function SubjectSheet({ open, title, subjects, onClose, onChoose }: Props) {
  return (
    <SlidingSheet
      open={open}
      onClose={onClose}
      closeOnPressMask
      draggable
      label="Subjects"
      style={{ maxHeight: '80%' }}
    >
      <View style={{ gap: space.medium, padding: space.page }}>
        {title && (
          <Text kind="title" role="heading">
            {title}
          </Text>
        )}
        <Text tone="quiet">
          Click on below subjects list to check respective offline exam list of subject.
        </Text>
        {subjects.map((subject) => (
          <Card key={subject.subjectid} onPress={() => onChoose(subject)}>
            <Text kind="heading">{subject.subject_name}</Text>
            <View style={{ flexDirection: 'row', gap: space.medium }}>
              <Text tone="quiet" style={{ flex: 1 }}>
                {`${subject.subject_type} ${subject.batch_name ?? ''}`}
              </Text>
              <Text tone="quiet">{commonFunction.toCamelCase(subject.subject_choice)}</Text>
            </View>
          </Card>
        ))}
      </View>
    </SlidingSheet>
  );
}
