import { useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { VideoPlayer } from '@/platform/VideoPlayer';
import { Button } from '../buttons/Button';
import { Text } from '../text/Text';

interface Props {
  address: string;
  /** Read out in place of the picture. */
  label: string;
  /** Tells that it failed; without it a line below does. */
  onFailed?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A film or sound of the portal. Where the connection broke off, it goes on when the user says so. */
export function FilmView({ address, label, onFailed, style }: Props) {
  const [from, setFrom] = useState(0);
  const [attempt, setAttempt] = useState(1);
  const [failed, setFailed] = useState(false);
  const fail = (at: number) => {
    // A second failure may come before it has started again.
    setFrom((known) => at || known);
    setFailed(true);
    onFailed?.();
  };
  const retry = () => {
    setFailed(false);
    setAttempt(attempt + 1);
  };
  return (
    <>
      <VideoPlayer key={attempt} address={address} label={label} from={from} onError={fail} style={style} />
      {failed && (
        <>
          {!onFailed && (
            <Text role="alert" tone="red" center>
              This could not be loaded. Please try again.
            </Text>
          )}
          <Button full kind="tint" icon="redo" label="Retry" onPress={retry} />
        </>
      )}
    </>
  );
}
