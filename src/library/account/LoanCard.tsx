import { StyleSheet, View } from 'react-native';
import { commonFunction, formatDate, textIn } from '@/basics';
import { Card, Icon, type IconName, Status, space, Text, type Tone } from '@/components';
import { instituteWith, type LinkedInstitutes } from '@/institute';
import { go } from '@/navigation';
import { useAccount } from '@/storage';
import { Author } from '../Author';
import { Cover, coverIn } from '../Cover';
import { memberOf } from '../members';
import { copyOf, type IssuedResource, type LoanHere } from './requests';

export const isReturned = ({ status }: IssuedResource) => textIn(status).toLowerCase() === 'returned';

const toneOf = (loan: LoanHere): Tone =>
  loan.renewal ? 'blue' : isReturned(loan) ? 'quiet' : loan.status === 'issued' ? 'green' : 'blue';

const dayText = (day?: string) => formatDate(day, 'DD MMM YYYY');

/** What the loan costs, in the library's own words. */
function fineOf({
  fine_amount,
  collected_fine,
}: IssuedResource): { text: string; owed: boolean } | undefined {
  if (textIn(fine_amount) === '') return undefined;
  const fine = Number(fine_amount);
  const collected = Number(collected_fine) || 0;
  if (fine === 0) return { text: 'Fines are not applicable for this book.', owed: false };
  return { text: `Applicable Fine ${fine_amount}. Collected Fine ${collected}`, owed: fine > collected };
}

function Line({ icon, day, what }: { icon: IconName; day: string; what: string }) {
  return (
    <View style={styles.line}>
      <Icon name={icon} size={13} />
      <Text>{day || '-'}</Text>
      <Text kind="note" tone="quiet">
        {what}
      </Text>
    </View>
  );
}

interface Props {
  loan: LoanHere;
  linked?: LinkedInstitutes;
  /** Only what it is, as on the dashboard. */
  short?: boolean;
}

/** A lent copy. It opens the title in the catalogue of the institute that owns it. */
export function LoanCard({ loan, linked, short }: Props) {
  const { resource } = memberOf(useAccount().kind);
  const isPeriodical = loan.resourcePeriodicalType === 'periodical';
  const address = linked && instituteWith(linked, loan.resourceIID)?.institute_url;
  const fine = fineOf(loan);
  const uniqueId = copyOf(loan);
  const open =
    !isPeriodical && address && uniqueId !== undefined
      ? () => void go(resource, { resourceData: { ...loan, uniqueId }, instituteURL: address })
      : undefined;
  return (
    <Card onPress={open}>
      <View style={styles.body}>
        <Cover
          source={coverIn(loan.attachmentPath, loan.resource_attachmentData ?? loan.Attachment)}
          icon={isPeriodical ? 'newspaper' : 'book'}
        />
        <View style={styles.words}>
          {!short && !!textIn(loan.status) && (
            <Status
              word={loan.renewal ?? commonFunction.toCamelCase(textIn(loan.status))}
              tone={toneOf(loan)}
            />
          )}
          <Text kind="heading">{loan.title}</Text>
          <Author name={loan.author} />
          {!!loan.policy && <Status word={loan.policy} />}
          {short && !!loan.accession_series && <Text tone="quiet">{loan.accession_series}</Text>}
          {!short && !!loan.resourseInstituteName && <Text tone="quiet">{loan.resourseInstituteName}</Text>}
          {!short && <Line icon="calendar-alt" day={dayText(loan.issued_date)} what="Issued" />}
          <Line icon="calendar-check" day={textIn(loan.dueDate)} what="Due Date" />
          {!short && isReturned(loan) && <Line icon="undo" day={dayText(loan.return_date)} what="Retuned" />}
        </View>
      </View>
      {!short && fine && <Text tone={fine.owed ? 'red' : 'quiet'}>{fine.text}</Text>}
    </Card>
  );
}

const styles = StyleSheet.create({
  body: { flexDirection: 'row', flexWrap: 'wrap', gap: space.medium },
  // With large letters they go below the cover.
  words: { flex: 1, minWidth: 120, gap: space.tiny },
  line: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', gap: space.small },
});
