import { randomBytes } from 'node:crypto';
import type { World } from '#portal/world';
import { type TeachingSession, teaching } from './teachingSessions';

/** The teacher's screen shows a code for ten seconds; the rest is for a slow network. */
const lifetime = 20_000;

/** A new code for the teacher's screen. */
export function showCode(world: World, session: TeachingSession): string {
  const text = randomBytes(12).toString('hex');
  session.qrCodes.push({ text, shownAt: world.now() });
  return text;
}

/** The session whose code this is; nothing when it is no code, or an old one. */
export const sessionOfCode = (world: World, code: unknown) =>
  teaching(world).sessions.find(({ qrCodes }) =>
    qrCodes.some(
      ({ text, shownAt }) => text === code && world.now().getTime() - shownAt.getTime() < lifetime,
    ),
  );
