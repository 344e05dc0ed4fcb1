import type { Drawn, System } from './screen';

const movement = 100;

/** Lets dialogs stand above the screen and tells them so. */
export function createDialogs(system: System, happen: (drawn: Drawn, event: string) => void) {
  /** In the order of their opening, each with what it stands on. */
  const standing = new Map<number, number>();
  const asked = new Set<number>();

  /** An iPhone forgets a dialog that wants to stand where another one is. */
  const isRefused = (place: number) => system === 'ios' && [...standing.values()].includes(place);

  function leave(tag: number) {
    asked.delete(tag);
    setTimeout(() => standing.delete(tag), movement);
  }

  function meet(dialog: Drawn, place: number) {
    const { tag, props } = dialog;
    if (props.visible === false) {
      if (!asked.has(tag) || !standing.has(tag)) return;
      leave(tag);
      setTimeout(happen, movement, dialog, 'topDismiss');
    } else if (!asked.has(tag)) {
      asked.add(tag);
      if (isRefused(place)) return;
      standing.set(tag, place);
      setTimeout(happen, movement, dialog, 'topShow');
    }
  }

  /** Takes the dialogs that are drawn now. */
  function update(root: Drawn[]) {
    const drawn = new Set<number>();
    const look = (views: Drawn[], place: number) => {
      for (const view of views) {
        if (isDialog(view)) {
          drawn.add(view.tag);
          meet(view, place);
        }
        look(view.children, isDialog(view) ? view.tag : place);
      }
    };
    look(root, 0);
    for (const tag of asked) if (!drawn.has(tag)) leave(tag);
  }

  return { update, last: () => [...standing.keys()].at(-1) };
}

export const isDialog = ({ name }: Drawn) => name === 'RCTModalHostView';
