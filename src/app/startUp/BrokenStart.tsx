import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { handleLogout } from '@/account';
import { queryClient } from '@/api';
import { Button, colors, ErrorState, space } from '@/components';

/** When not even the frame can be drawn: what the device keeps of the account may be the reason. */
export function BrokenStart({ onRetry }: { onRetry: () => void }) {
  const [leaving, setLeaving] = useState(false);
  const retry = () => {
    queryClient.clear();
    onRetry();
  };
  const leave = async () => {
    setLeaving(true);
    await handleLogout();
    onRetry();
  };
  return (
    <View style={styles.page}>
      <ErrorState text="The application can't be shown. Please try again, or sign out." onRetry={retry} />
      <Button kind="plain" label="Sign Out" loading={leaving} onPress={leave} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.small,
    backgroundColor: colors.ground,
  },
});
