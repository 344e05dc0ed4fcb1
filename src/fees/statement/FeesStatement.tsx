import { useLoad } from '@/api';
import { ErrorState, HtmlDocument, Screen, Skeleton } from '@/components';
import { useAccount, useStored } from '@/storage';
import { generateFeesPDF } from './plainStatement';
import { getInstitute, getReceiptSeries, getStudentFeeSummaryReportData, getTemplate } from './requests';
import { replacePlaceholdersWithValues } from './templateStatement';

/** The learner's fees and payments of their own year as a document. */
export default function FeesStatement() {
  const account = useAccount();
  const { studentData } = useStored();
  const series = useLoad(getReceiptSeries(account));
  const institute = useLoad(getInstitute(account));
  const template = useLoad(getTemplate(account));
  const statement = useLoad(
    getStudentFeeSummaryReportData(account, {
      academicYear: studentData?.academicYear,
      streamId: studentData?.streamId,
      groupId: studentData?.groupId,
    }),
  );

  const needed = [institute, template, statement];
  if (needed.some(({ value, failed }) => failed && value === undefined))
    return (
      <Screen>
        <ErrorState onRetry={() => needed.forEach(({ refresh }) => void refresh())} />
      </Screen>
    );
  // Receipts are named by their series; without the list they go by their numbers.
  const seriesKnown = series.value !== undefined || series.failed;
  if (!seriesKnown || !institute.value || template.value === undefined || !statement.value)
    return (
      <Screen>
        <Skeleton height={480} />
      </Screen>
    );

  const html = template.value
    ? replacePlaceholdersWithValues(template.value, statement.value, institute.value, series.value ?? {})
    : generateFeesPDF(statement.value, institute.value, series.value ?? {}, {
        logo: studentData?.instituteLogo ?? '',
        year: studentData?.acaYearText ?? '',
      });
  return <HtmlDocument html={html} name="Fees_Statement" />;
}
