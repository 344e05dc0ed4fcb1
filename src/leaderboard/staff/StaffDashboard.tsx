/*
 * Puts a staff member's own credits and a ranking of institutes on one scrolling page. Two loads
 * feed it: the module credits fill the figures, the top modules and the bar chart, and the
 * institutes fill the rows of the list. The daily chart loads its own data inside the header. Two
 * flags open the dialog about the ranking and the page of rules, which lie beside the list and not
 * in it.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { reload, useLoad } from '@/api';
import { personName } from '@/basics';
import {
  Avatar,
  BarChart,
  Button,
  Card,
  colors,
  Dialog,
  Figure,
  List,
  Loaded,
  Row,
  Screen,
  Section,
  space,
  Text,
} from '@/components';
import { photo, useAccount, useStored } from '@/storage';
import { type AllCredits, getModuleCredits } from '../requests';
import { DailyCredits } from './DailyCredits';
import { Distribution } from './Distribution';
import { getNationalRanking } from './requests';

/** A member's credits by module and day, and how the institutes of the country compare. */
export default function StaffDashboard() {
  // Used twice below, for the three figures and for `ByModule`, so both show the same reply.
  const credits = useLoad(getModuleCredits(useAccount()));
  const institutes = useLoad(getNationalRanking());
  const [explaining, setExplaining] = useState(false);
  const [rules, setRules] = useState(false);
  // `static` is a reserved word in modules and can't name a variable, hence the new names. Until
  // there is a reply the empty object leaves all three undefined.
  const { total, static: once, dynamic: each } = credits.value ?? {};
  // Each figure is passed as failed when the load has failed, but also as soon as a reply is
  // there. A total that the reply lacks is then marked as one that won't come, not as one still
  // awaited.
  const figures = [
    ['Total', total],
    ['Static', once],
    ['Dynamic', each],
  ] as const;

  // The list gets the load's fields first and its own `refresh` after them; the order matters,
  // since the later one wins and a pull must renew more than the institutes. The rest of the page
  // is the list's header, so that it scrolls along with the rows. In `ByModule` a section without
  // modules is left out, title and all, and points that aren't a number are drawn as 0.
  return (
    <Screen ownScroll>
      <List
        {...institutes}
        refresh={() => {
          // The daily credits are loaded inside `DailyCredits`, out of reach from here, so they
          // are renewed by the name of their request. None of the three is waited for, so a slow
          // one doesn't hold up the others.
          void reload('getLeaderboardMonthlyCreditPoint');
          void credits.refresh();
          void institutes.refresh();
        }}
        rows={institutes.value ?? []}
        keyOf={({ institute_name }) => institute_name ?? ''}
        header={
          <View style={{ gap: space.page }}>
            <Card>
              <Profile />
              <View style={styles.figures}>
                {figures.map(([label, value]) => (
                  <View key={label} style={styles.figure}>
                    <Figure value={value} failed={credits.failed || credits.value !== undefined} />
                    <Text tone="quiet">{label}</Text>
                  </View>
                ))}
              </View>
              <Button kind="tint" icon="trophy" label="What earns credits?" onPress={() => setRules(true)} />
            </Card>
            <Loaded load={credits} count={1} height={480}>
              {(known) => <ByModule {...known} />}
            </Loaded>
            <DailyCredits />
            <Section
              title="National Level Ranking"
              action={<Button kind="plain" label="How?" onPress={() => setExplaining(true)} />}
            />
          </View>
        }
        renderRow={({ institute_name = '', total_point }) => (
          <Card>
            <Row label={institute_name} value={total_point} />
          </Card>
        )}
        emptyText="No institute is ranked yet."
      />
      <Dialog
        open={explaining}
        title="How National Level Ranking is calculated ?"
        closeOnPressMask
        onClose={() => setExplaining(false)}
      >
        <Text>• Ranking is based on average credits of faculties for the respecive academic year.</Text>
        <Text>
          • For example If any institute is having 100 faculties and sum of credits of all faculties is 5000,
          then 5000 (Total credits of all faculties)/100 (Number of faculties) = 50 will be the score of
          Institute
        </Text>
      </Dialog>
      <Distribution open={rules} onClose={() => setRules(false)} />
    </Screen>
  );
}

/** The best modules, and all of them. */
const ByModule = ({ top, all }: AllCredits) => (
  <>
    {top.length > 0 && (
      <Section title="Top Modules">
        <Card>
          {top.map(({ unique_id, module_name, totalPoints }, at) => (
            <View key={`${unique_id} ${at}`} style={styles.line}>
              <Text kind="strong" tone="blue">
                {at + 1}
              </Text>
              <Text style={styles.words}>{module_name}</Text>
              <Text kind="strong">{totalPoints}</Text>
            </View>
          ))}
        </Card>
      </Section>
    )}
    {all.length > 0 && (
      <Section title="Credits by Module">
        <Card>
          <BarChart
            places={all.map(({ module_name = '' }) => module_name)}
            series={[
              {
                label: 'Points',
                color: colors.blue,
                values: all.map(({ totalPoints }) => Number(totalPoints) || 0),
              },
            ]}
          />
        </Card>
      </Section>
    )}
  </>
);

/**
 * Reads the stored profile instead of loading one, so it doesn't depend on the credits. Without
 * `facultyData` all four fields are undefined. The double negation turns an empty designation into
 * false, as React Native can't render a bare text outside of a Text.
 */
function Profile() {
  const stored = useStored();
  const { firstName, lastName, salutation, designation } = stored.facultyData ?? {};
  // Made without the salutation, for the avatar; the heading joins the salutation to it with a
  // second call.
  const name = personName(firstName, lastName);
  return (
    <View style={styles.line}>
      <Avatar size={56} name={name} source={photo(stored)} />
      <View style={styles.words}>
        <Text kind="heading">{personName(salutation, name)}</Text>
        {!!designation && <Text tone="quiet">{designation}</Text>}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
  words: { flex: 1, minWidth: 0 },
  figures: { flexDirection: 'row', gap: space.small },
  figure: { flex: 1 },
});
