import { useState } from 'react';
import {
  Image,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  StyleSheet,
  View,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '@/components/Button';
import { Text } from '@/components/Text';
import { colors, space } from '@/components/theme';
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
  const [width, setWidth] = useState(0);
  const [activeSlideIndex, setActive] = useState(0);
  const insets = useSafeAreaInsets();
  const onLastSlide = activeSlideIndex === slides.length - 1;
  const follow = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
    width > 0 && setActive(Math.round(nativeEvent.contentOffset.x / width));

  return (
    <View
      style={[styles.page, { paddingTop: insets.top, paddingBottom: insets.bottom + space.page }]}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      <ScrollView
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={32}
        style={styles.slides}
        onScroll={follow}
      >
        {slides.map(({ picture, heading, body }) => (
          <View key={heading} style={[styles.slide, { width }]}>
            <Image source={picture} resizeMode="contain" style={styles.picture} />
            <Text tone="quiet">Welcome To orvastine</Text>
            <Text kind="title" center>{`${heading} `}</Text>
            <Text center>{body}</Text>
          </View>
        ))}
      </ScrollView>
      <View style={styles.dots}>
        {slides.map(({ heading }, index) => (
          <View key={heading} style={[styles.dot, index === activeSlideIndex && styles.activeDot]} />
        ))}
      </View>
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
  slide: { justifyContent: 'center', alignItems: 'center', gap: space.medium, padding: space.large },
  picture: { width: '100%', maxWidth: 320, height: 280 },
  dots: { flexDirection: 'row', justifyContent: 'center', gap: space.small, paddingVertical: space.page },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: colors.line },
  activeDot: { width: 24, backgroundColor: colors.blue },
  end: { flexDirection: 'row', justifyContent: 'flex-end', paddingHorizontal: space.page, minHeight: 48 },
});
