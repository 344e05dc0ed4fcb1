/*
 * Checks the way from the portal's form description to the fields, and from the answers to the
 * request. One set of fields serves each test, covering required and optional ones, an email,
 * ticks, a file and a type without a kind of its own.
 */
import { checkAnswers, readFields, writeAnswers, wrongEmail } from './form';

const field = (unique_id: number, field_type: string, more = {}) => ({
  unique_id,
  field_type,
  configuration: { componentText: `Field ${unique_id}`, ...more },
});

/**
 * The key 5 is written before 2 on purpose. JavaScript lists whole-number keys in rising order, so
 * the fields come out as 2, 5, 8, 9, 11.
 */
const fields = readFields({
  customRegistrationForm: {
    data: {
      5: field(5, 'email'),
      2: field(2, 'text', { required: 'Yes', maxLength: '40' }),
      8: field(8, 'checkbox', { required: 'YES', optionData: [{ optionText: 'B' }, { optionText: 'A' }] }),
      9: field(9, 'attachment', { required: 'no' }),
      11: field(11, 'signature'),
    },
  },
});

test('the fields come in order; an unknown kind takes a text', () => {
  expect(fields.map(({ id, kind }) => [id, kind])).toEqual([
    ['2', 'text'],
    ['5', 'email'],
    ['8', 'several'],
    ['9', 'file'],
    ['11', 'text'],
  ]);
  expect(fields[0]).toMatchObject({ required: true, maxLength: 40 });
});

// The second column names the fields found wrong. A single blank passes for an answer, as its
// length is 1. In the last row the required ticks are missing too, but the bad address hides them
// until it is corrected.
test.each([
  [{}, ['2', '8']],
  [{ 2: ' ', 8: ['A'] }, []],
  [{ 2: 'x', 5: 'asha@sit', 8: [] }, ['5']],
])('%j leaves to correct: %j', (answers, wrong) => {
  const found = checkAnswers(fields, answers);
  expect(Object.keys(found)).toEqual(wrong);
  if (wrong[0] === '5') expect(found[5]).toBe(wrongEmail);
});

test('ticks are sent in their order, a file under its field', () => {
  const letter = { uri: 'file:letter', name: 'letter.pdf', type: 'application/pdf' };
  // An unanswered email is sent as an empty text. The file field is also empty among the answers:
  // its file goes separately, linked by the field's id.
  expect(writeAnswers(fields, { 2: 'Robots', 8: ['B', 'A'], 9: [letter] })).toEqual({
    custom_field_response: { 2: 'Robots', 5: '', 8: ['B', 'A'], 9: '', 11: '' },
    custom_field_attachment: { 9: '9' },
    files: [{ field: '9', file: letter }],
  });
});
