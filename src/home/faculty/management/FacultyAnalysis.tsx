import { View } from 'react-native';
import { useLoad } from '@/api';
import { Loaded, Section, ShareBar, space, Text } from '@/components';
import { Each } from './CardParts';
import { gendersWith, People } from './People';
import { type FacultyFigures, numberIn } from './records';
import { getAnalysis, type Scope } from './requests';

const genders = gendersWith('Others');

export function FacultyAnalysis({ scope }: { scope: Scope }) {
  const faculty = useLoad(getAnalysis<FacultyFigures>('FacultyAnalysis', scope, ({ data }) => data ?? {}));
  return (
    <Loaded load={faculty}>
      {({ experienceData = {}, ageWiseData = {} }) => (
        <>
          <People
            who="Faculties"
            title="Experience"
            groups={Object.entries(experienceData).map(([name, group]) => ({ name, group }))}
            genders={genders}
            whole={(group) => ({
              text: `${group.count ?? 0} Total Faculties.`,
              value: numberIn(group, 'Male') + numberIn(group, 'Female'),
              of: group.count,
            })}
          />
          <Section title="Age">
            <AgeChart groups={ageWiseData} />
          </Section>
        </>
      )}
    </Loaded>
  );
}

/** Every bar shows its part of everyone, so that the age groups compare. */
function AgeChart({ groups }: { groups: NonNullable<FacultyFigures['ageWiseData']> }) {
  const shown = genders.slice(0, 2);
  const everyone = Object.values(groups)
    .flatMap((group) => shown.map(({ key }) => numberIn(group, key)))
    .reduce((sum, number) => sum + number, 0);
  return (
    <Each together rows={Object.entries(groups)}>
      {([name, group]) => (
        <View style={{ gap: space.small }}>
          <Text kind="strong">{`age group "${name}"`}</Text>
          {shown.map(({ key, label, color }) => {
            const number = numberIn(group, key);
            return (
              <ShareBar key={key} text={`${number} ${label}`} value={number} of={everyone} color={color} />
            );
          })}
        </View>
      )}
    </Each>
  );
}
