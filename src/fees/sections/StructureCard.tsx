import { StyleSheet, View } from 'react-native';
import { commonFunction } from '@/basics';
import { Card, Row, space, Text, colors as theme } from '@/components';
import type { Id } from '@/storage';
import { knownMoney } from '../money';
import { AmountField } from './AmountField';
import { bankOf, type PayableFeeHead, type PayableTemplate } from './feeHeads';
import type { Payer } from './sections';

interface Props {
  template: PayableTemplate;
  /** What is paid of each head now; an installment leaves some out. */
  entered: readonly PayableFeeHead[];
  payer: Payer;
  /** By bank account. */
  colors: Record<string, string>;
  /** What happens to the amount typed for a head. */
  onEnter: (feeHeadId: Id) => (text: string, left: boolean) => string | undefined;
}

/** A fee structure and its heads, each with what is paid of it now. */
export function StructureCard({ template, entered, payer, colors, onEnter }: Props) {
  const nameLabel = payer === 'parent' ? 'Template / Fee Head Name' : 'Fee Head Name';
  return (
    <Card style={{ gap: space.medium }}>
      <View style={styles.lines}>
        <Row label="Head Type" value="Template" />
        <Row label={nameLabel} value={template.templateName} />
        <Row label="Total Amount (in Rs.)" value={knownMoney(template, template.templateTotalAmount)} />
        <Row label="Balance Amount (In Rs.)" value={knownMoney(template, template.templateBalance)} />
      </View>
      {template.feeheadList.map((head) => (
        <View key={head.feeHeadId} style={[styles.lines, styles.head]}>
          <Row
            label="Head Type"
            value={payer === 'parent' ? head.type : commonFunction.toCamelCase(head.type)}
          />
          <Row label={nameLabel} value={<HeadName head={head} color={colors[bankOf(head)]} />} />
          <Row label="Total Amount (in Rs.)" value={knownMoney(head, head.amount)} />
          <Row label="Balance Amount (In Rs.)" value={knownMoney(head, head.balance)} />
          {entered
            .filter(({ feeHeadId, balance }) => feeHeadId === head.feeHeadId && balance > 0)
            .map(({ currentPaidAmount }) => (
              <AmountField
                key={head.feeHeadId}
                label={`Amount to pay for ${head.feeHeadName}`}
                amount={currentPaidAmount}
                onEnter={onEnter(head.feeHeadId)}
              />
            ))}
        </View>
      ))}
    </Card>
  );
}

/** With the colour of the bank account that receives it. */
const HeadName = ({ head, color }: { head: PayableFeeHead; color?: string }) => (
  <View style={styles.name}>
    {color && <View style={[styles.mark, { backgroundColor: color }]} />}
    <Text kind="strong" style={{ flexShrink: 1 }}>
      {head.feeHeadName}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  lines: { gap: space.tiny },
  head: { paddingTop: space.medium, borderTopWidth: 1, borderColor: theme.line },
  name: { flexDirection: 'row', alignItems: 'center', gap: space.small },
  mark: { width: 12, height: 12, borderRadius: 3 },
});
