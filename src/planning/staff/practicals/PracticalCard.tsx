import { View } from 'react-native';
import { Card, Checkbox, space, Text } from '@/components';
import type { Id } from '@/storage';
import { IconButton } from '../../shared/IconButton';
import type { Batch, Practical } from './requests';

interface Props {
  practical: Practical;
  /** Ids of batches. */
  marked: Id[];
  onMark: (batches: Id[]) => void;
  onRemove: () => void;
  onRemoveFaculty: (batch: Batch, faculty: { uid: Id; name: string }) => void;
}

/** A practical with its batches and who teaches them. */
export const PracticalCard = ({ practical, marked, onMark, onRemove, onRemoveFaculty }: Props) => (
  <Card>
    <View style={row}>
      <Text kind="heading" style={{ flex: 1 }}>
        {practical.SubjectTitle}
      </Text>
      <IconButton label={`Remove ${practical.SubjectTitle}`} icon="trash-alt" onPress={onRemove} />
    </View>
    {practical.batchdetails?.map((batch) => (
      <View key={batch.Ubid}>
        <Checkbox
          label={batch.BatchName}
          value={marked.includes(batch.Ubid)}
          onChange={(on) => onMark(on ? [...marked, batch.Ubid] : marked.filter((id) => id !== batch.Ubid))}
        />
        {batch.faculty?.map((faculty) => (
          <View key={faculty.uid} style={[row, { paddingLeft: space.large }]}>
            <Text style={{ flex: 1 }}>{faculty.name}</Text>
            <IconButton
              label={`Remove ${faculty.name} from ${batch.BatchName}`}
              icon="times"
              onPress={() => onRemoveFaculty(batch, faculty)}
            />
          </View>
        ))}
      </View>
    ))}
  </Card>
);

const row = { flexDirection: 'row', alignItems: 'center' } as const;
