import { useState } from 'react';
import { commonFunction } from '@/basics';
import { logoutSession } from '../session';

/** Signs out at a tap; when that fails the user stays where they are and can try again. */
export function useLogoutSession(how?: Parameters<typeof logoutSession>[0]) {
  const [leaving, setLeaving] = useState(false);
  const leave = async () => {
    setLeaving(true);
    try {
      await logoutSession(how);
    } catch (error) {
      commonFunction.log('Error during logout:', error);
      setLeaving(false);
    }
  };
  return { leave, leaving };
}
