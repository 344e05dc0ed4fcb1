/*
 * Takes a learner, a faculty member and a parent through the home, the Modules tab and the cards
 * there, checking each view once its loading sign has gone.
 */
import { checkAccess } from './access';
import { enter, journey } from './journey';

for (const kind of ['learner', 'faculty', 'parent']) {
  journey(`a ${kind} who can't see the screen can use the home and all modules`, async ({ page }) => {
    const loaded = () => page.getByLabel('Loading').first().waitFor({ state: 'hidden' });
    const last = page.getByRole('button', { name: /^Setting/ });
    const openModules = async () => {
      await page.getByRole('tab', { name: 'Modules' }).click();
      await last.waitFor();
    };
    await enter(page, kind);
    await page.getByText(/^Hi /).waitFor();
    await loaded();
    await checkAccess(page, 'Home');
    await openModules();
    await checkAccess(page, 'Modules');

    const cards = page.getByRole('button', { name: /^(?!Notifications)/ });
    // The texts are read once, before any card is left; `nth(at)` then finds its card anew after
    // the return.
    for (const [at, words] of (await cards.allInnerTexts()).entries()) {
      await cards.nth(at).click();
      await last.waitFor({ state: 'hidden' });
      await loaded();
      await checkAccess(page, words);
      await page.goBack();
      // Going back may end outside the modules, where the next card couldn't be pressed.
      if (!(await last.isVisible())) await openModules();
    }
  });
}
