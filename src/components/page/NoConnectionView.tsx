import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { show, toast } from '@/basics';
import { onBack } from '@/platform/backButton';
import { Button } from '../buttons/Button';
import { Icon } from '../pictures/Icon';
import { Text } from '../text/Text';
import { colors, space } from '../theme';

/** Shown while the device is offline, as a page or in place of a screen's content. */
export function NoConnectionView({ onRetry }: { onRetry?: () => void }) {
  const navigation = useContext(NavigationContext);
  // Back does nothing here, but goes on working on a screen that lies above.
  useEffect(() => onBack(() => navigation?.isFocused() ?? true), [navigation]);

  const retry = () => {
    show({ ...toast('Please check your internet connection!'), atTop: true });
    onRetry?.();
  };
  return (
    <View style={styles.page}>
      <Icon name="broadcast-tower" size={72} color={colors.quiet} />
      <Text kind="title" role="heading" center>
        No Internet Connection
      </Text>
      <Text tone="quiet" center>
        Please check your internet connection and try again.
      </Text>
      <View>
        <Button label="Retry" onPress={retry} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.page,
    padding: space.large,
    backgroundColor: colors.white,
  },
});
