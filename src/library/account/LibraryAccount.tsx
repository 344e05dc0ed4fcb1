import { useState } from 'react';
import { View } from 'react-native';
import { listWith, useLoad, usePagedList } from '@/api';
import {
  Amount,
  Button,
  Card,
  Dialog,
  Figure,
  Grid,
  Html,
  List,
  Loaded,
  Screen,
  space,
  Text,
} from '@/components';
import { useLinkedInstitutes } from '@/institute';
import { go } from '@/navigation';
import { useAccount, useStored } from '@/storage';
import { Entries } from '../Entries';
import { memberOf } from '../members';
import { Counts } from './Counts';
import { LoanCard } from './LoanCard';
import { getAccountFigures, getIssued, getRules } from './requests';

/** What one has borrowed of the linked libraries, and what it costs. */
export default function LibraryAccount() {
  const account = useAccount();
  const isStaff = account.kind === 'faculty';
  const roleType = useStored().facultyData?.facultyRoleType;
  const linked = useLinkedInstitutes();
  const figures = useLoad(
    getAccountFigures(account, linked.value, isStaff ? roleType || 'teaching' : 'student'),
  );
  const rules = useLoad(getRules(account));
  const loans = usePagedList(getIssued(account, linked.value));
  const [rulesOpen, setRulesOpen] = useState(false);
  const { issuedList } = memberOf(account.kind);
  const { value, failed } = figures;

  return (
    <Screen ownScroll>
      <List
        {...listWith(loans, linked, figures, rules)}
        loading={loans.loading || linked.loading}
        header={
          <View style={{ gap: space.page }}>
            <Card onPress={() => void go(issuedList)}>
              <Text tone="quiet">Balance Amount</Text>
              <Money value={value?.owed} failed={failed} tone={value?.owed ? 'red' : undefined} />
            </Card>
            <Grid>
              <Card style={{ flex: 1 }}>
                <Text tone="quiet">Total Applied Fine</Text>
                <Money value={value?.fine} failed={failed} />
              </Card>
              <Card style={{ flex: 1 }}>
                <Text tone="quiet">Paid Amount</Text>
                <Money value={value?.paid} failed={failed} />
              </Card>
            </Grid>
            <Button
              full
              kind="tint"
              icon="info-circle"
              label="Library Rules"
              onPress={() => setRulesOpen(true)}
            />
            {isStaff && (
              <Button
                full
                kind="tint"
                icon="th-large"
                label="Library Dashboard"
                onPress={() => void go('FacultyLibraryDashboard')}
              />
            )}
            <Counts figures={value} failed={failed} />
            <Entries title="Issued Books" count={loans.beside} />
          </View>
        }
        renderRow={(loan) => <LoanCard loan={loan} linked={linked.value} />}
        emptyText="There are no books currently issued to you."
      />
      <Dialog open={rulesOpen} title="Information" onClose={() => setRulesOpen(false)} closeOnPressMask>
        <Loaded load={rules}>
          {(html) =>
            html ? <Html html={html} /> : <Text tone="quiet">No library rules are available.</Text>
          }
        </Loaded>
      </Dialog>
    </Screen>
  );
}

/** Rupees; a dash while they couldn't be had, never a 0 that nobody has counted. */
function Money({ value, failed, tone }: { value?: number; failed: boolean; tone?: 'red' }) {
  return value === undefined ? <Figure failed={failed} /> : <Amount value={value} tone={tone} />;
}
