/*
 * Keeps the one-time codes that a learner confirms before a request for a certificate is accepted.
 * A code goes from sent to confirmed to used: one handler appends it, the other confirms it, and
 * takeConfirmedCode spends it when the request is added. The list is only appended to, so a search
 * from the end finds a learner's newest code.
 */
import { randomInt } from 'node:crypto';
import { failed, type Handlers, ok, own } from '#portal/handlers';
import { base64 } from '#portal/text';
import { part, type World } from '#portal/world';

interface Code {
  id: string;
  learnerId: string;
  /** As the learner's e-mail says it. */
  digits: string;
  state: 'sent' | 'confirmed' | 'used';
}

const codes = part((): Code[] => []);

/** The code in the last e-mail to an account. */
export const mailedCode = (world: World, userName: string) =>
  codes(world).findLast(({ learnerId }) => learnerId === world.accountNamed(userName)?.id)?.digits;

/** A request is taken once for each confirmed code. */
export function takeConfirmedCode(world: World, learnerId: string) {
  const code = codes(world).findLast((one) => one.learnerId === learnerId && one.state === 'confirmed');
  if (code) code.state = 'used';
  return code !== undefined;
}

/** The codes that confirm a request for a certificate. */
export const certificateCodes: Handlers = {
  'api-app/instructor/certificate.php': {
    generateOtpCertificateRequest: own('userId', ({ account, world }) => {
      const id = `OTP-${codes(world).length + 1}-${account.id}`;
      // The upper bound is excluded, so the number lies between 0 and 999999, and 4821 becomes
      // "004821".
      const digits = String(randomInt(1_000_000)).padStart(6, '0');
      codes(world).push({ id, learnerId: account.id, digits, state: 'sent' });
      return ok({ uniqueId: base64(id), message: 'OTP sent successfully.' });
    }),
    VerifyCertificateOTP: ({ payload, account, world }) => {
      const code = codes(world).find(
        ({ id, learnerId }) => id === payload.uniqueId && learnerId === account.id,
      );
      // Asking again makes an earlier code that is still unconfirmed useless, as only the newest
      // one passes.
      const isLast = code === codes(world).findLast(({ learnerId }) => learnerId === account.id);
      if (!code || !isLast || base64(code.digits) !== payload.userEnteredOtp) return failed('Invalid OTP.');
      // A code that is used stays used, though verifying it again still answers with success.
      if (code.state === 'sent') code.state = 'confirmed';
      return ok({ status: 'success', message: 'OTP verified successfully.' });
    },
  },
};
