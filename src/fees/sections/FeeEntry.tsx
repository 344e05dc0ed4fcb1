import { useEffect, useState } from 'react';
import { View } from 'react-native';
import type { Load } from '@/api';
import { show, snackbar, toPaise } from '@/basics';
import { Button, Card, Filters, Section, Status, space, Text } from '@/components';
import type { Id } from '@/storage';
import type { FacilityFees, FeesConfiguration } from '../requests';
import { AmountField } from './AmountField';
import { type FeeInstallment, isLate } from './amountDue';
import { ExcessEntry } from './ExcessEntry';
import {
  calculateTotalAmount,
  type EntryRules,
  enterTotal,
  type Judged,
  messageAtOpening,
  openEntries,
} from './entries';
import { bankColors, payableHeads } from './feeHeads';
import { firstWithFine, overdueSince } from './lateInstallment';
import { PayButtons } from './PayButtons';
import { StructureCard } from './StructureCard';
import type { FeeSection } from './sections';
import type { PaymentMethod } from './validatedFeeHead';

const methods: { value: PaymentMethod; label: string }[] = [
  { value: 'onlinePayment', label: 'Online' },
  { value: 'neft', label: 'NEFT/RTGS' },
  { value: 'dd', label: 'DD/Cheque' },
];

/** Who has typed an excess expects to pay less. */
const notApplied = 'Please apply the excess amount first, or take it out.';

interface Props {
  section: FeeSection;
  configuration: FeesConfiguration;
  load: Load<FacilityFees>;
  fees: FacilityFees;
  installment?: FeeInstallment;
  /** To the installments. */
  onBack?: () => void;
  onPaid: () => void;
}

/** Decides how much of an installment, or of the whole fees, is paid now, and how. */
export function FeeEntry({ section, configuration, load, fees, installment, onBack, onPaid }: Props) {
  const rules: EntryRules = {
    section,
    assigned: fees.templates,
    installment,
    modifiable: configuration.modifiable,
    previousExcessAmount: fees.previousExcessAmount,
  };
  const [entries, setEntries] = useState(() => openEntries(rules));
  const [excess, setExcess] = useState('');
  const [known, setKnown] = useState(fees);
  if (known !== fees) {
    // Something has been paid: what was typed for the old balances no longer holds.
    setKnown(fees);
    setEntries(openEntries(rules));
    setExcess('');
  }

  const cut = messageAtOpening(rules);
  useEffect(() => {
    if (cut) show(snackbar(cut, 'long'));
  }, [cut]);

  /** Why what is being typed can't stay; nothing is paid before that is settled. */
  const [unsettled, setUnsettled] = useState<string>();
  const enter = (judge: (text: string) => Judged) => (text: string, left: boolean) => {
    const { entries: next, message } = judge(text);
    if (left || !message) setEntries(next);
    setUnsettled(left ? undefined : message);
    return message;
  };

  const choosesMethod = configuration.bankRequests && fees.installments.length > 0;
  const offered = methods.filter(({ value }) => configuration.online || value !== 'onlinePayment');
  const [method, setMethod] = useState<PaymentMethod | ''>();
  const chosen = choosesMethod ? (method ?? offered[0]?.value ?? '') : 'onlinePayment';
  const hasExcess =
    section.excessIn[installment ? 'installment' : 'wholeFees'] && fees.previousExcessAmount > 0;
  const colors = bankColors(fees.templates);

  return (
    <>
      <Section
        title={installment ? `Installment ${installment.installment_no}` : 'Amount to Pay'}
        action={onBack && <Button kind="plain" icon="chevron-left" label="Installments" onPress={onBack} />}
      >
        <Card style={{ gap: space.medium }}>
          {installment && isLate(installment) && (
            <View style={{ gap: space.tiny }}>
              <Status word={overdueSince(installment.installmentDateReadable)} tone="red" />
              <Text tone="quiet">{firstWithFine}</Text>
            </View>
          )}
          <AmountField
            label="Total Amount (in Rs.)"
            amount={entries.total}
            onEnter={enter((text) => enterTotal(rules, entries, text))}
          />
          {hasExcess && (
            <ExcessEntry
              key={fees.previousExcessAmount}
              rules={rules}
              entries={entries}
              text={excess}
              onType={setExcess}
              onChange={setEntries}
            />
          )}
          {choosesMethod && (
            <Filters label="Payment Method" options={offered} value={chosen} onChange={setMethod} />
          )}
          <PayButtons
            rules={rules}
            entries={entries}
            fees={fees}
            load={load}
            method={chosen}
            colors={colors}
            ready={() => {
              const problem =
                unsettled ?? (toPaise(excess) > 0 && entries.excess === 0 ? notApplied : undefined);
              if (problem) show(snackbar(problem, 'long'));
              return !problem;
            }}
            onRequested={() => setMethod(undefined)}
            onPaid={onPaid}
          />
        </Card>
      </Section>
      {fees.templates.map((template) => (
        <StructureCard
          key={template.templateId}
          template={template}
          entered={payableHeads(entries.templates)}
          payer={section.payer}
          colors={colors}
          onEnter={(id: Id) => enter((text) => calculateTotalAmount(rules, entries, id, text))}
        />
      ))}
    </>
  );
}
