import { StyleSheet, View } from 'react-native';
import { colors, ErrorState } from '@/components';

/** For whoever builds the application: nobody could sign in with this build. */
export const WithoutPortal = () => (
  <View style={styles.page}>
    <ErrorState text="This build doesn't know its portal server. Build it again with EXPO_PUBLIC_PORTAL_URL set to the server's address." />
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'center', backgroundColor: colors.ground },
});
