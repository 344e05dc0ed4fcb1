import { useNavigation, useRoute } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { closeScreen, type RouteName } from '@/navigation';

/** A page that is called by what is done on it. Gives what closes it when that is done. */
export function useFormPage(title: string) {
  const navigation = useNavigation();
  const { name, key } = useRoute();
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title]);
  // Once the form knows that it is saved.
  return () => setTimeout(() => closeScreen(name as RouteName, key));
}
