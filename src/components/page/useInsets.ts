import { useContext } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

const none = { top: 0, right: 0, bottom: 0, left: 0 };

/** Room that the phone's edges take; none where no provider stands above, as in a test. */
export const useInsets = () => useContext(SafeAreaInsetsContext) ?? none;
