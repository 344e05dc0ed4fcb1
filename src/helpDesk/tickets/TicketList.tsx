import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { usePagedList } from '@/api';
import { capitalised, dateText } from '@/basics';
import {
  Button,
  Card,
  Choices,
  EmptyState,
  FilterRow,
  List,
  Screen,
  Status,
  space,
  Text,
} from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { ModuleFilter } from '../ModuleFilter';
import { getTickets, places, toneOf } from '../requests';

/** What one has asked, and how far the answer is. */
export default function TicketList() {
  const [modules, setModules] = useState<string[]>([]);
  const [occurredIn, setOccurredIn] = useState<string[]>([]);
  const tickets = usePagedList(getTickets(useAccount(), modules, occurredIn));
  return (
    <Screen
      ownScroll
      footer={<Button full icon="plus" label="Add Ticket" onPress={() => void go('AddNewTicketScreen')} />}
    >
      <List
        {...tickets}
        header={
          <FilterRow>
            <ModuleFilter value={modules} onChange={setModules} />
            <Choices
              pill
              label="Ticket Occurred In"
              placeholder="All"
              options={places.map((value) => ({ value, label: value }))}
              value={occurredIn}
              onChange={setOccurredIn}
            />
          </FilterRow>
        }
        renderRow={({ uniqueid, moduleName, userQuery, timestamp, status, query_occurred_in }) => (
          <Card onPress={() => void go('FacultyHelpDeskQueryDetailsScreen', { queryId: uniqueid })}>
            <View style={styles.line}>
              <Text tone="quiet" style={{ flex: 1 }}>
                {[uniqueid, query_occurred_in].filter(Boolean).join(' · ')}
              </Text>
              <Status word={capitalised(status)} tone={toneOf(status)} />
            </View>
            <Text kind="heading">{userQuery}</Text>
            <Text>{[moduleName, dateText(timestamp)].filter(Boolean).join(', ')}</Text>
          </Card>
        )}
        empty={
          <EmptyState
            icon="ticket-alt"
            text="No query posted yet, post your first query by pressing on the '+' icon."
          />
        }
      />
    </Screen>
  );
}

const styles = StyleSheet.create({ line: { flexDirection: 'row', alignItems: 'center', gap: space.small } });
