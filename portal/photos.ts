import type { Account } from './institute/people';
import type { World } from './world';

const pictureTypes: [type: string, ending: string, firstBytes: string][] = [
  ['image/png', 'png', '89504e47'],
  ['image/jpeg', 'jpg', 'ffd8ff'],
  ['image/bmp', 'bmp', '424d'],
  ['image/gif', 'gif', '474946'],
];

/** Makes an uploaded picture the account's photo and gives its address; nothing when it is no picture. */
export function keepPhoto(world: World, account: Account, bytes: Uint8Array): string | undefined {
  const start = Buffer.from(bytes.subarray(0, 4)).toString('hex');
  const type = pictureTypes.find(([, , first]) => start.startsWith(first));
  if (!type) return undefined;
  const path = world.keepFile({ name: `${account.id}.${type[1]}`, type: type[0], bytes }, 'pictures/dp');
  account.picture = path.replace('pictures/dp/', '');
  return world.photoUrl(account.picture);
}
