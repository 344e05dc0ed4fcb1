/*
 * Puts a scan button next to the bell and opens the scanner only after a position has been found.
 * A press first settles the permission, with dialogs if need be, then takes a position, then
 * navigates; an error on the way ends in one message. The position isn't passed on, as
 * LibraryEntry takes a fresh one for each scan.
 */
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { View } from 'react-native';
import { confirm, show, toast } from '@/basics';
import { HeaderButton } from '@/components';
import { Bell, go } from '@/navigation';
import { links } from '@/platform/links';
import { position } from '@/platform/position';
import { useAccount } from '@/storage';
import { memberOf } from '../members';

export const noPosition = toast('Please turn on your Location Service before scan');

/** Whether the position may be used; asks as often as the user wants to be asked. */
async function mayLocate(): Promise<boolean> {
  const answer = await position.permission();
  if (answer === 'granted') return true;
  if (answer === 'blocked') {
    const opens = await confirm({
      title: 'Permission Blocked',
      message: 'Enable location permission from settings.',
      yes: 'Open Settings',
      no: 'Cancel',
    });
    // The answer is false even after the settings were opened, so the button has to be pressed
    // again on return.
    if (opens) await links.openSettings();
    return false;
  }
  const again = await confirm({
    title: 'Permission Denied',
    message: 'We need your location. Try again?',
    yes: 'Ask Again',
    no: 'Cancel',
  });
  // Starts over with a new permission request; "Cancel" ends the chain with false.
  return again && mayLocate();
}

/** Beside the bell of the library: leads to the scanner at its doors once the device knows where it is. */
export function ScanButton() {
  const { entry } = memberOf(useAccount().kind);
  const [locating, setLocating] = useState(false);
  const library = useNavigation().getParent();
  const open = async () => {
    setLocating(true);
    try {
      if (!(await mayLocate())) return;
      // Only success matters here: a failure throws and keeps the scanner closed.
      await position.current();
      // Finding a position can take a while, and whoever has left the library meanwhile isn't
      // pulled to the scanner. Without a parent navigator the test gives undefined, which counts
      // as still there.
      if (library?.isFocused() !== false) await go(entry);
    } catch {
      show(noPosition);
    } finally {
      // Runs after the early return too, so the button stops loading when permission is refused.
      setLocating(false);
    }
  };
  return (
    <View style={{ flexDirection: 'row' }}>
      <HeaderButton
        icon="qrcode"
        label="Enter or leave the library"
        loading={locating}
        onPress={() => void open()}
      />
      <Bell />
    </View>
  );
}
