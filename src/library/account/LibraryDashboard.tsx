import { StyleSheet, View } from 'react-native';
import { listWith, useLoad, usePagedList } from '@/api';
import { Card, EmptyState, List, Screen, Section, Strip, space, Text } from '@/components';
import { useLinkedInstitutes } from '@/institute';
import { useAccount } from '@/storage';
import { Author } from '../Author';
import { Cover } from '../Cover';
import { iconOf, openEResource } from '../eResources/EResourceCard';
import { getRecentEResources } from '../eResources/requests';
import { Counts } from './Counts';
import { isReturned, LoanCard } from './LoanCard';
import { getAccountFigures, getIssued } from './requests';

/** Where learners enter: what they have borrowed, and what is new to read. */
export default function LibraryDashboard() {
  const account = useAccount();
  const linked = useLinkedInstitutes();
  const figures = useLoad(getAccountFigures(account, linked.value, 'student'));
  const recent = useLoad(getRecentEResources(account, linked.value));
  const loans = usePagedList({ ...getIssued(account, linked.value), shown: (loan) => !isReturned(loan) });
  return (
    <Screen ownScroll>
      <List
        {...listWith(loans, linked, figures, recent)}
        loading={loans.loading || linked.loading}
        header={
          <View style={{ gap: space.page }}>
            <Counts figures={figures.value} failed={figures.failed} />
            {!!recent.value?.length && (
              <Section title="Recent E-Resources">
                <Strip
                  items={recent.value}
                  width={230}
                  render={(resource) => (
                    <Card onPress={() => openEResource(resource)} style={styles.card}>
                      <Cover source={resource.resourceThumbnail} icon={iconOf(resource)} />
                      <View style={styles.words}>
                        <Text kind="strong">{resource.resourceTitle}</Text>
                        <Author kind="note" name={resource.resourceAuthor} />
                      </View>
                    </Card>
                  )}
                />
              </Section>
            )}
            <Text kind="heading" role="heading">
              Current Issued Books
            </Text>
          </View>
        }
        renderRow={(loan) => <LoanCard short loan={loan} linked={linked.value} />}
        empty={
          <EmptyState
            icon="book"
            title="No Issued Books"
            text="There are no books currently issued to you."
          />
        }
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  card: { width: 230, flexDirection: 'row', gap: space.medium },
  words: { flex: 1, gap: space.tiny },
});
