import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { BottomSheet, Button, colors, Icon, space, Text, touchSize } from '@/components';
import picture from '@/images/academicPlaning/updateImage.png';
import { store, useSignedIn } from '@/storage';
import { askNewVersion, mayPrompt, type NewVersion, openStorePage, postponePrompt } from './version';

type Audience = Parameters<typeof askNewVersion>[0];

/** On a home screen: offers a newer version each time the home comes into view, unless that was put off lately. */
export function UpdatePrompt({ audience }: { audience: Audience }) {
  const [update, setUpdate] = useState<NewVersion | null>();
  useFocusEffect(
    useCallback(() => {
      let inView = true;
      if (mayPrompt(store.now()))
        void askNewVersion(audience).then((found) => found && inView && setUpdate(found));
      return () => {
        inView = false;
      };
    }, [audience]),
  );

  const close = () => {
    void postponePrompt();
    setUpdate(null);
  };
  return (
    <BottomSheet
      open={Boolean(update)}
      close={() => {}}
      WrapperComponent={() => update && <UpdateSheet update={update} onClose={close} />}
    />
  );
}

function UpdateSheet({ update, onClose }: { update: NewVersion; onClose: () => void }) {
  const isLearner = useSignedIn()?.kind === 'learner';
  const points = [update.message, ...(isLearner ? [] : update.points)].filter(Boolean);
  return (
    <View style={styles.sheet}>
      <View style={styles.head}>
        <Text kind="title" style={styles.title}>
          Update your App
        </Text>
        <Pressable role="button" aria-label="Close" onPress={onClose} style={styles.close}>
          <Icon name="x-circle" size={22} color={colors.quiet} />
        </Pressable>
      </View>
      <View style={styles.line} />
      <View style={styles.news}>
        <View style={styles.points}>
          <Text kind="heading">What's New</Text>
          {points.map((point) => (
            <Text key={point}>{`•  ${point}`}</Text>
          ))}
          <Text tone="quiet">{`Version: ${update.version}`}</Text>
        </View>
        <Image source={picture} resizeMode="contain" style={styles.picture} />
      </View>
      <Button
        full
        label="Update"
        onPress={() => {
          onClose();
          void openStorePage();
        }}
      />
      <Button full kind="tint" label="Remind Me Later" onPress={onClose} />
    </View>
  );
}

const styles = StyleSheet.create({
  sheet: { gap: space.medium, paddingHorizontal: space.page, paddingBottom: space.page },
  head: { flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1 },
  close: { width: touchSize, height: touchSize, alignItems: 'center', justifyContent: 'center' },
  line: { height: 1, backgroundColor: colors.line },
  news: { flexDirection: 'row', gap: space.medium },
  points: { flex: 1, gap: space.small },
  picture: { width: 88, height: 88, transform: [{ rotate: '300deg' }] },
});
