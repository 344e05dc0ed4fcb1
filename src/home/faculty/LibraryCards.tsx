import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { Button, Carousel, colors, corners, gradient, Section, space, Text } from '@/components';
import books from '@/images/facultyHomeScreen/Library1.png';
import documents from '@/images/facultyHomeScreen/Library2.png';
import audio from '@/images/facultyHomeScreen/Library3.png';
import { go } from '@/navigation';

interface CardData {
  title: string;
  subtitle: string;
  button: string;
  picture: ImageSourcePropType;
  tint: string;
}

const cardData: CardData[] = [
  {
    title: 'Experience the Ease of Accessing Books',
    subtitle: 'Your Path to Learning and Explorations',
    button: 'Explore',
    picture: books,
    tint: colors.amberTint,
  },
  {
    title: 'View your E-Resources PDF Document with Ease',
    subtitle: 'Explore with Convenience',
    button: 'View',
    picture: documents,
    tint: colors.redTint,
  },
  {
    title: 'Listen your E-Resources Audio Files',
    subtitle: 'Your Path to Learning and Explorations',
    button: 'View',
    picture: audio,
    tint: colors.greenTint,
  },
];

export const LibraryCards = () => (
  <Section title="Library">
    <Carousel>
      {cardData.map(({ title, subtitle, button, picture, tint }) => (
        <View key={title} style={[styles.card, gradient(tint, colors.card)]}>
          <View style={styles.words}>
            <Text kind="heading">{title}</Text>
            <Text tone="quiet" style={styles.subtitle}>
              {subtitle}
            </Text>
            <Button kind="tint" arrow label={button} onPress={() => void go('LibraryManagement')} />
          </View>
          <Image source={picture} style={styles.picture} />
        </View>
      ))}
    </Carousel>
  </Section>
);

const styles = StyleSheet.create({
  card: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.medium,
    padding: space.page,
    borderWidth: 1,
    borderColor: colors.line,
    borderRadius: corners.card,
  },
  words: { flex: 1, gap: space.tiny },
  subtitle: { marginBottom: space.small },
  picture: { width: 108, height: 120 },
});
