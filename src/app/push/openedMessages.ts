import { homeRoutes, resetTo, setFlags } from '@/navigation';
import type { PushMessage } from '@/platform/push';
import { accountKind, store } from '@/storage';
import { isKeptOut } from '../openHome';
import { type PushMessageData, pushTargets } from './pushTargets';

/** Older messages carry both fields inside a JSON text. */
function dataOf({ data = {} }: PushMessage): Partial<PushMessageData> {
  if (data.moduleName || !data.message) return data;
  try {
    const { body } = JSON.parse(data.message);
    return (typeof body === 'string' ? JSON.parse(body) : body) ?? {};
  } catch {
    return {};
  }
}

/** Opens what a push message is about, with the account's home below it. */
export async function handleInitialNotification(message: PushMessage | null): Promise<void> {
  await store.open();
  const kind = accountKind(store.now());
  if (!message || !kind || isKeptOut()) return;
  const { moduleName = '', uniqueId = '' } = dataOf(message);
  const targets = pushTargets[kind];
  const target = Object.hasOwn(targets, moduleName) ? targets[moduleName] : undefined;
  if (!target || (target.needsItem && !uniqueId)) return;
  setFlags(target.flags?.(String(uniqueId), message.notification?.title ?? '') ?? {});
  await resetTo(
    { name: homeRoutes[kind] },
    { name: target.route, params: target.params?.(String(uniqueId)) },
  );
}
