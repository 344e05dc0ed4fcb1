import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { show, snackbar } from '@/basics';
import { resetTo } from '@/navigation';
import { handleLogout } from './session';

/** Another tab of the browser may just be signing in, which empties the device for a moment. */
const patience = 1000;

async function leave() {
  if ((await handleLogout()) === '200') await resetTo({ name: 'LoginScreen' });
  else show(snackbar('Something went wrong, Please re-login & try again.', 'long'));
}

/** In the place of a home whose account record is gone: there is nothing to show and nobody to ask for. */
export function WithoutRecord() {
  useFocusEffect(
    useCallback(() => {
      const timer = setTimeout(leave, patience);
      return () => clearTimeout(timer);
    }, []),
  );
  return null;
}
