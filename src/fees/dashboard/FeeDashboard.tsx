import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLoad } from '@/api';
import { type Paise, toRupees } from '@/basics';
import {
  Button,
  Card,
  colors,
  EmptyState,
  Grid,
  Icon,
  type IconName,
  Loaded,
  Ring,
  Row,
  rupees,
  Section,
  Status,
  space,
  Text,
} from '@/components';
import { go, goToTab } from '@/navigation';
import { useAccount } from '@/storage';
import { FeePage } from '../area/FeePage';
import { FeesGate } from '../area/FeesGate';
import { feeTabsOf } from '../area/feeTabs';
import { money, moneyOf } from '../money';
import { type FeesConfiguration, getFeeStructures, getFeeSummary } from '../requests';
import { type FeeInstallment, isLate, standingOf } from '../sections/amountDue';
import { InstallmentStatus } from '../sections/InstallmentStatus';
import { fineAtOffice, firstWithFine, overdueSince } from '../sections/lateInstallment';
import { HeadPayment } from './HeadPayment';
import { type ChosenHead, headOf, StructureSummary } from './StructureSummary';
import { useLateFirst } from './useLateFirst';

export default function FeeDashboard() {
  return <FeesGate>{(configuration) => <Dashboard configuration={configuration} />}</FeesGate>;
}

/** The year's fees at a glance. Single heads can be paid right here; a parent also pays a whole structure. */
function Dashboard({ configuration }: { configuration: FeesConfiguration }) {
  const account = useAccount();
  const isParent = account.kind === 'parent';
  const fees = useLoad(getFeeStructures(account));
  const [chosen, setChosen] = useState<ChosenHead>();
  const { anyLate, lateFirst, asking } = useLateFirst(fees.value?.installments);

  return (
    <FeePage>
      <Summary
        withExcess={configuration.excessShown && !isParent}
        disabled={fees.loading || asking}
        late={anyLate}
        onPay={() => lateFirst() || void goToTab(feeTabsOf(account).pay)}
      />
      <Grid>
        <Link
          icon="hand-holding-usd"
          label="Optional Fees"
          onPress={() => void go(isParent ? 'OptionalFeesForParent' : 'OptionalFees')}
        />
        {!isParent && (
          <Link icon="file-invoice" label="Fees Statement" onPress={() => void go('FeesStatement')} />
        )}
      </Grid>
      <Loaded load={fees}>
        {({ structures, installments }) => (
          <>
            <Section title="Fee Structures">
              {Object.keys(structures).length === 0 && (
                <EmptyState icon="receipt" text="No fees are assigned for this academic year." />
              )}
              {Object.entries(structures).map(([feeStructureId, feeStructure]) => (
                <StructureSummary
                  key={feeStructureId}
                  feeStructure={feeStructure}
                  disabled={asking}
                  onPayHead={(feeHeadId) =>
                    lateFirst(feeStructureId) || setChosen({ feeStructureId, feeHeadId })
                  }
                  onPay={
                    isParent
                      ? () =>
                          lateFirst(feeStructureId) ||
                          void go('ParentFeeStructurePayment', { feeStructure, feeStructureId })
                      : undefined
                  }
                />
              ))}
            </Section>
            {installments.length > 0 && <InstallmentList installments={installments} />}
          </>
        )}
      </Loaded>
      <HeadPayment
        head={chosen && headOf(fees.value?.structures, chosen)}
        load={fees}
        modifiable={configuration.modifiable}
        onClose={() => setChosen(undefined)}
      />
    </FeePage>
  );
}

interface SummaryProps {
  withExcess: boolean;
  /** It isn't known yet what comes first. */
  disabled: boolean;
  /** Whether something else is paid before the upcoming installment. */
  late: boolean;
  onPay: () => void;
}

function Summary({ withExcess, disabled, late, onPay }: SummaryProps) {
  const load = useLoad(getFeeSummary(useAccount()));
  return (
    <Loaded load={load} count={1} height={248}>
      {({ installment, total, paid, balance, dueDate, excess }) => (
        <Card style={{ gap: space.medium }}>
          <View style={styles.line}>
            <Text kind="heading" role="heading" style={{ flexGrow: 1 }}>
              {installment ? 'Upcoming Installment' : 'Fee Structure'}
            </Text>
            {!!dueDate && <Status word={`Due ${dueDate}`} tone="amber" />}
          </View>
          <Sums total={total} paid={paid} balance={balance} />
          {withExcess && excess > 0 && <Row label="Previous Excess Amount" value={money(excess)} />}
          {balance !== undefined && balance > 0 && (
            <Button full label="Pay Fees" disabled={disabled} onPress={onPay} />
          )}
          {late && <Text tone="red">{`An installment is overdue. ${firstWithFine}`}</Text>}
        </Card>
      )}
    </Loaded>
  );
}

function Sums({ total, paid, balance }: Partial<Record<'total' | 'paid' | 'balance', Paise>>) {
  if (total === 0) return <Text tone="quiet">There is nothing to pay in this academic year.</Text>;
  if (total === undefined || paid === undefined || balance === undefined)
    return (
      <View style={{ gap: space.tiny }}>
        <Row label="Paid" value={money(paid)} />
        <Row label="Pending" value={money(balance)} />
      </View>
    );
  return (
    <Ring
      total={rupees(toRupees(total))}
      caption="Total"
      slices={[
        { label: 'Paid', value: paid, text: money(paid), color: colors.green },
        { label: 'Pending', value: balance, text: money(balance), color: colors.amber },
      ]}
    />
  );
}

const Link = ({ icon, label, onPress }: { icon: IconName; label: string; onPress: () => void }) => (
  <Card onPress={onPress} style={styles.link}>
    <Icon name={icon} size={20} color={colors.blue} />
    <Text kind="strong">{label}</Text>
  </Card>
);

/** What is left of an installment may be known by a word, such as "Partially Paid", or only by its amounts. */
const wordOf = ({ status }: FeeInstallment) => {
  const word = String(status ?? '');
  return /[a-z]/i.test(word) ? word : 'Due';
};

/** What was paid, or else what is left and until when. */
const amountsOf = (installment: FeeInstallment) =>
  standingOf(installment).state === 'paid'
    ? moneyOf(installment.paidAmount)
    : [moneyOf(installment.balance), installment.installmentDateReadable].filter(Boolean).join(', ');

const InstallmentList = ({ installments }: { installments: readonly FeeInstallment[] }) => (
  <Section title="Installments">
    <Card style={{ gap: space.medium }}>
      {installments.map((installment, at) => (
        <View key={at} style={styles.line}>
          <View style={{ flexGrow: 1, flexShrink: 1 }}>
            <Text kind="strong">
              {[`Installment ${installment.installment_no ?? ''}`.trim(), installment.facility]
                .filter(Boolean)
                .join(', ')}
            </Text>
            <Text tone="quiet">{amountsOf(installment)}</Text>
            <Fine installment={installment} />
          </View>
          <InstallmentStatus
            state={standingOf(installment).state}
            open={wordOf(installment)}
            overdue={isLate(installment) ? overdueSince() : undefined}
          />
        </View>
      ))}
    </Card>
  </Section>
);

function Fine({ installment }: { installment: FeeInstallment }) {
  const { state, fine } = standingOf(installment);
  if (fine === 0) return null;
  const text = `Fine ${money(fine)}`;
  return <Text tone="quiet">{state === 'fined' ? `${text}. ${fineAtOffice}` : text}</Text>;
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.small },
  // Below its icon each word has room on the narrowest phone.
  link: { flex: 1, alignItems: 'flex-start', gap: space.small },
});
