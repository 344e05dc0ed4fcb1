/*
 * Lists the certificates on offer, searched by title, and leads to the form of the one that is
 * pressed. The title is part of the request to the portal, so the search isn't limited to the
 * pages already loaded. A press passes two gates: the card must be of a kind that opens, and the
 * learner's group and stream must be set.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { usePagedList } from '@/api';
import { isOneOf, shortened, show, toast } from '@/basics';
import { Card, colors, EmptyState, Icon, List, rupees, Screen, SearchField, space, Text } from '@/components';
import { go } from '@/navigation';
import { filled, useAccount, useStored } from '@/storage';
import { type CertificateCatalogueRow, isFree, titleOf } from '../records';
import { getCatalogue } from './requests';

/** What the learner can ask the office for. */
export default function RequestNewCertificate() {
  const account = useAccount();
  const { studentData } = useStored();
  const [title, setTitle] = useState('');
  const list = usePagedList(getCatalogue(account, title));

  const navigateToRequestCertificate = (certificate: CertificateCatalogueRow) => {
    // The form sends both ids with the request, so they are checked before anything is filled in.
    // The return keeps the toast below for learners who lack one of them.
    if (filled(studentData?.groupId) && filled(studentData?.streamId))
      return void go('customCertificateRequest', { certificate });
    show(toast('Please select the default academic year and group/semester in settings.', 'long'));
  };

  return (
    <Screen ownScroll>
      <List
        {...list}
        header={<SearchField placeholder="Search by certificate name" value={title} onChange={setTitle} />}
        renderRow={(row) => <CatalogueCard row={row} onPress={() => navigateToRequestCertificate(row)} />}
        empty={<EmptyState icon="certificate" text="Certificates not available." />}
      />
    </Screen>
  );
}

function CatalogueCard({ row, onPress }: { row: CertificateCatalogueRow; onPress: () => void }) {
  // With any other issueType the card is still listed, but has no arrow and doesn't react to a
  // press.
  const opens = isOneOf(row.issueType, 'single', 'multiple');
  return (
    <Card onPress={opens ? onPress : undefined} style={styles.card}>
      <View style={styles.words}>
        <Text kind="heading">{shortened(titleOf(row), 40)}</Text>
        <Text tone="quiet">{isFree(row) ? 'Type : Free' : `Type : Paid, ${rupees(row.amount)}`}</Text>
      </View>
      {opens && <Icon name="chevron-right" size={14} color={colors.quiet} />}
    </Card>
  );
}

/**
 * The words take all the width that the arrow leaves, which keeps the arrow at the right edge.
 */
const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
  words: { flex: 1, gap: space.tiny },
});
