import { Card, chartColors, Ring, Section, ShareBar, Text } from '@/components';
import { Each } from './CardParts';
import { type CountedGroup, numberIn } from './records';

/** The genders under the portal's names for them: students and staff differ in the last one. */
export const gendersWith = (other: string) => [
  { key: 'Male', label: 'Male', color: chartColors.male },
  { key: 'Female', label: 'Female', color: chartColors.female },
  { key: other, label: 'Other', color: chartColors.other },
];

interface Props {
  who: 'Students' | 'Faculties';
  title: string;
  groups: { name: string; group: CountedGroup }[];
  genders: ReturnType<typeof gendersWith>;
  /** The line that stands for a whole group. */
  whole: (group: CountedGroup) => { text: string; value: unknown; of: unknown };
}

/** People in groups: the share of each gender in all of them, then group by group. */
export function People({ who, title, groups, genders, whole }: Props) {
  const present = (group: CountedGroup) => genders.filter(({ key }) => numberIn(group, key) > 0);
  const shown = groups.filter(({ group }) => present(group).length > 0);
  const slices = genders.map(({ key, ...gender }) => ({
    ...gender,
    value: shown.reduce((sum, { group }) => sum + numberIn(group, key), 0),
  }));
  const total = slices.reduce((sum, { value }) => sum + value, 0);
  return (
    <>
      {total > 0 && (
        <Section title={who}>
          <Card>
            <Ring slices={slices} total={String(total)} caption={who} />
          </Card>
        </Section>
      )}
      <Section title={title}>
        <Each rows={shown}>
          {({ name, group }) => (
            <Card>
              <Text kind="heading">{name}</Text>
              <ShareBar {...whole(group)} color={chartColors.total} />
              {present(group).map(({ key, label, color }) => {
                const number = numberIn(group, key);
                return (
                  <ShareBar
                    key={key}
                    text={`${number} ${label} ${who}.`}
                    value={number}
                    of={group.count}
                    color={color}
                  />
                );
              })}
            </Card>
          )}
        </Each>
      </Section>
    </>
  );
}
