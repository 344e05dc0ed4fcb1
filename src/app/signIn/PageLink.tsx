import { Pressable, StyleSheet } from 'react-native';
import { appConfig } from '@/basics';
import { Text, touchSize } from '@/components';
import { links } from '@/platform/links';

/** Opens a page of the portal in the browser. */
export function PageLink({ text, page }: { text: string; page: string }) {
  return (
    <Pressable role="link" onPress={() => void links.open(appConfig.URL + page)} style={styles.link}>
      <Text tone="blue" style={styles.text}>
        {text}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  link: { minHeight: touchSize, justifyContent: 'center' },
  text: { fontSize: 14, textDecorationLine: 'underline' },
});
