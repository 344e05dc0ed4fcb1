/*
 * Fetches one dashboard reply for the current account and shows it as a greeting, a card of four
 * counts and a list of coming demos. Counts and demos come out of the same load, so a pull on the
 * screen refreshes both together. The greeting stands outside `Loaded` and needs nothing from the
 * reply.
 */
import { useLoad } from '@/api';
import { Card, EmptyState, Figures, Loaded, Screen, Section, Text } from '@/components';
import { useAccount } from '@/storage';
import { getHome } from './requests';

/** How many tickets and demos there are, and what comes next. */
export default function HelpDeskHome() {
  const account = useAccount();
  // `getHome` has already turned the counts into numbers, with 0 for a missing one, so the card
  // needs no checks.
  const home = useLoad(getHome(account));
  return (
    <Screen refreshing={home.refreshing} onRefresh={home.refresh}>
      <Text kind="title">{`Hey ${account.firstName},`}</Text>
      <Text tone="quiet">Welcome to the Helpdesk</Text>
      <Loaded load={home} count={2}>
        {({ counts, upcoming }) => (
          <>
            <Card>
              <Figures figures={counts} />
            </Card>
            <Section title="Upcoming Demos">
              {upcoming.length > 0 ? (
                upcoming.map(({ uniqueid, demoDate, title, time }) => (
                  <Card key={uniqueid}>
                    <Text kind="heading">{title}</Text>
                    <Text>{[demoDate, time].filter(Boolean).join(', ')}</Text>
                  </Card>
                ))
              ) : (
                <EmptyState icon="video" text="Upcoming Demos are not available." />
              )}
            </Section>
          </>
        )}
      </Loaded>
    </Screen>
  );
}
