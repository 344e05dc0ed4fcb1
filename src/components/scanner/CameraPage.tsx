import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type BackCamera, type Code, CodeCamera } from '@/platform/codeCamera';
import { device } from '@/platform/device';
import { Button } from '../buttons/Button';
import { colors } from '../theme';
import { AimingFrame } from './AimingFrame';
import { liesInFrame, type ScannerKind, square } from './kinds';
import type { ScannerProps } from './Scanner';
import { useForeground } from './useForeground';
import { usePinch } from './usePinch';

/** iPhones report two codes in view in turn, many times a second; nobody swaps them so fast. */
const inTurn = 300;

interface CameraPageProps extends ScannerProps {
  kind: ScannerKind;
  camera: BackCamera;
  onMissing: () => void;
}

export function CameraPage(props: CameraPageProps) {
  const { kind, camera, onMissing, onRead, onSight, isScanner, reset, isActive } = props;
  const inForeground = useForeground();
  const view = useRef({ width: 0, height: 0 });
  const [zoom, setZoom] = useState(() => kind.startZoom(camera));
  const pinch = usePinch(zoom, (began, factor) => setZoom(kind.pinchedZoom(began, factor, camera)));

  /** A code that stays in front of the camera is handed over once. */
  const lastValue = useRef<string>(undefined);
  /** When each was last seen. */
  const seen = useRef(new Map<string, number>());
  const forget = () => {
    lastValue.current = undefined;
    seen.current.clear();
  };
  useEffect(() => {
    if (reset) forget();
  }, [reset]);

  const aimedAt = ({ frame }: Code) =>
    !device.isAndroid || !kind.onlyInFrame || liesInFrame(view.current, kind.frame ?? square, frame);

  const read = ([code]: Code[]) => {
    if (!code?.value || !aimedAt(code)) return;
    onSight?.(code.value, !!code.typed);
    const stays = Date.now() - (seen.current.get(code.value) ?? 0) < inTurn;
    seen.current.set(code.value, Date.now());
    if ((code.value === lastValue.current || stays) && !code.typed) return;
    onRead?.(code.value);
    lastValue.current = code.value;
  };

  return (
    <View
      testID="camera-page"
      onLayout={({ nativeEvent }) => {
        view.current = nativeEvent.layout;
      }}
      style={styles.page}
      {...(kind.pinchOn === 'scanner' && pinch)}
    >
      <View style={styles.page} {...(kind.pinchOn === 'picture' && pinch)}>
        <CodeCamera
          active={isActive && inForeground}
          zoom={zoom}
          onCodes={read}
          onMissing={onMissing}
          symbologies={kind.symbologies}
          style={styles.page}
        />
      </View>
      <AimingFrame cornersOnly={isScanner} frame={kind.frame} />
      {!isScanner && (
        <View style={styles.reset}>
          <Button label="Reset" kind="tint" onPress={forget} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.black },
  reset: { position: 'absolute', bottom: 20, alignSelf: 'center' },
});
