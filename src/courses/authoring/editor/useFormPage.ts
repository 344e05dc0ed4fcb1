import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';

/** A page that is called by what is done on it. Gives what closes it when that is done. */
export function useFormPage(title: string) {
  const navigation = useNavigation();
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title]);
  return () =>
    // Once the form knows that it is saved; and the user may have left in the meantime.
    setTimeout(() => {
      if (navigation.isFocused()) navigation.goBack();
    });
}
