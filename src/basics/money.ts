/** Money is counted in whole paise. It becomes rupees only where it is shown or sent. */
export type Paise = number;

/**
 * Reads rupees as the portal and people write them, digit by digit: 19.99 is 1999 paise, and half a paisa
 * counts up. Nothing when the text is no amount. Some keyboards have a comma for the point: "12,50" isn't 1250.
 */
export function readRupees(value: unknown): Paise | undefined {
  const text = String(value ?? '')
    .replace(/\s/g, '')
    .replace(/,(\d{0,2})$/, '.$1')
    .replace(/,/g, '');
  const [, sign, rupees = '', fraction = ''] = /^(-?)(\d*)(?:\.(\d*))?$/.exec(text) ?? [];
  if (sign === undefined || !(rupees + fraction)) return undefined;
  const digits = fraction.padEnd(3, '0');
  const paise = Number(rupees) * 100 + Number(digits.slice(0, 2)) + (digits.charAt(2) >= '5' ? 1 : 0);
  return sign && paise ? -paise : paise;
}

/** An amount that the portal leaves out where there is none; nothing when it can't be read. */
export const readIfGiven = (value: unknown): Paise | undefined =>
  String(value ?? '').trim() === '' ? 0 : readRupees(value);

/** An amount of the portal; what is missing or no amount counts as nothing, which never means that it is paid. */
export const toPaise = (value: unknown): Paise => readRupees(value) ?? 0;

/** The number of rupees, as requests and `Amount` take it: 150050 paise are 1500.5. */
export const toRupees = (paise: Paise): number => paise / 100;

/** Rupees with exactly two decimals: 150050 paise are "1500.50". */
export const rupeesText = (paise: Paise): string => toRupees(paise).toFixed(2);

export const addUp = (amounts: Iterable<Paise>): Paise => {
  let sum = 0;
  for (const amount of amounts) sum += amount;
  return sum;
};
