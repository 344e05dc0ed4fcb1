import { View } from 'react-native';
import { useLoad } from '@/api';
import { chartColors, Loaded, Section, ShareBar, Text } from '@/components';
import { Each } from './CardParts';
import { gendersWith, People } from './People';
import { capitalized, countsIn, type StudentFigures } from './records';
import { getAnalysis, type Scope } from './requests';

const genders = gendersWith('0');

export function StudentAnalysis({ scope }: { scope: Scope }) {
  const students = useLoad(getAnalysis<StudentFigures>('StudentAnalysis', scope, ({ data }) => data ?? {}));
  return <Loaded load={students}>{(figures) => <Students figures={figures} />}</Loaded>;
}

function Students({ figures }: { figures: StudentFigures }) {
  const { categoryWiseData = {}, totalCategoryCount, totalDistrictCount } = figures;
  const total = Number(totalDistrictCount) || 1;
  return (
    <>
      <People
        who="Students"
        title="Categories"
        groups={Object.entries(categoryWiseData).map(([name, group]) => ({ name: capitalized(name), group }))}
        genders={genders}
        whole={({ count }) => ({ text: `${count} Total Students`, value: count, of: totalCategoryCount })}
      />
      <Section title="Districts">
        <Each together rows={Object.entries(countsIn(figures))}>
          {([name, count]) => (
            <View>
              <Text kind="strong">{capitalized(name)}</Text>
              <ShareBar
                text={`${count} / ${total} Students`}
                value={count}
                of={total}
                color={chartColors.male}
              />
            </View>
          )}
        </Each>
      </Section>
    </>
  );
}
