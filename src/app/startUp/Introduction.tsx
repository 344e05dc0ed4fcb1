import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button, Carousel, colors, space, Text } from '@/components';
import academic from '@/images/splash1.png';
import access from '@/images/splash2.png';
import collaboration from '@/images/splash3.png';

const slides = [
  {
    picture: academic,
    heading: 'ACADEMIC MANAGEMENT',
    body: 'Enables automation and streamlining of academic activities',
  },
  {
    picture: access,
    heading: 'QUICK ACCESS',
    body: 'Academic data at your fingertips! Quick Access lets you better protect your students and staff with instant access.',
  },
  {
    picture: collaboration,
    heading: 'COLLABORATION',
    body: 'Collaborate with peers! Learn and share knowledge across boundaries.',
  },
];

/** Three slides about the application, swiped by hand. */
export function Introduction({ onEnd }: { onEnd: () => void }) {
  const [activeSlideIndex, setActive] = useState(0);
  const insets = useSafeAreaInsets();
  const onLastSlide = activeSlideIndex === slides.length - 1;

  return (
    <View style={[styles.page, { paddingTop: insets.top, paddingBottom: insets.bottom + space.page }]}>
      <Carousel onChange={setActive} style={styles.slides}>
        {slides.map(({ picture, heading, body }) => (
          <View key={heading} style={styles.slide}>
            <Image source={picture} resizeMode="contain" style={styles.picture} />
            <Text tone="quiet">Welcome To orvastine</Text>
            <Text kind="title" center>{`${heading} `}</Text>
            <Text center>{body}</Text>
          </View>
        ))}
      </Carousel>
      <View style={styles.end}>
        {onLastSlide ? (
          <Button label="Get Started" icon="arrow-right" onPress={onEnd} />
        ) : (
          <Button kind="plain" label="Skip" onPress={onEnd} />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.card },
  slides: { flex: 1 },
  slide: { flex: 1, justifyContent: 'center', alignItems: 'center', gap: space.medium, padding: space.large },
  picture: { width: '100%', maxWidth: 320, height: 280 },
  end: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    paddingHorizontal: space.page,
    minHeight: 48,
    paddingTop: space.page,
  },
});
