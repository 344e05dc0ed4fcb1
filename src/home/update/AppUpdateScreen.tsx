import { useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useFront } from '@/api';
import { Button, colors, Spinner, space, Text } from '@/components';
import { goBack, replaceScreen, useParams } from '@/navigation';
import { askNewVersion, openStorePage } from './version';

/** Asks for an update, and gives way once the user comes back with the newer version. */
export default function AppUpdateScreen() {
  const { key } = useRoute();
  const { updateMessage, isForcefulUpdate } = useParams<'AppUpdateScreen'>();
  const [checking, setChecking] = useState(false);

  useFront(async () => {
    setChecking(true);
    const update = await askNewVersion('learnermessage');
    setChecking(false);
    if (update === null) await replaceScreen(key, 'Root');
  });

  if (checking) return <Spinner />;
  return (
    <View style={styles.page}>
      <Text center>{updateMessage}</Text>
      <Button full label="Update" onPress={() => void openStorePage()} />
      {isForcefulUpdate && <Button full kind="tint" label="Cancel" onPress={goBack} />}
    </View>
  );
}

const styles = StyleSheet.create({
  page: {
    flex: 1,
    justifyContent: 'center',
    gap: space.page,
    padding: space.large,
    backgroundColor: colors.ground,
  },
});
