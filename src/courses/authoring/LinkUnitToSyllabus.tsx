import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useAction, useLoad } from '@/api';
import { confirm } from '@/basics';
import {
  Card,
  colors,
  Dialog,
  EmptyState,
  Icon,
  Loaded,
  PageTitle,
  ProgressDialog,
  ResultDialog,
  Screen,
  space,
  Text,
  touchSize,
} from '@/components';
import { getYears } from '@/institute';
import { useParams } from '@/navigation';
import { type Id, useAccount } from '@/storage';
import { courseWords } from '../requests';
import { startPlace } from '../syllabus/requests';
import { type ChosenTopics, SyllabusTopicFields } from '../syllabus/SyllabusFields';
import {
  earlierYear,
  getLinks,
  isLinked,
  type Linkable,
  type LinkedTopic,
  linksAction,
  linkTopics,
  unlinkTopics,
} from './linkedSyllabus';

interface Linking {
  /** A unit's or a sub-unit's. */
  unitId: string;
  topicIds: Id[];
}

const rowOf = ({ unitId, topicIds }: Linking) => `${unitId} ${topicIds.join()}`;

/** Ties the units of a course to the topics of the syllabus by which the course is found. */
export default function LinkUnitToSyllabus() {
  const account = useAccount();
  const { courseId, courseTitle } = useParams<'LinkUnitToSyllabusScreen'>();
  const units = useLoad(getLinks(account, courseId));
  const years = useLoad(getYears(account)).value ?? [];
  const nothing: ChosenTopics = { place: startPlace(account), syllabusIds: [] };
  const [chosen, setChosen] = useState(nothing);
  const [unit, setUnit] = useState<Linkable>();
  const [error, setError] = useState('');
  const [result, setResult] = useState<{ failed: boolean; text: string }>();

  const link = useAction({
    rowOf,
    ask: ({ unitId, topicIds }) => linkTopics(account, courseId, unitId, topicIds),
    arrived: async ({ unitId, topicIds }) =>
      (await isLinked(account, courseId, unitId, topicIds)) ? { linkedSyllabusCount: 1 } : undefined,
    overwrites: true,
    changes: [linksAction],
    words: courseWords,
    done({ linkedSyllabusCount, message }) {
      const linked = Number(linkedSyllabusCount) > 0;
      const text = linked
        ? message || 'The syllabus has been linked.'
        : 'Syllabus could not be linked to the unit';
      setResult({ failed: !linked, text });
      if (!linked) return;
      setUnit(undefined);
      setChosen(nothing);
    },
  });
  const unlink = useAction({
    rowOf,
    ask: ({ unitId, topicIds }) => unlinkTopics(account, courseId, unitId, topicIds),
    arrived: async ({ unitId, topicIds }) =>
      (await isLinked(account, courseId, unitId, topicIds)) === false
        ? { unlinkedSyllabusCount: 1 }
        : undefined,
    overwrites: true,
    changes: [linksAction],
    words: courseWords,
    done({ unlinkedSyllabusCount, message }) {
      const unlinked = Number(unlinkedSyllabusCount) > 0;
      const text = unlinked ? message || 'The syllabus has been unlinked.' : 'Could not link syllabus';
      setResult({ failed: !unlinked, text });
    },
  });

  const choose = (one: Linkable) => {
    setError('');
    setUnit(one);
  };
  const update = () => {
    if (chosen.syllabusIds.length === 0) setError('Please select a syllabus before updating');
    else if (unit) void link.run({ unitId: unit.id, topicIds: chosen.syllabusIds });
  };
  const askToUnlink = async (linked: Linking) => {
    const message = 'Are you sure you want to unlink this syllabus?';
    if (await confirm({ message, yes: 'Yes', no: 'No' })) void unlink.run(linked);
  };
  const describe = ({ acayr, streamName, groupName, subjectName, topic }: LinkedTopic) =>
    [
      years.find(({ value }) => value === acayr)?.label ?? earlierYear(acayr),
      streamName,
      groupName,
      subjectName,
      topic,
    ]
      .filter(Boolean)
      .join(' | ');

  return (
    <Screen refreshing={units.refreshing} onRefresh={units.refresh}>
      <PageTitle text={courseTitle} />
      <Loaded load={units}>
        {(found) =>
          found.length === 0 ? (
            <EmptyState text="Unit/Subunits have not been added for this course." />
          ) : (
            found.map((parts) => (
              <Card key={parts[0]?.id}>
                {parts.map((one, at) => (
                  <View key={one.id} style={at > 0 && styles.subUnit}>
                    <View style={styles.line}>
                      <Text kind={at > 0 ? 'text' : 'heading'} style={styles.words}>
                        {`${one.number} ${one.name}`}
                      </Text>
                      <Pressable
                        role="button"
                        aria-label={`Link ${one.name}`}
                        onPress={() => choose(one)}
                        style={styles.sign}
                      >
                        <Icon name="link" size={18} color={colors.blue} />
                      </Pressable>
                    </View>
                    {one.topics.map((topic) => (
                      <View key={topic.id} style={styles.line}>
                        <Text tone="quiet" style={styles.words}>
                          {describe(topic)}
                        </Text>
                        <Pressable
                          role="button"
                          aria-label={`Unlink ${topic.topic} from ${one.name}`}
                          disabled={unlink.running}
                          onPress={() => void askToUnlink({ unitId: one.id, topicIds: [topic.id] })}
                          style={styles.sign}
                        >
                          <Icon name="times" size={16} color={colors.red} />
                        </Pressable>
                      </View>
                    ))}
                  </View>
                ))}
              </Card>
            ))
          )
        }
      </Loaded>
      <Dialog
        open={unit !== undefined}
        onClose={link.running ? undefined : () => setUnit(undefined)}
        title="Link to Syllabus"
        message={unit?.name}
        action={{ label: 'Update', onPress: update, loading: link.running }}
      >
        <SyllabusTopicFields
          departments="own"
          subjects="taught"
          value={chosen}
          onChange={(next) => {
            setChosen(next);
            setError('');
          }}
        />
        {!!error && (
          <Text role="alert" tone="red">
            {error}
          </Text>
        )}
      </Dialog>
      <ProgressDialog open={link.running || unlink.running} text="Please wait..." />
      <ResultDialog
        open={result !== undefined}
        {...result}
        closeAfter={2000}
        onClose={() => setResult(undefined)}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  subUnit: { borderTopWidth: 1, borderColor: colors.line },
  line: { flexDirection: 'row', alignItems: 'center', gap: space.small },
  words: { flex: 1, minWidth: 0 },
  // Its room for the finger reaches to the card's edge.
  sign: {
    width: touchSize,
    height: touchSize,
    alignItems: 'center',
    justifyContent: 'center',
    marginRight: -space.medium,
  },
});
