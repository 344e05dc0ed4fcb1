import { View } from 'react-native';
import { listWith, useLoad, usePagedList } from '@/api';
import { Amount, Button, Card, Figure, List, Row, Screen, space, Text } from '@/components';
import { useLinkedInstitutes } from '@/institute';
import { go } from '@/navigation';
import { useAccount, useStored } from '@/storage';
import { memberOf } from '../members';
import { LoanCard } from './LoanCard';
import { getAccountFigures, getIssuedHere } from './requests';

/** What one has borrowed of the own institute, below the sum that is still owed. */
export default function IssuedResources() {
  const account = useAccount();
  const roleType = useStored().facultyData?.facultyRoleType;
  const linked = useLinkedInstitutes();
  const role = account.kind === 'faculty' ? roleType || 'teaching' : 'student';
  // The library's own sum: a list holds only the pages that were read, and fines that are paid.
  const figures = useLoad(getAccountFigures(account, linked.value, role));
  const loans = usePagedList(getIssuedHere(account));
  const owed = figures.value?.owed;
  return (
    <Screen ownScroll>
      <List
        {...listWith(loans, linked, figures)}
        header={
          <View style={{ gap: space.page }}>
            <Card>
              <Row
                label="Total Due Amount"
                value={
                  owed === undefined ? (
                    <Figure failed={figures.failed} />
                  ) : (
                    <Amount value={owed} tone={owed > 0 ? 'red' : undefined} />
                  )
                }
              />
            </Card>
            <Button
              full
              kind="tint"
              arrow
              label="Library Rules"
              onPress={() => void go(memberOf(account.kind).rules)}
            />
            <Text kind="heading" role="heading">
              Currently Issued Books
            </Text>
          </View>
        }
        renderRow={(loan) => <LoanCard loan={loan} linked={linked.value} />}
        emptyText="No Resource Found !"
      />
    </Screen>
  );
}
