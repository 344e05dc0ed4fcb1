import assert from 'node:assert/strict';
import { readFileSync } from 'node:fs';
import type { Page } from 'playwright-core';

const axe = readFileSync(require.resolve('axe-core/axe.min.js'), 'utf8');

/** Without these blanks "Fees" above "Due" counts as one word, which no label holds. */
const check = `(async () => {
  const blanks = [...document.querySelectorAll('[aria-label] *')].map((element) => {
    const blank = document.createTextNode(' ');
    element.after(blank);
    return blank;
  });
  const { violations } = await axe.run({
    resultTypes: ['violations'],
  });
  for (const blank of blanks) blank.remove();
  return violations
    .filter(({ impact }) => ['serious', 'critical'].includes(impact))
    .flatMap(({ help, nodes }) => nodes.map(({ html }) => help + ': ' + html));
})()`;

/** Fails where the screen in view can't be used by somebody who doesn't see it. */
export async function checkAccess(page: Page, where: string) {
  if (!(await page.evaluate('typeof axe === "object"'))) await page.evaluate(axe);
  let found: unknown[] = [];
  for (let times = 0; times < 5; times++) {
    // With each such press the application makes ready for keys what is there by then; the rest may still be loading.
    await page.keyboard.press('Tab');
    found = await page.evaluate(check);
    if (found.length === 0) return;
  }
  assert.deepEqual(found, [], where);
}
