import { View } from 'react-native';
import { commonFunction } from '@/basics';
import { Card, SlidingSheet, space, Text } from '@/components';
import type { Subject } from './requests';

interface Props {
  open: boolean;
  /** The semester whose subjects they are. */
  title?: string;
  hint?: string;
  subjects: Subject[];
  onClose: () => void;
  onChoose: (subject: Subject) => void;
}

function typeAndBatch({ subject_type, batchName, batch_name = '' }: Subject) {
  if (batchName === undefined) return `${subject_type} ${batch_name}`;
  return subject_type === 'Theory' ? subject_type : `${subject_type} | ${batchName}`;
}

/** The subjects of a semester, to choose one. */
export function SubjectSheet({ open, title, hint, subjects, onClose, onChoose }: Props) {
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
        {hint && <Text tone="quiet">{hint}</Text>}
        {subjects.map((subject) => (
          <Card key={subject.subjectid} onPress={() => onChoose(subject)}>
            <Text kind="heading">{subject.subject_name}</Text>
            <View style={{ flexDirection: 'row', gap: space.medium }}>
              <Text tone="quiet" style={{ flex: 1 }}>
                {typeAndBatch(subject)}
              </Text>
              <Text tone="quiet">{commonFunction.toCamelCase(subject.subject_choice)}</Text>
            </View>
          </Card>
        ))}
      </View>
    </SlidingSheet>
  );
}
