import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLoad, usePagedList } from '@/api';
import { wordIn } from '@/basics';
import {
  Avatar,
  Button,
  Card,
  EmptyState,
  FilterRow,
  List,
  Screen,
  SearchField,
  Status,
  space,
  Text,
  type Tone,
} from '@/components';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { DaysBetween } from '../DaysBetween';
import { getMayRequest, getMentorRequests, type MentorRequest } from './requests';

/** Whom the learner has asked for as a mentor, and what became of it. */
export default function MentorRequests() {
  const account = useAccount();
  const [filter, setFilter] = useState({ name: '', from: '', to: '' });
  const requests = usePagedList(getMentorRequests(account, filter));
  const mayRequest = useLoad(getMayRequest(account));
  const change = (some: Partial<typeof filter>) => setFilter({ ...filter, ...some });
  return (
    <Screen
      ownScroll
      footer={
        mayRequest.value && (
          <Button full icon="plus" label="Request a Mentor" onPress={() => void go('requestMentor')} />
        )
      }
    >
      <List
        {...requests}
        header={
          <View style={{ gap: space.medium }}>
            <SearchField
              value={filter.name}
              placeholder="Search by name"
              onChange={(name) => change({ name })}
            />
            <FilterRow>
              <DaysBetween {...filter} onChange={change} />
            </FilterRow>
          </View>
        }
        renderRow={(request) => <RequestCard request={request} />}
        empty={<EmptyState icon="chalkboard-teacher" text="Mentors are not available." />}
      />
    </Screen>
  );
}

const toneOf: Record<string, Tone> = { approved: 'green', pending: 'amber', rejected: 'red' };

function RequestCard({ request }: { request: MentorRequest }) {
  const { requested_on, requestStatus = '', requested_to, department, transferredTo } = request;
  return (
    <Card>
      <View style={styles.line}>
        <Avatar name={requested_to} />
        <View style={{ flex: 1 }}>
          <Text kind="heading">{requested_to}</Text>
          {!!department && <Text tone="quiet">{department}</Text>}
        </View>
        {!!requestStatus && <Status word={requestStatus} tone={toneOf[wordIn(requestStatus)] ?? 'quiet'} />}
      </View>
      {!!requested_on && <Text tone="quiet">{`Requested On : ${requested_on}`}</Text>}
      {!!transferredTo && <Text>{`Transferred To - ${transferredTo}`}</Text>}
      {!!transferredTo && !!department && (
        <Text tone="quiet">
          {[request.transferStartDate, request.transferEndDate].filter(Boolean).join(' to ')}
        </Text>
      )}
      {wordIn(requestStatus) === 'approved' && (
        <Text tone="quiet">{`Approved On : ${request.updated_on ?? ''}`}</Text>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
});
