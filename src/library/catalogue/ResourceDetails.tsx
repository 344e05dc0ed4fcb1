/*
 * Shows the catalogue page of one title: cover, title, author, stream and a card of labelled
 * facts. The route's params give the institute's address and the title's id, which getResource
 * turns into a load. Loaded hands over the answer: a record is drawn, while null, meaning the id
 * was not found in it, gives an empty state. The facts come from a table that pairs each field
 * with a test of its text, so a row is left out when its test fails.
 */
import { StyleSheet, View } from 'react-native';
import { useLoad } from '@/api';
import { filesIn, textIn } from '@/basics';
import {
  Card,
  colors,
  corners,
  EmptyState,
  Icon,
  Loaded,
  Picture,
  Row,
  Screen,
  Section,
  space,
  Text,
} from '@/components';
import { useParams } from '@/navigation';
import { useAccount } from '@/storage';
import { type ResourceDetails as Details, getResource } from './requests';

/**
 * The trim test is needed because Number('') is 0 and would pass as a count. So "0" and "3" are
 * shown, while a blank, "-1" or "2nd" (NaN) is not.
 */
const isCount = (value: string) => value.trim() !== '' && Number(value) >= 0;
/**
 * Unlike isCount this hides "0", so a year of 0 leaves no row, yet it lets through text that is no
 * number.
 */
const isThere = (value: string) => value !== '' && value !== '0';
const always = () => true;

/**
 * Rows appear in this order. The two accession rows stay even when empty. The field also serves as
 * the React key, so it may stand here only once.
 */
const rows: { label: string; field: keyof Details; shown: (value: string) => boolean }[] = [
  { label: 'Accession Series', field: 'seriesText', shown: always },
  { label: 'Accession Number', field: 'accessionNumber', shown: always },
  { label: 'Resource Language', field: 'resourceLanguage', shown: isThere },
  { label: 'Number of Pages', field: 'numberOfPages', shown: isThere },
  { label: 'Resource Volume', field: 'resourceVolume', shown: isCount },
  { label: 'Resource Edition', field: 'edition', shown: isCount },
  { label: 'Resource Type', field: 'resourceType', shown: isThere },
  { label: 'Year of Publication', field: 'yearOfPublication', shown: isThere },
  { label: 'ISBN Number', field: 'ISBN', shown: isThere },
  { label: 'Location', field: 'locationName', shown: isThere },
];

/** One title of an institute's catalogue. */
export default function ResourceDetails() {
  const { resourceData, instituteURL } = useParams<
    'StudentResourceViewScreen' | 'FacultyResourceViewScreen'
  >();
  const load = useLoad(getResource(useAccount(), instituteURL, resourceData.uniqueId));
  return (
    <Screen refreshing={load.refreshing} onRefresh={load.refresh}>
      <Loaded load={load}>
        {(details) =>
          details ? (
            <Book details={details} />
          ) : (
            <EmptyState icon="book" text="This resource is no longer in the catalogue." />
          )
        }
      </Loaded>
    </Screen>
  );
}

function Book({ details }: { details: Details }) {
  // With no files first is undefined, hence the ?. below, and the book icon is there as the
  // fallback.
  const [first] = filesIn(details.attachmentPath, details.Attachment);
  return (
    <>
      <View style={styles.head}>
        <View style={styles.cover}>
          <Picture
            source={first?.uri}
            width={100}
            height={140}
            resizeMode="contain"
            fallback={<Icon name="book" size={40} color={colors.blue} />}
          />
        </View>
        <Text kind="title" center role="heading" style={styles.title}>
          {details.Title}
        </Text>
        {!!details.Author && <Text center>{details.Author}</Text>}
        {!!details.streamName && (
          <Text tone="quiet" center>
            {details.streamName}
          </Text>
        )}
      </View>
      <Section title="Book Details">
        <Card>
          {rows
            .filter(({ field, shown }) => shown(textIn(details[field])))
            .map(({ label, field }) => (
              <Row key={field} label={label} value={textIn(details[field])} />
            ))}
        </Card>
      </Section>
    </>
  );
}

const styles = StyleSheet.create({
  head: { alignItems: 'center', gap: space.small },
  // A very long word breaks where the page ends.
  title: { maxWidth: '100%' },
  cover: { borderRadius: corners.status, overflow: 'hidden' },
});
