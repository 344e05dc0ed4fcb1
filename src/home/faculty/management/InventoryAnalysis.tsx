import { View } from 'react-native';
import { useLoad } from '@/api';
import { Card, colors, Figures, Loaded, Ring, Section } from '@/components';
import { Box, Each, InstituteLine } from './CardParts';
import { type InstituteOrderCounts, recordsWith } from './records';
import { getAnalysis, type Scope } from './requests';

export function InventoryAnalysis({ scope }: { scope: Scope }) {
  const orders = useLoad(
    getAnalysis('Inventory', scope, (answer) => recordsWith<InstituteOrderCounts>(answer, 'pendingCount')),
  );
  return (
    <Section title="Orders">
      <Loaded load={orders}>
        {(institutes) => (
          <>
            {institutes.length > 0 && <OrdersRing institutes={institutes} />}
            <Each rows={institutes}>{(institute) => <OrdersCard institute={institute} />}</Each>
          </>
        )}
      </Loaded>
    </Section>
  );
}

function OrdersRing({ institutes }: { institutes: InstituteOrderCounts[] }) {
  const sum = (field: keyof InstituteOrderCounts) =>
    institutes.reduce((all, institute) => all + Number(institute[field] ?? 0), 0);
  return (
    <Card>
      <Ring
        slices={[
          { label: 'Approved', value: sum('approvedCount'), color: colors.green },
          { label: 'Yet to approve', value: sum('pendingCount'), color: colors.amber },
          { label: 'Cancelled', value: sum('cancelledCount'), color: colors.quiet },
        ]}
        total={String(sum('totalCount'))}
        caption="Total Order"
      />
    </Card>
  );
}

function OrdersCard({ institute }: { institute: InstituteOrderCounts }) {
  return (
    <Card>
      <InstituteLine name={institute.instituteName} />
      <Box title="Order Status">
        <Figures
          figures={[
            { label: 'Total Order', value: institute.totalCount },
            { label: 'Cancelled', value: institute.cancelledCount },
          ]}
        />
        <View style={{ width: 48, height: 1, backgroundColor: colors.quiet, opacity: 0.4 }} />
        <Figures
          figures={[
            { label: 'Approved', value: institute.approvedCount },
            { label: 'Yet to approve', value: institute.pendingCount },
          ]}
        />
      </Box>
    </Card>
  );
}
