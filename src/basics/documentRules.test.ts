import { documentFields, fillDocument } from './documentRules';

const rules = {
  fields: { ...documentFields, Organisation_name: 'instituteName', Organisation_logo: 'instituteLogo' },
  logo: 'instituteLogo',
};
const record = {
  instituteName: 'Smith &amp; Sons &lt;Pune&gt;',
  instituteLogo: 'https://portal.example/a"b.png',
  firstName: 'A & B <C>',
  rollNo: 0,
  paidAmount: '1,500.00',
  paymentDateRaw: '2024-03-05',
  note: '{Year}',
};

test.each([
  ['{firstName}', 'A &amp; B &lt;C&gt;'],
  ['{Organisation_name}', 'Smith &amp; Sons &lt;Pune&gt;'],
  [
    '{Organisation_logo}',
    '<img src="https://portal.example/a&quot;b.png" style="width: 60px; height: 65px;" class="fr-fic fr-dii">',
  ],
  ['{Student_roll_number}', '0'],
  ['{paid_amount_in_words}', 'One Thousand Five Hundred Rupees Only'],
  ['{Payment_date_mm_dd_yyyy}', '2024-03-05'],
  // A value is never filled once more.
  ['{note}', '&#123;Year&#125;'],
  // The portal knows the field, but has nothing in it.
  ['GRN {GRN}.', 'GRN .'],
  ['{nobody_knows_it} { Year } {}', '{nobody_knows_it} { Year } {}'],
])('%s becomes %s', (template, filled) => {
  expect(fillDocument(template, record, rules)).toBe(filled);
});

test('a receipt writes the day in the form that it asks for', () => {
  const written = fillDocument('{Payment_date_mm_dd_yyyy}', record, { ...rules, writesDates: true });
  expect(written).toBe('03-05-2024');
});
