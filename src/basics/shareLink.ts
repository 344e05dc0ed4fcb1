import { links } from '@/platform/links';
import { show, toast } from './notices';

/** Hands a link to another application. Where the browser can only copy it, the user is told so. */
export function shareLink(address: string): void {
  links.share(address).then(
    (how) => how === 'copied' && show(toast('The link has been copied.')),
    // The user has changed their mind.
    () => {},
  );
}
