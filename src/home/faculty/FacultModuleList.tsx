import { Pressable, StyleSheet, View } from 'react-native';
import { corners, Icon, Section, space, Text, tones } from '@/components';
import { Strip } from '../Strip';
import { type ModuleCard, moduleCards, openModule } from './moduleCards';

/** A shortcut to each feature for staff. */
export const FacultModuleList = () => (
  <Section title="Modules">
    <Strip items={moduleCards} render={(card) => <Tile {...card} />} />
  </Section>
);

const Tile = ({ label, screenName, iconName, tone }: ModuleCard) => (
  <Pressable
    role="button"
    aria-label={label}
    onPress={() => openModule(screenName)}
    style={({ pressed }) => [styles.tile, pressed && { opacity: 0.7 }]}
  >
    <View style={[styles.icon, { backgroundColor: tones[tone].tint }]}>
      <Icon name={iconName} size={22} color={tones[tone].text} />
    </View>
    <Text center>{label}</Text>
  </Pressable>
);

const styles = StyleSheet.create({
  tile: { width: 92, alignItems: 'center', gap: space.small },
  icon: {
    width: 60,
    height: 60,
    borderRadius: corners.card,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
