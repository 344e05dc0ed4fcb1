/*
 * Shows the average over a semester's subjects and a card for each subject. The subjects come with
 * the navigation parameters, while the figures come from the portal and are joined to them by
 * subject id. Nothing is averaged here, so the numbers can differ from those reckoned in the list
 * of courses. Until an answer is there, the list has no rows, header or footer.
 */
import { StyleSheet, View } from 'react-native';
import { useLoad } from '@/api';
import { Card, colors, Donut, List, Row, Screen, space, Text } from '@/components';
import { useParams } from '@/navigation';
import { useLearner } from '../learner';
import { getAverageAttendance } from '../requests';

/** The average over a semester's subjects and each subject's share, as the portal reckons them. */
export default function AverageAttendance() {
  const params = useParams<'AverageAttendance'>();
  const account = useLearner();
  const { value, ...load } = useLoad(getAverageAttendance(account, params));
  // Used for the ring alone, while the footer shows the portal's own value. "81.25" becomes 81 and
  // the slices 81 and 19; a missing or unreadable average becomes 0, which leaves the whole ring
  // in the line colour.
  const average = Number.parseInt(String(value?.average), 10) || 0;

  return (
    <Screen
      ownScroll
      footer={
        value && (
          <Row
            label="Average % of all Subjects"
            value={<Text kind="amount">{`${value.average ?? '-'} %`}</Text>}
          />
        )
      }
    >
      <List
        rows={value ? params.subjectList : []}
        keyOf={({ subjectid }) => String(subjectid)}
        renderRow={({ subjectid, subject_name = '', subject_type }) => {
          // The lookup uses the id as a text, since ids may be numbers or texts. A subject the
          // answer doesn't mention keeps its heading but gets no figures, and a single missing
          // figure is shown as "-".
          const attendance = value?.bySubject[String(subjectid)];
          return (
            <Card>
              <Text kind="heading">{`${subject_name} ${subject_type === 'Theory' ? '(T)' : '(P)'}`}</Text>
              {attendance && (
                <Row
                  label={`Present sessions ${attendance.presentSessionsCount ?? '-'} out of ${attendance.totalsessions ?? '-'}`}
                  value={`${attendance.percentage ?? '-'} %`}
                />
              )}
            </Card>
          );
        }}
        header={
          value && (
            <View style={{ gap: space.page }}>
              <Card style={styles.chart}>
                <Donut
                  slices={[
                    { value: average, color: colors.green },
                    { value: 100 - average, color: colors.line },
                  ]}
                />
                <Text style={{ flex: 1 }}>Average attendance of all subject</Text>
              </Card>
              <Text kind="heading" role="heading">
                Average attendance assigned subjects.
              </Text>
            </View>
          )
        }
        {...load}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  chart: { flexDirection: 'row', alignItems: 'center', gap: space.page },
});
