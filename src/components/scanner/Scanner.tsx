import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type BackCamera, backCamera, cameraPermission } from '@/platform/codeCamera';
import { Spinner } from '../page/Spinner';
import { Text } from '../text/Text';
import { space } from '../theme';
import { CameraPage } from './CameraPage';
import type { ScannerKind } from './kinds';

export interface ScannerProps {
  /** Given the text of each newly read code. */
  onRead?: (value: string) => void;
  /** Given a code each time that it is seen, also while it stays in view, and whether it was typed. */
  onSight?: (value: string, typed: boolean) => void;
  /** Corner marks to aim with; otherwise a plain square and a "Reset" button. */
  isScanner: boolean;
  /** Each change to a true value lets the last code be read again. */
  reset?: unknown;
  /** The camera runs only while this is true and the application is in the foreground. */
  isActive: boolean;
}

export function Scanner({ kind, ...props }: ScannerProps & { kind: ScannerKind }) {
  const [permission, setPermission] = useState<'granted' | 'denied'>();
  const [camera, setCamera] = useState<BackCamera | null>();

  useEffect(() => {
    void cameraPermission().then(setPermission);
    void backCamera().then(setCamera);
  }, []);

  if (!permission || camera === undefined) {
    return (
      <Message text="Requesting camera permission...">
        <Spinner large />
      </Message>
    );
  }
  if (!camera) return <Message text="No Camera Device Found" />;
  if (permission === 'denied') {
    return <Message text="Please turn on camera access in your settings to proceed" />;
  }
  return <CameraPage {...props} kind={kind} camera={camera} onMissing={() => setCamera(null)} />;
}

const Message = ({ text, children }: { text: string; children?: ReactNode }) => (
  <View style={styles.message}>
    {children}
    <Text center>{text}</Text>
  </View>
);

const styles = StyleSheet.create({
  message: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.medium,
    padding: space.large,
  },
});
