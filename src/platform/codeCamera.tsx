import { useEffect, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, TextInput, View, type ViewStyle } from 'react-native';
import { symbologies as all, type Symbology } from './symbologies';

export type { Symbology };

export interface Code {
  value: string;
  /** Where the camera saw the code, in the units of its picture on the screen. */
  frame: { x: number; y: number; width: number; height: number };
}

export interface CodeCameraProps {
  active: boolean;
  /** A factor between the smallest and the largest zoom of the camera. */
  zoom: number;
  onCodes(codes: Code[]): void;
  onReady?(): void;
  /** The device has no camera that can be opened. */
  onMissing?(): void;
  symbologies?: readonly Symbology[];
  style?: StyleProp<ViewStyle>;
}

/** Zoom factors are missing when the device doesn't tell them; 1 to 10 then covers its whole range. */
export interface BackCamera {
  minimumZoom?: number;
  neutralZoom?: number;
  maximumZoom?: number;
}

interface Detector {
  detect(picture: HTMLVideoElement): Promise<{ rawValue: string; boundingBox: Code['frame'] }[]>;
}

type DetectorKind = {
  new (options: { formats: string[] }): Detector;
  getSupportedFormats(): Promise<string[]>;
};

const detectorKind = (): DetectorKind | undefined =>
  (globalThis as { BarcodeDetector?: DetectorKind }).BarcodeDetector;

const browserNames: Partial<Record<Symbology, string>> = {
  code128: 'code_128',
  code39: 'code_39',
  code93: 'code_93',
  datamatrix: 'data_matrix',
  ean13: 'ean_13',
  ean8: 'ean_8',
  itf14: 'itf',
  qr: 'qr_code',
};

const nowhere = { x: 0, y: 0, width: 0, height: 0 };

const mounted = new Set<(codes: Code[]) => void>();

/** For tests: what the camera sees, and what the device answers. */
export const standInCamera = {
  permission: 'granted' as 'granted' | 'denied',
  camera: {} as BackCamera | null,
  read(codes: (string | Code)[]) {
    const seen = codes.map((code) => (typeof code === 'string' ? { value: code, frame: nowhere } : code));
    for (const report of mounted) report(seen);
  },
};

const cameraStream = () => navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } });

const hasCamera = () =>
  typeof document !== 'undefined' && !!navigator.mediaDevices?.getUserMedia && !!detectorKind();

/** Without a camera that reads codes the user types them, which needs no permission. */
export async function cameraPermission(): Promise<'granted' | 'denied'> {
  if (!hasCamera()) return standInCamera.permission;
  try {
    for (const track of (await cameraStream()).getTracks()) track.stop();
    return 'granted';
  } catch (problem) {
    return problem instanceof DOMException && problem.name === 'NotAllowedError' ? 'denied' : 'granted';
  }
}

export async function backCamera(): Promise<BackCamera | null> {
  return standInCamera.camera;
}

/** Reports the codes that the camera sees until the returned operation is called. */
async function watchCodes(
  video: HTMLVideoElement,
  wanted: readonly Symbology[],
  report: (codes: Code[]) => void,
): Promise<() => void> {
  const Detector = detectorKind();
  if (!Detector || !hasCamera()) throw new Error('The browser reads no codes');
  const known = await Detector.getSupportedFormats();
  const formats = wanted.map((name) => browserNames[name] ?? name).filter((name) => known.includes(name));
  const detector = new Detector({ formats });
  const stream = await cameraStream();
  video.srcObject = stream;
  await video.play();
  const timer = setInterval(async () => {
    const found = await detector.detect(video).catch(() => []);
    if (found.length) report(found.map((code) => ({ value: code.rawValue, frame: code.boundingBox })));
  }, 200);
  return () => {
    clearInterval(timer);
    for (const track of stream.getTracks()) track.stop();
  };
}

export function CodeCamera(props: CodeCameraProps) {
  const { active, zoom, onReady, symbologies = all, style } = props;
  const video = useRef<HTMLVideoElement>(null);
  const [typing, setTyping] = useState(!hasCamera());
  const latest = useRef(props);
  useEffect(() => {
    latest.current = props;
  });

  useEffect(() => {
    const report = (codes: Code[]) => {
      if (latest.current.active) latest.current.onCodes(codes);
    };
    mounted.add(report);
    return () => {
      mounted.delete(report);
    };
  }, []);

  useEffect(() => {
    if (typing) onReady?.();
  }, [typing]);

  useEffect(() => {
    if (!active || typing || !video.current) return;
    let closed = false;
    let stop = () => {};
    watchCodes(video.current, symbologies, (codes) => latest.current.onCodes(codes)).then(
      (stopWatching) => {
        if (closed) return stopWatching();
        stop = stopWatching;
        latest.current.onReady?.();
      },
      () => setTyping(true),
    );
    return () => {
      closed = true;
      stop();
    };
  }, [active, typing]);

  return (
    <View style={[styles.camera, style]}>
      {typing ? (
        <TypedCode onCode={(value) => active && props.onCodes([{ value, frame: nowhere }])} />
      ) : (
        <video
          ref={video}
          muted
          playsInline
          style={{ ...picture, transform: `scale(${Math.max(zoom, 1)})` }}
        />
      )}
    </View>
  );
}

function TypedCode({ onCode }: { onCode(value: string): void }) {
  const [text, setText] = useState('');
  return (
    <TextInput
      accessibilityLabel="Type the code"
      placeholder="Type the code"
      value={text}
      onChangeText={setText}
      onSubmitEditing={() => {
        if (text.trim()) onCode(text.trim());
        setText('');
      }}
      style={styles.typed}
    />
  );
}

// Two fingers zoom the camera, not the page.
const picture = { width: '100%', height: '100%', objectFit: 'cover', touchAction: 'none' } as const;

const styles = StyleSheet.create({
  camera: { overflow: 'hidden', backgroundColor: '#000000' },
  typed: {
    margin: 16,
    minHeight: 48,
    paddingHorizontal: 12,
    borderRadius: 12,
    backgroundColor: '#ffffff',
    fontSize: 15,
  },
});
