import { View } from 'react-native';
import { Text } from '../text/Text';
import { space } from '../theme';
import { ProgressBar } from './ProgressBar';

/** How far files are on their way, which can take minutes on a weak network. `percent` is 0 while they are prepared. */
export function UploadProgress({ percent }: { percent: number }) {
  return (
    <View style={{ gap: space.small }}>
      <Text kind="note" tone="quiet" center>
        {percent === 0 ? 'Preparing the file' : `${percent}% sent. Please stay on this page.`}
      </Text>
      <ProgressBar value={percent / 100} label="Upload" />
    </View>
  );
}
