import { StyleSheet, View } from 'react-native';
import { useNarrow } from '../page/useNarrow';
import { Text } from '../text/Text';
import { space } from '../theme';

export interface CaptionedFigure {
  label: string;
  value: string | number;
}

export interface FiguresProps {
  figures: CaptionedFigure[];
  /** How many stand beside each other. */
  columns?: 2 | 3;
}

/** Numbers in columns, each with its caption below; in one column where too few letters fit. */
export function Figures({ figures, columns = 2 }: FiguresProps) {
  const narrow = useNarrow();
  return (
    <View style={styles.all}>
      {figures.map(({ label, value }) => (
        <View key={label} style={[styles.figure, { width: narrow ? '100%' : `${100 / columns}%` }]}>
          <Text kind={columns === 3 ? 'strong' : 'heading'} style={styles.number}>
            {value}
          </Text>
          <Text tone="quiet" style={styles.caption}>
            {label}
          </Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  all: { flexDirection: 'row', flexWrap: 'wrap', rowGap: space.medium },
  figure: { paddingRight: space.small },
  number: { fontVariant: ['tabular-nums'] },
  caption: { fontSize: 14 },
});
