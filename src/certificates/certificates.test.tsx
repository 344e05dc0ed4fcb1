import { certificateRequestOf, decideCertificates } from '#portal/features/certificates/certificateData';
import { documents } from '@/platform/documents';
import { files } from '@/platform/files';
import { openApp, screen } from '@/testing/openApp';
import { press } from '@/testing/press';
import type { CertificateRequestRow } from './records';
import { purposeOf } from './standing';

const lastPrinted = async () => atob(await files.readBase64(documents.standIn.printed.at(-1) ?? ''));

test.each<[Partial<CertificateRequestRow>, ReturnType<typeof purposeOf>]>([
  [{ payment_status: 'free', status: 'Approved', displayAfterApproval: 'false' }, 'view'],
  [{ payment_status: 'free', status: 'Approved', displayAfterApproval: '' }, 'view'],
  [{ payment_status: 'free', status: 'Approved', displayAfterApproval: 'true' }, 'restricted'],
  [{ payment_status: 'free' }, 'wait'],
  [{ payment_status: 'free', status: 'Declined', amount: 0 }, undefined],
  [{ payment_status: 'success', status: 'Declined' }, 'view'],
  [{ payment_status: 'success', status: 'Withdrawn', amount: 10 }, undefined],
  [{ payment_status: 'pending', status: 'Approved', amount: '0.50' }, 'pay'],
  [{ payment_status: 'pending', amount: '0' }, undefined],
  [{ payment_status: 'failed', amount: '1,500.00' }, 'pay'],
])('%j is opened to %s', (row, purpose) => expect(purposeOf({ uniqueid: '1', ...row })).toBe(purpose));

test('an approved certificate is shown with the learner’s name as it is written, and counted', async () => {
  const portal = await openApp({ as: 'learner', at: 'CertificateList' });
  Object.assign(portal.world.learners[0] ?? {}, { lastName: 'A & B <C>' });
  await press(/SIT\/BON\/211/);
  await screen.findByText('Certificate not yet approved');

  decideCertificates(portal.world);
  await press(/^Approved/, 'radio');
  await press(/SIT\/BON\/211/);
  await press('Download');
  expect(await lastPrinted()).toContain('Asha A &#38; B &#60;C&#62;');
  expect(certificateRequestOf(portal.world, '811')?.prints).toHaveLength(1);
});
