import { formatDate } from '@/basics';
import { Attachments, Card, EmptyState, PageTitle, Row, Section, Status, Text } from '@/components';
import { committeesOf, filesOf, type Grievance, raiserName, statusOf } from './records';

interface Props {
  grievance: Grievance;
  /** For the redressal cell. */
  withRaiser?: boolean;
}

/** What a grievance is about, with its files. */
export function GrievanceFacts({ grievance, withRaiser }: Props) {
  const { Subject = '', Description, DateRegistered, Role, Branch, MobileNumber, Emailid } = grievance;
  const files = filesOf(grievance);
  const registered = formatDate(DateRegistered, withRaiser ? 'DD MMM, YYYY | hh:mmA' : 'YYYY-MM-DD');
  return (
    <>
      <PageTitle text={Subject} />
      <Card>
        <Status {...statusOf(grievance)} />
        {!withRaiser && <Text tone="quiet">{registered}</Text>}
        <Text>{Description}</Text>
      </Card>
      {withRaiser && (
        <Section title="Raised By">
          <Card>
            <Text kind="heading">{raiserName(grievance)}</Text>
            <Text tone="blue">{[Role, Branch].filter(Boolean).join(' | ')}</Text>
            <Row label="Mobile" value={MobileNumber} />
            <Row label="Email" value={Emailid} />
            <Row label="Registered" value={registered || 'Date not available'} />
          </Card>
        </Section>
      )}
      {files.length > 0 && (
        <Section title={`Attachments (${files.length})`}>
          <Attachments files={files} />
        </Section>
      )}
    </>
  );
}

/** Who deals with it. */
export function Committees({ grievance }: { grievance: Grievance }) {
  const titles = committeesOf(grievance).flatMap(({ title }) => title || []);
  return titles.length > 0 ? (
    titles.map((title) => (
      <Card key={title}>
        <Text kind="strong">{title}</Text>
      </Card>
    ))
  ) : (
    <EmptyState icon="users" text="No Commitee assigned yet" />
  );
}
