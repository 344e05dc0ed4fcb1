import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLoad } from '@/api';
import { toPaise, toRupees } from '@/basics';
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
import { money } from '../money';
import { type FeesConfiguration, getFeeStructures, getFeeSummary } from '../requests';
import type { FeeInstallment } from '../sections/amountDue';
import { HeadPayment } from './HeadPayment';
import { type ChosenHead, headOf, StructureSummary } from './StructureSummary';

export default function FeeDashboard() {
  return <FeesGate>{(configuration) => <Dashboard configuration={configuration} />}</FeesGate>;
}

/** The year's fees at a glance. Single heads can be paid right here; a parent also pays a whole structure. */
function Dashboard({ configuration }: { configuration: FeesConfiguration }) {
  const account = useAccount();
  const isParent = account.kind === 'parent';
  const fees = useLoad(getFeeStructures(account));
  const [chosen, setChosen] = useState<ChosenHead>();

  return (
    <FeePage>
      <Summary withExcess={configuration.excessShown && !isParent} />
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
                  onPayHead={(feeHeadId) => setChosen({ feeStructureId, feeHeadId })}
                  onPay={
                    isParent
                      ? () => void go('ParentFeeStructurePayment', { feeStructure, feeStructureId })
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

function Summary({ withExcess }: { withExcess: boolean }) {
  const account = useAccount();
  const load = useLoad(getFeeSummary(account));
  const { pay } = feeTabsOf(account);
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
          {total > 0 ? (
            <Ring
              total={rupees(toRupees(total))}
              caption="Total"
              slices={[
                { label: 'Paid', value: paid, text: money(paid), color: colors.green },
                { label: 'Pending', value: balance, text: money(balance), color: colors.amber },
              ]}
            />
          ) : (
            <Text tone="quiet">There is nothing to pay in this academic year.</Text>
          )}
          {withExcess && excess > 0 && <Row label="Previous Excess Amount" value={money(excess)} />}
          {balance > 0 && <Button full label="Pay Fees" onPress={() => void goToTab(pay)} />}
        </Card>
      )}
    </Loaded>
  );
}

const Link = ({ icon, label, onPress }: { icon: IconName; label: string; onPress: () => void }) => (
  <Card onPress={onPress} style={styles.link}>
    <Icon name={icon} size={20} color={colors.blue} />
    <Text kind="strong" style={{ flex: 1 }}>
      {label}
    </Text>
  </Card>
);

/** What is known of an installment by a word, such as "Partially Paid", or only by its amounts. */
const wordOf = ({ status, balance }: FeeInstallment) => {
  if (toPaise(balance) === 0) return 'Paid';
  const word = String(status ?? '');
  return /[a-z]/i.test(word) ? word : 'Due';
};

const InstallmentList = ({ installments }: { installments: readonly FeeInstallment[] }) => (
  <Section title="Installments">
    <Card style={{ gap: space.medium }}>
      {installments.map((installment, at) => (
        <View key={at} style={styles.line}>
          <View style={{ flexGrow: 1, flexShrink: 1 }}>
            <Text kind="strong">
              {[`Installment ${installment.installment_no ?? ''}`, installment.facility]
                .filter(Boolean)
                .join(', ')}
            </Text>
            <Text tone="quiet">
              {[money(toPaise(installment.balance)), installment.installmentDateReadable]
                .filter(Boolean)
                .join(', ')}
            </Text>
          </View>
          <Status word={wordOf(installment)} tone={toPaise(installment.balance) === 0 ? 'green' : 'amber'} />
        </View>
      ))}
    </Card>
  </Section>
);

const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.small },
  link: { flex: 1, flexDirection: 'row', alignItems: 'center', padding: space.medium },
});
