import { useState } from 'react';
import { commonWords, makeApiCall, recordsWithId, toList, usePagedList } from '@/api';
import { personName, writeDay } from '@/basics';
import { Card, Choice, EmptyState, FilterPeriod, FilterRow, List, Screen, Text } from '@/components';
import { type Account, type Id, useAccount } from '@/storage';

interface Punch {
  id: string;
  studentErp?: Id;
  Date?: string;
  logTime?: string;
  studentFirstName?: string;
  studentLastName?: string;
}

interface Scope {
  from: string;
  to: string;
  place: 'hostel' | 'mess';
}

const getPunches = ({ instituteId, learnerId }: Account, { from, to, place }: Scope) =>
  toList<Punch>(
    makeApiCall.parent,
    'api-app/hostelManagement/hostelBiometricAttendance.php',
    'hostel_getBiometricLogsForTheDay',
    (page) => ({
      iid: instituteId,
      startDate: from,
      endDate: to,
      role: 'parent',
      pageIndex: page + 1,
      limit: 10,
      filter: place,
      moduleName: 'hostel',
      InputUserId: learnerId,
      InputUserRole: 'student',
      user_role: 'student',
      user_id: learnerId,
    }),
    {
      rows: (reply) => recordsWithId(reply, 'id'),
      // Out and in again can fall into one minute.
      keyOf: ({ id }) => id,
      shown: ({ studentFirstName }) => !!studentFirstName,
      total: ({ totalRecords }) => Number(totalRecords),
      pageSize: 10,
      when: !!learnerId,
      words: commonWords,
    },
  );

/** When the child passed the readers of the hostel or the mess. */
export default function BiometricLogs() {
  const account = useAccount();
  const today = writeDay(new Date());
  const [scope, setScope] = useState<Scope>({ from: today, to: today, place: 'hostel' });
  /** With a day missing the logs stay, until there are both again. */
  const [shown, setShown] = useState(scope);
  const { from, to, place } = scope;
  const choose = (some: Partial<Scope>) => {
    const next = { ...scope, ...some };
    setScope(next);
    if (next.from && next.to) setShown(next);
  };
  const punches = usePagedList(getPunches(account, shown));
  return (
    <Screen ownScroll>
      <List
        {...punches}
        header={
          <FilterRow>
            <Choice
              pill
              label="Type"
              options={[
                { value: 'hostel', label: 'Hostel' },
                { value: 'mess', label: 'Mess' },
              ]}
              value={place}
              onChange={(picked) => choose({ place: picked as Scope['place'] })}
            />
            <FilterPeriod
              from={from}
              to={to}
              onFrom={(day) => choose({ from: day })}
              onTo={(day) => choose({ to: day })}
            />
          </FilterRow>
        }
        renderRow={({ studentErp, Date: day, logTime, studentFirstName, studentLastName }) => (
          <Card>
            <Text kind="note" tone="quiet">
              {studentErp}
            </Text>
            <Text kind="strong">{[day, logTime].filter(Boolean).join(' | ')}</Text>
            <Text>{personName(studentFirstName, studentLastName)}</Text>
          </Card>
        )}
        empty={
          <EmptyState
            icon="fingerprint"
            title="No Biometric Logs Found"
            text={
              from && to
                ? 'No logs were found for the selected date range. Please try a different date range.'
                : 'Please select a date range to view the biometric logs.'
            }
          />
        }
      />
    </Screen>
  );
}
