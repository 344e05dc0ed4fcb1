import { type Reply, send } from '@/api';
import { appConfig, listIn, settings, textIn } from '@/basics';
import { device } from '@/platform/device';
import { links } from '@/platform/links';
import { type Stored, store } from '@/storage';

export interface NewVersion {
  version: number;
  message: string;
  points: string[];
}

const pause = 36 * 60 * 60 * 1000;

const ownBuild = () => (device.isIos ? appConfig.currentIOSAppVersion : appConfig.currentAppVersion);

const publishedBuild = (reply: Reply) =>
  Number.parseInt(device.isIos ? reply.iosVersion : reply.appversion, 10);

/** The published version when it is newer than this one, null when it isn't, nothing without a usable answer. */
export async function askNewVersion(
  audience: 'learnermessage' | 'instructormessage',
): Promise<NewVersion | null | undefined> {
  const { APIResult: reply } = await send({
    account: 'none',
    path: 'app/version.php',
    action: 'appupdatewithmessage',
  });
  const version = publishedBuild(reply ?? {});
  if (Number.isNaN(version)) return undefined;
  if (version <= ownBuild()) return null;
  const points = listIn(reply.updateds).map(textIn).filter(Boolean);
  return { version, message: textIn(reply[audience]), points };
}

/** After a closed prompt the user is left alone for a while. */
export const mayPrompt = ({ lastUpdate }: Stored, now = Date.now()) =>
  !lastUpdate || now - Number(lastUpdate) > pause;

export const postponePrompt = () => store.set('lastUpdate', String(Date.now()));

export const openStorePage = () =>
  links.open(device.isIos ? settings.iosStorePage : settings.androidStorePage);
