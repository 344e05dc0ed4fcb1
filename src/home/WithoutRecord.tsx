import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { resetTo } from '@/app/navigation';
import { handleLogout } from '@/app/session';
import { show, snackbar } from '@/components/notices';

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
