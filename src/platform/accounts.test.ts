/*
 * Feeds `emailInToken` with made-up tokens; whatever holds no usable address must give `undefined`
 * instead of throwing.
 */
import { emailInToken } from './appleAccount';

/**
 * With "ÿÿÿ" the payload contains `_`, which plain base64 lacks.
 */
const token = (payload: string) => `header.${Buffer.from(payload).toString('base64url')}.signature`;

test.each([
  ['an address', token('{"email":"zoë.ÿÿÿ@example.org"}'), 'zoë.ÿÿÿ@example.org'],
  ['no address', token('{"sub":"1"}'), undefined],
  ['an address that is no text', token('{"email":true}'), undefined],
  ['no token at all', 'nonsense', undefined],
])('finds the e-mail in an identity token with %s', (_, identityToken, email) => {
  expect(emailInToken(identityToken)).toBe(email);
});
