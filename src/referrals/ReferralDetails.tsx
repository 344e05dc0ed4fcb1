import { useLoad } from '@/api';
import { formatDate } from '@/basics';
import { Button, Card, Loaded, PageTitle, Row, Screen, Section, Status, Text, Timeline } from '@/components';
import { go, useParams } from '@/navigation';
import { getHistory, stateOf, stepsOf } from './referrals';

/** How far a referral has come. */
export default function ReferralDetails() {
  const { referralDetails: referral } = useParams<'ReferralDetails'>();
  const history = useLoad(getHistory(referral));
  return (
    <Screen refreshing={history.refreshing} onRefresh={history.refresh}>
      <PageTitle text={referral.institute_name ?? ''} />
      <Card>
        <Status {...stateOf(referral)} />
        <Text tone="quiet">{referral.readableReferred_on}</Text>
      </Card>
      <Loaded load={history} count={1}>
        {(way) => (
          <>
            <Section title="Referral Status">
              <Card>
                <Timeline
                  entries={stepsOf(way).map(({ title, text, date, tone }) => ({
                    title,
                    note: [formatDate(date, 'DD/MM/YYYY'), text].filter(Boolean).join(' - '),
                    status:
                      tone === 'quiet'
                        ? undefined
                        : { word: tone === 'green' ? 'Done' : tone === 'red' ? 'Declined' : 'Next', tone },
                  }))}
                />
              </Card>
            </Section>
            {!!way.remark && (way.done >= 2 || way.isDeclined) && (
              <Section title="Remark">
                <Card>
                  <Text>{way.remark}</Text>
                </Card>
              </Section>
            )}
            {way.done <= 1 && !way.isDeclined && (
              <Button
                full
                kind="tint"
                icon="pen"
                label="Edit"
                onPress={() =>
                  void go('AddReferral', { uniqueId: referral.unique_id, referralDetails: referral })
                }
              />
            )}
          </>
        )}
      </Loaded>
      <Section title="Contact Person’s Details">
        <Card>
          <Row label="Full Name" value={referral.user_first_name} />
          <Row label="Contact Number" value={referral.user_contact} />
          <Row label="Email ID" value={referral.user_email} />
        </Card>
      </Section>
      <Section title="Buyer Organization Details">
        <Card>
          <Row label="Organization Name" value={referral.institute_name} />
          <Row label="Contact Number" value={referral.institute_contact} />
          <Row label="Email ID" value={referral.institute_email} />
        </Card>
      </Section>
    </Screen>
  );
}
