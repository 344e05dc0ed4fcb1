import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { usePagedList } from '@/api';
import { isOneOf } from '@/basics';
import { Button, Card, EmptyState, List, Screen, SearchField, Status, space, Text } from '@/components';
import { go, useParams } from '@/navigation';
import { useAccount } from '@/storage';
import type { Organization } from '../records';
import { getOrganizations } from '../requests';

/** Who offers an opening: one of the list, or one to be added to it. */
export default function OrganizationList() {
  const { route, openingDetails } = useParams<'OrganizationList'>();
  const [search, setSearch] = useState('');
  const organizations = usePagedList(getOrganizations(useAccount(), search));
  const choose = (selectedOrg: Organization) =>
    route === 'EditOpening' && openingDetails
      ? go('EditOpening', { openingDetails, selectedOrg })
      : go('AddOpening', { selectedOrg });
  return (
    <Screen
      ownScroll
      footer={
        <Button
          full
          kind="tint"
          icon="plus"
          label="Add Organization"
          onPress={() => void go('AddOrganization')}
        />
      }
    >
      <List
        {...organizations}
        header={<SearchField placeholder="Search Organization" value={search} onChange={setSearch} />}
        renderRow={(organization) => {
          const { name, city, status = '' } = organization;
          return (
            <Card onPress={() => void choose(organization)}>
              <View style={styles.line}>
                <View style={{ flex: 1 }}>
                  <Text kind="heading">{name}</Text>
                  <Text tone="quiet">{city}</Text>
                </View>
                <Status word={status} tone={isOneOf(status, 'Approved') ? 'green' : 'quiet'} />
              </View>
            </Card>
          );
        }}
        empty={<EmptyState icon="building" text="No organisations found. You can add one below." />}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({ line: { flexDirection: 'row', alignItems: 'center', gap: space.medium } });
