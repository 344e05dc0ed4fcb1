import { documentText as text, toRupees } from '@/basics';
import {
  type FeeStatementData,
  feeTable,
  type Institute,
  type ReceiptSeries,
  referenceText,
} from './statementData';

const band = '#f5f7fb';

const styles = `
body { font: 12px 'Poppins', sans-serif; color: #000; background: #fff; }
h1, h2 { margin: 0; text-align: center; background: ${band}; }
h1 { font-size: 16px; font-weight: 500; }
h2 { font-size: 12px; font-weight: 400; }
section { margin-top: 10px; border: 1px solid ${band}; }
header, th { font-weight: 500; background: ${band}; }
header, th, td { padding: 6px; }
table { width: 100%; border-collapse: collapse; }
th, td { text-align: left; border: 1px solid ${band}; border-width: 0 1px 1px 0; }
tr > :last-child { border-right: 0; }
tr:last-child > * { border-bottom: 0; }
.total { font-weight: 500; }
.center { text-align: center; }`;

const row = (cells: unknown[], tag = 'td') =>
  `<tr>${cells.map((cell) => `<${tag}>${text(cell)}</${tag}>`).join('')}</tr>`;

/** The statement where the institute has none of its own. */
export function generateFeesPDF(
  statement: FeeStatementData,
  institute: Institute,
  series: ReceiptSeries,
  { logo, year }: { logo: string; year: string },
): string {
  const { data, typeData = {}, feesData = {}, erpId, FirstName, LastName } = statement;

  const sections = Object.values(data).map(({ streamData, assignedFeeData = [] }) => {
    const { rows, total, paid, balance } = feeTable(Object.values(assignedFeeData));
    const fees = rows.map((fee) =>
      row([
        fee.type,
        typeData[String(fee.typeId)]?.title ?? '-',
        fee.amount || 0,
        fee.amountPaid || 0,
        toRupees(fee.balance),
      ]),
    );
    return `<section>
<header>${text(streamData?.streamName ?? 'null')} | ${text(streamData?.parentGroupName)} | ${text(year)}</header>
<table>${row(['Type', 'Head', 'Total Amount', 'Paid Amount', 'Balance Amount'], 'th')}${fees.join('')}
<tr class="total"><td colspan="2">Total</td><td>${total}</td><td>${paid}</td><td>${balance}</td></tr></table></section>`;
  });

  const payments = Object.values(feesData).map((payment, at) =>
    row([
      at + 1,
      payment.paymentDate || '-',
      payment.amount || 0,
      payment.paymentMode || '-',
      referenceText(payment, series, '-'),
    ]),
  );
  const none = '<tr><td colspan="5" class="center">Payment history not available</td></tr>';

  return `<!doctype html><html><head><meta charset="utf-8">
<link rel="stylesheet" href="https://fonts.googleapis.com/css2?family=Poppins:wght@400;500&amp;display=swap">
<style>${styles}</style></head><body>
${logo && `<p class="center" style="margin: 10px 0"><img src="${text(logo)}" width="80" height="80"></p>`}
<h1>${text(institute.InstituteName)}</h1>
<h2>${text(erpId)} | ${text(FirstName)} ${text(LastName)} Fees Statement</h2>
${sections.join('')}
<section><header class="center">Payment History</header>
<table>${row(['Sr. No.', 'Paid Date', 'Amount', 'Payment Mode', 'Reference Number'], 'th')}${payments.join('') || none}</table></section>
</body></html>`;
}
