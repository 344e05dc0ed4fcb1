import { StyleSheet, View } from 'react-native';
import type { Reply } from '@/api';
import { sameId } from '@/basics';
import { Button, Card, colors, Row, Status, space, Text } from '@/components';
import type { Id } from '@/storage';
import { knownMoney, money } from '../money';
import { createFeeHeadObject, type PayableFeeHead, type PayableTemplate } from '../sections/feeHeads';

export interface ChosenHead {
  feeStructureId: string;
  feeHeadId: Id;
}

export interface PayableNow {
  feeStructureId: string;
  head: PayableFeeHead;
  template: PayableTemplate;
}

/** A chosen head as it stands by now; nothing when it owes nothing any more. */
export function headOf(
  structures: Record<string, Reply> = {},
  { feeStructureId, feeHeadId }: ChosenHead,
): PayableNow | undefined {
  const structure = structures[feeStructureId];
  const [template] = structure ? createFeeHeadObject({ structure }) : [];
  const head = template?.feeheadList.find((one) => sameId(one.feeHeadId, feeHeadId));
  return template && head && head.balance > 0 ? { feeStructureId, head, template } : undefined;
}

interface Props {
  /** As the portal sends it. */
  feeStructure: Reply;
  /** It isn't known yet how it can be paid. */
  disabled: boolean;
  onPayHead: (feeHeadId: Id) => void;
  /** Pays everything that is left of it. */
  onPay?: () => void;
}

export function StructureSummary({ feeStructure, disabled, onPayHead, onPay }: Props) {
  const [template] = createFeeHeadObject({ structure: feeStructure });
  if (!template) return null;
  const payable = template.feeheadList.filter(({ balance }) => balance > 0);
  return (
    <Card style={{ gap: space.medium }}>
      <View style={styles.line}>
        <Text kind="heading" role="heading" style={{ flexShrink: 1, flexGrow: 1 }}>
          {template.templateName}
        </Text>
        {template.known && template.templateBalance === 0 && <Status word="Paid" tone="green" icon="check" />}
      </View>
      <View style={{ gap: space.tiny }}>
        <Row label="Total" value={knownMoney(template, template.templateTotalAmount)} />
        <Row label="Balance" value={knownMoney(template, template.templateBalance)} />
      </View>
      {payable.map((head) => (
        <View key={head.feeHeadId} style={[styles.line, styles.head]}>
          <View style={{ flex: 1, minWidth: 140 }}>
            <Text>{head.feeHeadName}</Text>
            <Text tone="quiet">{money(head.balance)}</Text>
          </View>
          <Button kind="tint" label="Pay" disabled={disabled} onPress={() => onPayHead(head.feeHeadId)} />
        </View>
      ))}
      {payable.length > 0 && onPay && (
        <Button full kind="tint" label="Pay All of It" disabled={disabled} onPress={onPay} />
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.small },
  head: { paddingTop: space.medium, borderTopWidth: 1, borderColor: colors.line },
});
