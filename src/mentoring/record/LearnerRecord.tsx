/*
 * Shows one learner's record to a mentor as a single scrolling page: the person on top, a tab bar
 * that sticks, and the content of the chosen tab. The tab's name is looked up among the record
 * parts; a match loads that part's report and draws its tables, while no match falls back to the
 * registration profile. For parts that can be narrowed, a year and semester picker hands its
 * choice up to the part, which builds its request anew with it.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useLoad } from '@/api';
import { textIn } from '@/basics';
import {
  Avatar,
  Choice,
  EmptyState,
  FilterRow,
  Icon,
  type IconName,
  Loaded,
  optionsFrom,
  Screen,
  Section,
  space,
  TabBar,
  Text,
  useInsets,
} from '@/components';
import { useParams } from '@/navigation';
import { useAccount } from '@/storage';
import type { Mentee } from '../mentees/records';
import { ProfileDetails } from './ProfileDetails';
import { type Batch, getBatches, getPart, type RecordPart, recordParts } from './parts';
import { RecordTable } from './RecordTable';
import { recordYears } from './years';

const profile = 'Profile Details';
/**
 * The order here is the order of the tabs: the profile first, then the parts as they are listed.
 */
const tabs = [profile, ...recordParts.map(({ name }) => name)].map((name) => ({ name, label: name }));

/** All that the institute knows about a learner, for the mentor. */
export default function LearnerRecord() {
  const { menteeDetails: mentee } = useParams<'MenteeDetails'>();
  const [tab, setTab] = useState(profile);
  // Undefined for the profile tab, as no part has that name; the page takes this as the sign to
  // draw the profile.
  const part = recordParts.find(({ name }) => name === tab);
  const { bottom } = useInsets();
  return (
    <Screen ownScroll>
      <ScrollView stickyHeaderIndices={[1]} keyboardShouldPersistTaps="handled">
        <Person mentee={mentee} />
        <TabBar tabs={tabs} value={tab} onChange={setTab} />
        <View style={[styles.content, { paddingBottom: space.page + bottom }]}>
          {part ? <Part key={tab} part={part} mentee={mentee} /> : <ProfileDetails mentee={mentee} />}
        </View>
      </ScrollView>
    </Screen>
  );
}

const Person = ({ mentee }: { mentee: Mentee }) => {
  const { mentee_name, profilePic, studentId, gender, menteeMobileNo, menteeEmailId } = mentee;
  return (
    <View style={styles.person}>
      <Avatar name={mentee_name} source={profilePic} size={72} />
      <Text tone="quiet">{studentId}</Text>
      <Text kind="title" role="heading" center>
        {textIn(mentee_name).trim()}
        {!!gender && <Text tone="quiet">{` .\u00a0${gender}`}</Text>}
      </Text>
      <Line icon="phone" text={textIn(menteeMobileNo)} />
      <Line icon="envelope" text={textIn(menteeEmailId)} />
    </View>
  );
};

/**
 * An empty text gives false, which React draws as nothing, so the icon goes as well.
 */
const Line = ({ icon, text }: { icon: IconName; text: string }) =>
  !!text && (
    <View style={styles.line}>
      <Icon name={icon} size={14} />
      <Text style={{ flexShrink: 1 }}>{text}</Text>
    </View>
  );

/**
 * It is mounted with the tab's name as its key, so each change of tab starts it afresh: a semester
 * picked under Attendance doesn't narrow Exam. Without the key React would keep the instance and
 * its state. An answer without tables shows the empty state, while a table without rows shows its
 * own text.
 */
function Part({ part, mentee }: { part: RecordPart; mentee: Mentee }) {
  const [batch, setBatch] = useState<Batch>();
  // Until a semester is picked, `batch` is undefined and the request goes out for the whole
  // record.
  const load = useLoad(getPart(useAccount(), part, mentee, batch));
  return (
    <Section title={part.title}>
      {part.byBatch && <BatchFilter mentee={mentee} batch={batch} onChange={setBatch} />}
      <Loaded load={load} count={1} height={240}>
        {(tables) =>
          tables.length > 0 ? (
            tables.map((table, at) => <RecordTable key={at} table={table} />)
          ) : (
            <EmptyState text="Data not added yet." />
          )
        }
      </Loaded>
    </Section>
  );
}

interface BatchFilterProps {
  mentee: Mentee;
  /**
   * Held by the parent, because its request depends on it; `onChange(undefined)` widens the report
   * again.
   */
  batch?: Batch;
  onChange: (batch?: Batch) => void;
}

/** A year, and then one of the learner's semesters in it. */
function BatchFilter({ mentee, batch, onChange }: BatchFilterProps) {
  // Stays in here, as a year alone doesn't narrow the report: only a semester together with its
  // year is handed up.
  const [yearId, setYearId] = useState<number>();
  const batches = useLoad(getBatches(mentee, yearId));
  return (
    <FilterRow>
      <Choice
        pill
        label="Year"
        placeholder="Select Year"
        options={recordYears}
        value={yearId}
        onChange={(year) => {
          // This doesn't change `yearId` within the running handler, so the comparison below still
          // sees the former year. Going from id 9 to id 10 clears the semester; choosing 9 again
          // keeps it.
          setYearId(year);
          // A semester belongs to its year.
          if (year !== yearId) onChange(undefined);
        }}
      />
      <Choice
        pill
        label="Batch"
        placeholder="Select Batches"
        disabled={yearId === undefined}
        {...optionsFrom(batches)}
        value={batch ? String(batch.groupId) : undefined}
        onChange={(groupId) => {
          // The picker tells only the option's value, so the stream that belongs to the semester
          // is looked up in the loaded list.
          const chosen = batches.value?.find(({ value }) => value === groupId);
          // A pick that isn't in the loaded list, or comes without a year, is ignored, so a Batch
          // has all three of its ids.
          if (chosen && yearId !== undefined) onChange({ groupId, streamId: chosen.streamId, yearId });
        }}
        onClear={() => onChange(undefined)}
      />
    </FilterRow>
  );
}

const styles = StyleSheet.create({
  person: { alignItems: 'center', gap: space.tiny, padding: space.page },
  line: { flexDirection: 'row', alignItems: 'center', gap: space.small },
  content: { padding: space.page, gap: space.page },
});
