import { act, fireEvent, waitFor } from '@testing-library/react-native';
import { certificateRequestOf, certificateRequests } from '#portal/features/certificates/certificateData';
import { balance } from '#portal/institute/transactions';
import type { Portal } from '#portal/portal';
import { isOpen, resetTo } from '@/navigation';
import { documents } from '@/platform/documents';
import { files } from '@/platform/files';
import { razorpayCheckout } from '@/platform/razorpayCheckout';
import { store } from '@/storage';
import { phoneCheckout } from '@/testing/atGateway';
import { openApp, reopenApp, screen } from '@/testing/openApp';
import { pass, pickDay, press, said, type } from '@/testing/press';
import {
  detailsOf,
  isPrinted,
  problemsOf,
  type RequirementField,
  readRequirement,
} from './asking/requirement';
import type { CertificateRequestRow } from './records';
import { purposeOf } from './standing';

afterEach(() => {
  razorpayCheckout.open = undefined;
});

const lastPrinted = async () => atob(await files.readBase64(documents.standIn.printed.at(-1) ?? ''));

test.each<[Partial<CertificateRequestRow>, ReturnType<typeof purposeOf>]>([
  [{ payment_status: 'free', status: 'Approved', displayAfterApproval: 'false' }, 'view'],
  [{ payment_status: 'free', status: 'Approved', displayAfterApproval: '' }, 'view'],
  [{ payment_status: 'free', status: 'Approved', displayAfterApproval: 'true' }, 'restricted'],
  [{ payment_status: 'free' }, 'wait'],
  [{ payment_status: 'free', status: 'Declined', amount: 100 }, undefined],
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

  portal.switches.decideCertificates();
  await press('Approved (5)', 'radio');
  await press(/SIT\/BON\/211/);
  await press('Download');
  expect(await lastPrinted()).toContain('Asha A &#38; B &#60;C&#62;');
  expect(certificateRequestOf(portal.world, '811')?.prints).toHaveLength(1);
});

/** Chooses a file in the first field that is still empty. */
async function attach(name: string, content = name) {
  files.standIn.picked = [files.standIn.make(name, 'application/pdf', content)];
  const [button] = await screen.findAllByRole('button', { name: 'Add Attachment' });
  await act(async () => void fireEvent.press(button as never));
}

async function confirmCode(portal: Portal) {
  await type('OTP', portal.switches.mailedCode('learner') ?? '');
  await press('Verify');
}

test('a request keeps its answers and files through every failure, and is stored once', async () => {
  const portal = await openApp({ as: 'learner', at: 'RequestNewCertificate' });
  await press(/^Transcript/);
  await press('Request OTP');
  await screen.findByText('Please select Proof of identity.');
  await type('Number of copies', '2');
  await type('Reason for the request', 'For a visa');
  await attach('scan.pdf', 'x'.repeat(5 * 1024 * 1024));
  await screen.findByText('File size should not be greater than 5 MB.');
  await attach('marks.pdf');
  await attach('passport.pdf');
  await press('Request OTP');
  await press('Verify');
  await screen.findByText('Please Enter OTP.');
  await type('OTP', '12 34');
  await press('Verify');
  await screen.findByText('Invalid OTP.');

  portal.switches.once('AddCertificateRequest', 'refuse');
  await confirmCode(portal);
  await screen.findByText('The portal refused this request.');
  await press('Close');
  await press('Request OTP');
  portal.switches.expireTokens('learner');
  portal.switches.once('AddCertificateRequest', 'lose');
  await confirmCode(portal);
  await press('Keep That One');
  await screen.findByText('Select Payment Gateway');
  expect(certificateRequests(portal.world)).toHaveLength(13);
  expect(certificateRequests(portal.world)[0]).toMatchObject({
    certificateId: '63',
    answers: { 'Number of copies': '2', 'Proof of identity': 'passport.pdf' },
    files: [
      { field: 'Marksheet of the last semester', name: 'marks.pdf' },
      { field: 'Proof of identity', name: 'passport.pdf' },
    ],
  });

  phoneCheckout(portal, 'paid');
  await press(/RazorPay$/);
  await pass(30_000);
  expect(isOpen('customCertificateRequest')).toBe(false);
  expect(balance(portal.world)).toEqual({ taken: 25_050, booked: 25_050 });
  portal.switches.decideCertificates();
  await act(() => resetTo({ name: 'CertificateList' }));
  await press(/SIT\/TRN\/213/);
  await press('Fee Receipt', 'tab');
  await press('Payment Attempts', 'tab');
});

test('a request of which nobody knew whether it had arrived is looked for, not sent again', async () => {
  const portal = await openApp({ as: 'learner', at: 'RequestNewCertificate' });
  await press(/^Leaving/);
  portal.switches.once('GetStudentCertificateRequestList', 'refuse', 2);
  await press('Request OTP');
  await confirmCode(portal);
  await screen.findByText('The portal refused this request.');
  expect(certificateRequests(portal.world)).toHaveLength(12);

  await press('Close');
  await press('Request OTP');
  await screen.findByText('OTP Verification');
  portal.switches.once('AddCertificateRequest', 'lose');
  portal.switches.once('GetStudentCertificateRequestList', 'refuse', 2);
  await confirmCode(portal);
  await pass(3000);
  await screen.findByText('No answer came. Your answers are still here.');
  await reopenApp();
  await act(() => resetTo({ name: 'StudentHomeScreen' }, { name: 'RequestNewCertificate' }));
  await press(/^Leaving/);
  await press('Request OTP');
  await screen.findByText('Your last request has arrived after all.');
  await screen.findByText('Select Payment Gateway');
  expect(certificateRequests(portal.world)).toHaveLength(13);
});

test('what was filled in is there again after a restart, as while the code was looked up', async () => {
  const certificate = { uniqueId: '61', Title: 'Bonafide', isPaid: 'free' };
  const requirement = JSON.stringify({
    'Addressed to': 'text',
    'Needed by': 'date',
    Purpose: { requirementType: 'pickList', optionData: [{ id: 4, name: 'Visa' }] },
  });
  const params = { certificate: { ...certificate, requirement } };
  const portal = await openApp({ as: 'learner', at: 'customCertificateRequest', params });
  await type('Addressed to', 'The consul');
  await pickDay('Needed by', '2027-03-05');
  await reopenApp();
  await act(() => resetTo({ name: 'StudentHomeScreen' }, { name: 'customCertificateRequest', params }));
  await screen.findByDisplayValue('The consul');
  await press(/^Purpose/);
  await press('Visa', 'option');
  await press('Request OTP');
  await screen.findByText('OTP Verification');
  await confirmCode(portal);
  await press('Close');
  expect(certificateRequests(portal.world)[0]?.answers).toEqual({
    'Addressed to': 'The consul',
    'Needed by': expect.stringMatching(/^2027-03-05T.*Z$/),
    Purpose: 'Visa',
  });
  await waitFor(() => expect(isOpen('customCertificateRequest')).toBe(false));
  await act(() => resetTo({ name: 'StudentHomeScreen' }, { name: 'customCertificateRequest', params }));
  expect((await screen.findByLabelText('Addressed to')).props.value).toBe('');
});

test.each(['lose', 'fail'] as const)(
  'a new request beside a lost one may be another (%s)',
  async (mishap) => {
    const certificate = {
      uniqueId: '68',
      Title: 'Rank',
      isPaid: 'free',
      requirement: '{"Addressed to":"text"}',
    };
    const portal = await openApp({ as: 'learner', at: 'customCertificateRequest', params: { certificate } });
    await type('Addressed to', 'The consul');
    await press('Request OTP');
    await screen.findByText('OTP Verification');
    portal.switches.once('AddCertificateRequest', mishap);
    portal.switches.once('GetStudentCertificateRequestList', 'refuse');
    const [known] = certificateRequests(portal.world);
    if (mishap === 'fail' && known)
      // Another phone of the learner's has asked for the same meanwhile.
      certificateRequests(portal.world).unshift({
        ...known,
        id: '900',
        certificateId: '68',
        answers: { 'Addressed to': 'The consul' },
      });
    await confirmCode(portal);
    await said('No answer came. Your answers are still here.');
    await press('Send Another');
    await type('Addressed to', 'The embassy');
    await press('Request OTP');
    await screen.findByText('OTP Verification');
    await confirmCode(portal);
    await said('Success');
    const [second, first] = certificateRequests(portal.world);
    expect([first, second].map((one) => one?.answers['Addressed to'])).toEqual(['The consul', 'The embassy']);
  },
);

test('a learner chooses a semester before asking for a certificate', async () => {
  await openApp({ as: 'learner', at: 'RequestNewCertificate' });
  await act(async () => store.update('studentData', (learner) => ({ ...learner, groupId: 'NA' })));
  await press(/^Transcript/);
  await screen.findByText(/^Please select the default academic year/);
  expect(isOpen('customCertificateRequest')).toBe(false);
});

test('a fee table locks what is printed on it, and nothing that is typed', () => {
  const [table, byOffice] = readRequirement(
    JSON.stringify({
      Fees: {
        requirementType: 'feesStructure',
        optionData: [
          ['Fee', 'Amount', ''],
          ['Tuition', '', 'Fee'],
        ],
      },
      Office: { requirementType: 'feesStructure', requirementFilledBy: 'faculty', optionData: [['Fee']] },
    }),
  ) as RequirementField[];
  const cells = table?.table ?? [];
  expect(cells.map((row, at) => row.map((_, column) => isPrinted(cells, at, column)))).toEqual([
    [true, true, true],
    [false, false, true],
  ]);
  const answers = {
    Fees: [
      ['Fee', 'Amount', ''],
      ['Tuition', 'Amount', 'Fee'],
    ],
  };
  expect(problemsOf([table, byOffice] as RequirementField[], {})).toEqual({});
  expect(detailsOf([table, byOffice] as RequirementField[], answers)).toEqual({
    Fees: { type: 'feesStructure', value: answers.Fees },
    Office: { type: 'feesStructure', value: [['Fee']] },
  });
});
