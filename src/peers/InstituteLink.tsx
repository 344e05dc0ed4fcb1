import { Pressable, StyleSheet } from 'react-native';
import { appConfig } from '@/basics';
import { space, Text, touchSize } from '@/components';
import { links } from '@/platform/links';

/** The way to the public page of an institute. */
export function InstituteLink({ institute }: { institute?: string }) {
  if (!institute) return null;
  const address = `${appConfig.URL}institute/home/${encodeURIComponent(institute)}`;
  return (
    <Pressable role="link" onPress={() => void links.open(address)} style={styles.link}>
      <Text tone="blue">{institute}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  // Its room for the finger reaches over the gaps around it.
  link: {
    minHeight: touchSize,
    justifyContent: 'center',
    alignSelf: 'flex-start',
    marginVertical: -space.medium,
  },
});
