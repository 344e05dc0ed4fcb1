import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type Load, useLoad } from '@/api';
import { addUp, toPaise, toRupees } from '@/basics';
import { Card, colors, EmptyState, Icon, Loaded, rupees, space, Text, useScrollTo } from '@/components';
import { type Id, useAccount } from '@/storage';
import { PaymentRequests } from '../bankRequests/PaymentRequests';
import { type FacilityFees, type FeesConfiguration, getFacilityFees } from '../requests';
import { FeeEntry } from './FeeEntry';
import { Installments } from './Installments';
import type { FeeSection } from './sections';

interface Props {
  section: FeeSection;
  configuration: FeesConfiguration;
  open?: boolean;
  /** Given where several sections share a page: each has a heading that opens it. */
  onOpen?: () => void;
}

/** What closes above gets out of the way first. */
const collapseTime = 200;

/** The fees of one facility, to be seen and paid. What is typed stays while another section is open. */
export function FacilityFeeSection({ section, configuration, open = true, onOpen }: Props) {
  const load = useLoad(getFacilityFees(useAccount(), section.facility));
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
            {(fees) => <Fees {...{ section, configuration, load, fees }} onTurn={showFromItsTop} />}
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

function Heading({ section, fees, open, onPress }: HeadingProps) {
  const balance = fees && addUp(fees.templates.map(({ templateBalance }) => templateBalance));
  const word = balance ? `${rupees(toRupees(balance))} to pay` : fees?.templates.length ? 'Paid' : 'No fees';
  return (
    <Card onPress={onPress} style={styles.heading}>
      <View style={{ flex: 1 }}>
        <Text kind="heading">{section.title}</Text>
        <Text tone={balance ? 'amber' : fees?.templates.length ? 'green' : 'quiet'}>{fees ? word : ' '}</Text>
      </View>
      <Icon name={open ? 'chevron-up' : 'chevron-down'} size={16} color={colors.quiet} />
    </Card>
  );
}

interface FeesProps extends Pick<Props, 'section' | 'configuration'> {
  load: Load<FacilityFees>;
  fees: FacilityFees;
  /** Something else shows now. */
  onTurn: () => void;
}

/** In a year with installments one of them is chosen first; some sections let the whole fees be paid instead. */
function Fees({ section, configuration, load, fees, onTurn }: FeesProps) {
  const [chosen, setChosen] = useState<Id>();
  const { templates, installments, requests } = fees;
  const installment = installments.find((one) => one.installment_no === chosen && toPaise(one.balance) > 0);
  const hasInstallments = installments.length > 0;
  const choose = (next?: Id) => {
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
          onPayWhole={section.wholeFeesToo ? () => choose('whole') : undefined}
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
        />
      )}
      <PaymentRequests requests={requests} />
    </>
  );
}

const styles = StyleSheet.create({
  heading: { flexDirection: 'row', alignItems: 'center' },
});
