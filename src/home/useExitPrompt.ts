import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { commonFunction } from '@/basics';
import { onBack } from '@/platform/backButton';
import { device } from '@/platform/device';

/** On a home screen the phone's back button asks before it leaves; in a browser it just leaves the page. */
export function useExitPrompt() {
  const navigation = useNavigation();
  useEffect(() => {
    if (device.isAndroid) return onBack(() => commonFunction.handleBackPress(navigation));
  }, [navigation]);
}
