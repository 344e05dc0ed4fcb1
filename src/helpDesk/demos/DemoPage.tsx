/*
 * Loads one demo by the id in the route and shows when it is, how to join, its modules and
 * attendees, and the text and files of `mom`. A reply without a demo arrives as null and gets an
 * empty state of its own. Fields other than the id may be missing, hence the fallback texts.
 */
import { useLoad } from '@/api';
import { dateText, filesIn, timeText } from '@/basics';
import {
  Attachments,
  Button,
  Card,
  EmptyState,
  Html,
  Loaded,
  openLink,
  PageTitle,
  Row,
  Screen,
  Section,
  Text,
} from '@/components';
import { useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { getDemo } from '../requests';

/**
 * `Object.values` reads a plain list as well as an object with keys, so "Library" and "Fees"
 * become "Library | Fees" from either. Nothing at all gives an empty string, which lets the
 * callers put their own text after `||`.
 */
const listed = (names: readonly string[] | undefined) => Object.values(names ?? {}).join(' | ');

/** One demonstration, and what was said there. */
export default function DemoPage() {
  const { demoId } = useParams<'ViewDemoScreen'>();
  const demo = useLoad(getDemo(useAccount(), demoId));
  return (
    <Screen refreshing={demo.refreshing} onRefresh={demo.refresh}>
      <Loaded load={demo} count={2}>
        {(found) => {
          // Has to come before any field is read, since the code below takes `found` to be a demo.
          if (!found) return <EmptyState icon="video" text="This demo is no longer there." />;
          const { meeting_link: link, mom = '' } = found;
          // Worked out once because the last section asks twice: its "not available" text appears
          // only when there is neither a `mom` text nor a file.
          const files = filesIn(found.attachmentPath, found.mom_attachment_name_array);
          return (
            <>
              <PageTitle text={found.meeting_name ?? ''} />
              <Card>
                <Row label="Date" value={dateText(found.demo_date) ?? found.demo_date} />
                <Row
                  label="Time"
                  value={[timeText(found.start_time), timeText(found.end_time)].filter(Boolean).join('-')}
                />
                <Row label="Meeting Password" value={found.meeting_password} />
                {!!link && (
                  <Button full kind="tint" icon="video" label="Join" onPress={() => void openLink(link)} />
                )}
              </Card>
              <Section title="Modules">
                <Text>{listed(found.moduleNameArray) || '-'}</Text>
              </Section>
              <Section title="Attendees">
                <Text>{listed(found.ovAttendeesNameArray) || 'Attendees not available.'}</Text>
              </Section>
              <Section title="Mom">
                {mom ? <Html html={mom} /> : files.length === 0 && <Text>Mom data is not available.</Text>}
                {files.length > 0 && <Attachments files={files} />}
              </Section>
            </>
          );
        }}
      </Loaded>
    </Screen>
  );
}
