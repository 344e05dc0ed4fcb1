import { StyleSheet, View } from 'react-native';
import { filesIn } from '@/basics';
import { colors, corners, Icon, type IconName, Picture } from '@/components';

const isPicture = (address = '') => /\.(jpg|jpeg|png)$/.test(address);

/** The address of the first file, where that is a picture. */
export const coverIn = (folder: unknown, files: unknown) => {
  const [first] = filesIn(folder, files);
  return first && isPicture(first.name) ? first.uri : undefined;
};

interface Props {
  source?: string;
  /** Drawn where there is no picture. */
  icon: IconName;
}

export const Cover = ({ source, icon }: Props) => (
  <View style={styles.cover}>
    <Picture
      source={isPicture(source) ? source : undefined}
      width={60}
      height={84}
      fallback={<Icon name={icon} size={26} color={colors.blue} />}
    />
  </View>
);

const styles = StyleSheet.create({
  cover: { borderRadius: corners.status, overflow: 'hidden', alignSelf: 'flex-start' },
});
