const small = [
  '',
  'One',
  'Two',
  'Three',
  'Four',
  'Five',
  'Six',
  'Seven',
  'Eight',
  'Nine',
  'Ten',
  'Eleven',
  'Twelve',
  'Thirteen',
  'Fourteen',
  'Fifteen',
  'Sixteen',
  'Seventeen',
  'Eighteen',
  'Nineteen',
];
const tens = ['', '', 'Twenty', 'Thirty', 'Forty', 'Fifty', 'Sixty', 'Seventy', 'Eighty', 'Ninety'];

const words = (value: number) =>
  value < 20 ? small[value] : `${tens[Math.floor(value / 10)]} ${small[value % 10]}`.trim();

/** An amount of rupees in the words of receipts, in crore, lakh and thousand. */
export function toWordsConvert(amount: number | string): string {
  const [rupees = '', fraction = ''] = String(amount).replaceAll(',', '').split('.');
  if (rupees.length > 9) return 'overflow';
  const digits = rupees.padStart(9, '0');
  if (!/^\d+$/.test(digits)) return 'Invalid number';

  const groups: [number, string][] = [
    [Number(digits.slice(0, 2)), 'Crore'],
    [Number(digits.slice(2, 4)), 'Lakh'],
    [Number(digits.slice(4, 6)), 'Thousand'],
    [Number(digits.slice(6, 7)), 'Hundred'],
  ];
  const large = groups.filter(([value]) => value > 0).map(([value, unit]) => `${words(value)} ${unit}`);
  const rest = Number(digits.slice(7));
  const restWords = rest > 0 && `${large.length > 0 ? 'and ' : ''}${words(rest)}`;
  const paise = fraction.slice(0, 2).padEnd(2, '0');
  const paiseWords = Number(paise) > 0 && `and ${words(Number(paise))} Paisa`;
  return [...large, restWords, 'Rupees', paiseWords, 'Only'].filter(Boolean).join(' ');
}
