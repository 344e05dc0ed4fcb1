import { printToFileAsync } from 'expo-print';
import { documents } from './documents.native';

jest.mock('expo-print', () => ({ printToFileAsync: jest.fn(async () => ({ uri: '' })) }));

test.each([
  ['<p>Paid</p>', '', '<p>Paid</p>'],
  ['<!-- v2 -->\n<!DOCTYPE html>\n<html>', '<!-- v2 -->\n<!DOCTYPE html>', '\n<html>'],
])('no script runs in %j while it becomes a document', async (html, before, after) => {
  await documents.htmlToPdf(html);
  const rule = `<meta http-equiv="Content-Security-Policy" content="script-src 'none'; frame-src 'none'">`;
  expect(jest.mocked(printToFileAsync).mock.lastCall?.[0]?.html).toBe(before + rule + after);
});
