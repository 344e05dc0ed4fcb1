import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type Load, useLoad } from '@/api';
import { addUp, toRupees } from '@/basics';
import {
  Card,
  colors,
  EmptyState,
  Icon,
  Loaded,
  rupees,
  space,
  Text,
  type Tone,
  useScrollTo,
} from '@/components';
import { useRatingPrompt } from '@/rating';
import { useAccount } from '@/storage';
import { PaymentRequests } from '../bankRequests/PaymentRequests';
import { type FacilityFees, type FeesConfiguration, getFacilityFees } from '../requests';
import { isLate, standingOf } from './amountDue';
import { FeeEntry } from './FeeEntry';
import { Installments } from './Installments';
import type { WantedInstallment } from './lateInstallment';
import type { FeeSection } from './sections';

interface Props {
  section: FeeSection;
  configuration: FeesConfiguration;
  /** Shows the late installment, once for each time that it is wanted. */
  wanted?: WantedInstallment;
  open?: boolean;
  /** Given where several sections share a page: each has a heading that opens it. */
  onOpen?: () => void;
}

/** What closes above gets out of the way first. */
const collapseTime = 200;

/** The fees of one facility, to be seen and paid. What is typed stays while another section is open. */
export function FacilityFeeSection({ section, configuration, wanted, open = true, onOpen }: Props) {
  const account = useAccount();
  const load = useLoad(getFacilityFees(account, section.facility));
  const [visited, setVisited] = useState(open);
  if (open && !visited) setVisited(true);

  const place = useRef<View>(null);
  const scrollTo = useScrollTo();
  const showFromItsTop = () => void setTimeout(() => scrollTo(place.current), collapseTime);

  return (
    <View ref={place} style={{ gap: space.page }}>
      {onOpen && (
        <Heading
          section={section}
          fees={load.value}
          open={open}
          onPress={() => {
            onOpen();
            showFromItsTop();
          }}
        />
      )}
      {visited && (
        <View style={[{ gap: space.page }, !open && { display: 'none' }]}>
          <Loaded load={load}>
            {(fees) => (
              <Fees
                // An installment that is open belongs to its learner and year.
                key={`${account.learnerId} ${account.yearId}`}
                {...{ section, configuration, wanted, load, fees }}
                onTurn={showFromItsTop}
              />
            )}
          </Loaded>
        </View>
      )}
    </View>
  );
}

interface HeadingProps {
  section: FeeSection;
  fees?: FacilityFees;
  open: boolean;
  onPress: () => void;
}

/** How a facility's fees stand, in a word. */
function standing({ templates, installments }: FacilityFees): { word: string; tone: Tone } {
  const balance = addUp(templates.map(({ templateBalance }) => templateBalance));
  const toPay = `${rupees(toRupees(balance))} to pay`;
  if (balance > 0 && installments.some(isLate)) return { word: `${toPay}, overdue`, tone: 'red' };
  if (balance > 0) return { word: toPay, tone: 'amber' };
  if (templates.length === 0) return { word: 'No fees', tone: 'quiet' };
  if (!templates.every(({ known }) => known)) return { word: 'Amount not known', tone: 'quiet' };
  const fined = installments.some((one) => standingOf(one).state === 'fined');
  return fined ? { word: 'Fine to pay', tone: 'amber' } : { word: 'Paid', tone: 'green' };
}

function Heading({ section, fees, open, onPress }: HeadingProps) {
  const { word, tone } = fees ? standing(fees) : { word: ' ', tone: 'quiet' as const };
  return (
    <Card onPress={onPress} style={styles.heading}>
      <View style={{ flex: 1 }}>
        <Text kind="heading">{section.title}</Text>
        <Text tone={tone}>{word}</Text>
      </View>
      <Icon name={open ? 'chevron-up' : 'chevron-down'} size={16} color={colors.quiet} />
    </Card>
  );
}

interface FeesProps extends Pick<Props, 'section' | 'configuration' | 'wanted'> {
  load: Load<FacilityFees>;
  fees: FacilityFees;
  /** Something else shows now. */
  onTurn: () => void;
}

/** In a year with installments one of them is chosen first; some sections let the whole fees be paid instead. */
function Fees({ section, configuration, wanted, load, fees, onTurn }: FeesProps) {
  /** An installment by its place in the list: two semesters may number theirs alike. */
  const [chosen, setChosen] = useState<number | 'whole'>();
  const { templates, installments, requests } = fees;
  const late = installments.findIndex(isLate);
  const [shown, setShown] = useState<WantedInstallment>();
  if (wanted && wanted !== shown) {
    setShown(wanted);
    if (late >= 0) setChosen(late);
  }
  const { askForRating, ratingPrompt } = useRatingPrompt();
  const turn = useEffectEvent(onTurn);
  useEffect(() => {
    if (wanted) turn();
  }, [wanted]);
  const installment = installments.find((one, at) => at === chosen && standingOf(one).state === 'open');
  const hasInstallments = installments.length > 0;
  const choose = (next?: number | 'whole') => {
    setChosen(next);
    onTurn();
  };
  if (templates.length === 0)
    return <EmptyState icon="receipt" text="No fees are assigned for this academic year." />;
  return (
    <>
      {hasInstallments && !installment && chosen !== 'whole' ? (
        <Installments
          installments={installments}
          onPay={choose}
          onPayWhole={section.wholeFeesToo ? () => choose(late < 0 ? 'whole' : late) : undefined}
        />
      ) : (
        <FeeEntry
          key={String(chosen)}
          section={section}
          configuration={configuration}
          load={load}
          fees={fees}
          installment={installment}
          onBack={hasInstallments ? () => choose() : undefined}
          onPaid={() => section.payer === 'learner' && void askForRating()}
        />
      )}
      <PaymentRequests requests={requests} />
      {ratingPrompt}
    </>
  );
}

const styles = StyleSheet.create({
  heading: { flexDirection: 'row', alignItems: 'center' },
});
