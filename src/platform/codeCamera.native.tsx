import { lazy, Suspense } from 'react';
import { Platform, View } from 'react-native';
import type { BackCamera, CodeCameraProps } from './codeCamera';
import { symbologies as all } from './symbologies';

const CameraView = lazy(async () => ({ default: (await import('expo-camera')).CameraView }));

/**
 * The camera takes a share of its range: on Android of the factor itself, on an iPhone of its logarithm.
 * Factor 1 is its start whatever the range.
 */
function shareOfRange(factor: number): number {
  const largest = 10;
  const share = Platform.OS === 'ios' ? Math.log(factor) / Math.log(largest) : (factor - 1) / (largest - 1);
  return Math.min(Math.max(share, 0), 1);
}

export async function cameraPermission(): Promise<'granted' | 'denied'> {
  const { Camera } = await import('expo-camera');
  return (await Camera.requestCameraPermissionsAsync()).granted ? 'granted' : 'denied';
}

/** The library doesn't tell the zoom factors; a missing camera shows when it is opened. */
export async function backCamera(): Promise<BackCamera | null> {
  return {};
}

export function CodeCamera(props: CodeCameraProps) {
  const { active, zoom, onCodes, onReady, onMissing, symbologies = all, style } = props;
  return (
    <View style={[{ overflow: 'hidden', backgroundColor: '#000000' }, style]}>
      {active && (
        <Suspense fallback={null}>
          <CameraView
            style={{ flex: 1 }}
            facing="back"
            zoom={shareOfRange(zoom)}
            barcodeScannerSettings={{ barcodeTypes: [...symbologies] }}
            onBarcodeScanned={({ data, bounds }) =>
              onCodes([{ value: data, frame: { ...bounds.origin, ...bounds.size } }])
            }
            onCameraReady={onReady}
            onMountError={onMissing}
          />
        </Suspense>
      )}
    </View>
  );
}
