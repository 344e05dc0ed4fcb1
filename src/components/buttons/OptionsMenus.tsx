import { type ReactNode, useState } from 'react';
import { Image, type ImageSourcePropType, type ImageStyle, Pressable, type StyleProp } from 'react-native';
import { phoneMenu } from '@/platform/phoneMenu';
import { touchSize } from '../theme';
import { Menu, MenuSheet } from './Menu';

interface Options {
  options: string[];
  /** What each option does, at the same place; one without an action only closes the menu. */
  actions: ((() => void) | null | undefined)[];
}

const itemsOf = ({ options, actions }: Options, destructive?: number) =>
  options.map((label, at) => ({
    label,
    danger: at === destructive,
    onPress: () => actions[at]?.(),
  }));

/** A `Menu` given as two lists. */
export const CustomOptionsMenu = (given: Options) => <Menu items={itemsOf(given)} />;

interface PopupMenuProps extends Options {
  destructiveIndex?: number;
  /** The picture that opens the menu, or any other element. */
  button?: ImageSourcePropType;
  buttonStyle?: StyleProp<ImageStyle>;
  customButton?: ReactNode;
}

/** The phone's own menu, where it has one, behind a picture or an element; its last option is the way out. */
export function PopupMenu({ destructiveIndex, button, buttonStyle, customButton, ...given }: PopupMenuProps) {
  const [open, setOpen] = useState(false);
  const items = itemsOf(given, destructiveIndex);
  const show = async () => {
    if (!phoneMenu) return setOpen(true);
    items[await phoneMenu(given.options, destructiveIndex)]?.onPress();
  };
  return (
    <>
      <Pressable
        role="button"
        aria-label="Options"
        onPress={show}
        style={{ minWidth: touchSize, minHeight: touchSize }}
      >
        {button ? <Image source={button} style={buttonStyle} /> : customButton}
      </Pressable>
      <MenuSheet items={items} label="Options" open={open} onClose={() => setOpen(false)} />
    </>
  );
}
