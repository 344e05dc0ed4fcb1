import { StyleSheet, View } from 'react-native';
import { Card, space, Text } from '@/components';
import { useStored } from '@/storage';
import { defaultSemester } from './defaultSemester';

export function SemesterStrip() {
  const { missing, department, semester } = defaultSemester(useStored());
  if (missing) {
    return (
      <Card>
        <Text tone="amber">{missing}</Text>
      </Card>
    );
  }
  return (
    <View style={styles.strip}>
      <Choice label="Department" name={department} />
      <Choice label="Semester" name={semester} />
    </View>
  );
}

const Choice = ({ label, name }: { label: string; name?: string }) => (
  <Card style={styles.choice}>
    <Text tone="quiet">{label}</Text>
    <Text kind="heading">{name}</Text>
  </Card>
);

const styles = StyleSheet.create({
  strip: { flexDirection: 'row', gap: space.medium },
  choice: { flex: 1, gap: 0 },
});
