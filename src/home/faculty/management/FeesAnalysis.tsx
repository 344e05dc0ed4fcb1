import { useLoad } from '@/api';
import { Card, chartColors, Figures, Loaded, Ring, Section, ShareBar, Text } from '@/components';
import { Box, Each, InstituteLine } from './CardParts';
import { formatAmount } from './formats';
import { capitalized, type InstituteFeeCollection, type InstituteFeeSummary, recordsWith } from './records';
import { getAnalysis, getFeeCollection, type Scope } from './requests';

export function FeesAnalysis({ scope }: { scope: Scope }) {
  const fees = useLoad(
    getAnalysis('FeesAnalysis', scope, ({ data }) => ({
      total: Number(data?.totalAssignedAmount ?? 0),
      institutes: recordsWith<InstituteFeeSummary>(data, 'assignedAmount'),
    })),
  );
  const collection = useLoad({ ...getFeeCollection(scope), when: fees.value !== undefined });
  return (
    <Loaded load={fees}>
      {({ total, institutes }) => (
        <>
          <Section title="Fees">
            {institutes.length > 0 && <FeesRing total={total} institutes={institutes} />}
            <Each rows={institutes}>{(institute) => <FeesCard institute={institute} total={total} />}</Each>
          </Section>
          <Section title="Collection">
            <Loaded load={collection}>
              {(rows) => <Each rows={rows}>{(row) => <CollectionCard institute={row} />}</Each>}
            </Loaded>
          </Section>
        </>
      )}
    </Loaded>
  );
}

function FeesRing({ total, institutes }: { total: number; institutes: InstituteFeeSummary[] }) {
  const slice = (label: string, field: 'paidAmount' | 'balanceAmount', color: string) => {
    const value = institutes.reduce((sum, institute) => sum + Number(institute[field] ?? 0), 0);
    return { label, value, color, text: formatAmount(value) };
  };
  return (
    <Card>
      <Ring
        slices={[
          slice('Collected', 'paidAmount', chartColors.collected),
          slice('Pending', 'balanceAmount', chartColors.pending),
        ]}
        total={formatAmount(total)}
        caption="Applicable"
      />
    </Card>
  );
}

function FeesCard({ institute, total }: { institute: InstituteFeeSummary; total: number }) {
  const { instituteName, assignedAmount, paidAmount, balanceAmount } = institute;
  const bars = [
    { word: 'Applicable', value: assignedAmount, of: total, color: chartColors.applicable },
    { word: 'Collected', value: paidAmount, of: assignedAmount, color: chartColors.collected },
    { word: 'Pending', value: balanceAmount, of: assignedAmount, color: chartColors.pending },
  ];
  return (
    <Card>
      <Text kind="heading">{capitalized(instituteName ?? '')}</Text>
      {bars.map(({ word, ...bar }) => (
        <ShareBar key={word} text={`${formatAmount(bar.value)} ${word}.`} {...bar} />
      ))}
    </Card>
  );
}

function CollectionCard({ institute }: { institute: InstituteFeeCollection }) {
  const figures = (amounts: Record<string, string | number>) =>
    Object.entries(amounts).map(([label, amount]) => ({ label, value: formatAmount(amount) }));
  return (
    <Card>
      <InstituteLine name={institute.iidName} />
      <Box title="Fees">
        <Figures
          figures={figures({
            Assigned: institute.totalApplicableFeesFromStudents,
            Concession: institute.concessionValue,
            Collected: institute.totalCollectedFeesFromStudents,
            Pending: institute.totalPendingFeesFromStudents,
          })}
        />
      </Box>
      <Box title="Scholarship">
        <Figures
          columns={3}
          figures={figures({
            Assigned: institute.totalApplicableScholarships,
            Collected: institute.totalCollectedScholarships,
            Pending: institute.totalPendingScholarships,
          })}
        />
      </Box>
    </Card>
  );
}
