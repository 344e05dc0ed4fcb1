import { Card, Grid, Text } from '@/components';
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
    <Grid>
      <Choice label="Department" name={department} />
      <Choice label="Semester" name={semester} />
    </Grid>
  );
}

const Choice = ({ label, name }: { label: string; name?: string }) => (
  <Card style={{ flex: 1, gap: 0 }}>
    <Text tone="quiet">{label}</Text>
    <Text kind="heading">{name}</Text>
  </Card>
);
