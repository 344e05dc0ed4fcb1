import { useEffect, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, TextInput, View, type ViewStyle } from 'react-native';
import { codeReader, nowhere } from './codeReader';
import type { Symbology } from './symbologies';

export type { Symbology };

export interface Code {
  value: string;
  /** Where the camera saw the code, in the units of its picture on the screen. */
  frame: { x: number; y: number; width: number; height: number };
  /** The user has entered it, so the same one twice is meant twice. */
  typed?: boolean;
}

export interface CodeCameraProps {
  active: boolean;
  /** A factor between the smallest and the largest zoom of the camera. */
  zoom: number;
  onCodes(codes: Code[]): void;
  onReady?(): void;
  /** The device has no camera that can be opened. */
  onMissing?(): void;
  /** Kinds that must be read; without them a browser may know only QR codes. */
  symbologies?: readonly Symbology[];
  style?: StyleProp<ViewStyle>;
}

/** Zoom factors are missing when the device doesn't tell them; 1 to 10 then covers its whole range. */
export interface BackCamera {
  minimumZoom?: number;
  neutralZoom?: number;
  maximumZoom?: number;
}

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

const cameraStream = () =>
  navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment', width: { ideal: 1280 } } });

const release = (stream: MediaStream) => {
  for (const track of stream.getTracks()) track.stop();
};

const hasCamera = () => typeof document !== 'undefined' && !!navigator.mediaDevices?.getUserMedia;

/** Without a camera the user types the codes, which needs no permission. */
export async function cameraPermission(): Promise<'granted' | 'denied'> {
  if (!hasCamera()) return standInCamera.permission;
  try {
    release(await cameraStream());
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
  wanted: readonly Symbology[] | undefined,
  report: (codes: Code[]) => void,
): Promise<() => void> {
  const readCodes = await codeReader(wanted);
  const stream = await cameraStream();
  try {
    video.srcObject = stream;
    await video.play();
  } catch (problem) {
    release(stream);
    throw problem;
  }
  let timer: ReturnType<typeof setTimeout>;
  const look = async () => {
    const found = await readCodes(video).catch(() => []);
    if (!stream.active) return;
    if (found.length) report(found);
    timer = setTimeout(look, 200);
  };
  void look();
  return () => {
    clearTimeout(timer);
    release(stream);
  };
}

export function CodeCamera(props: CodeCameraProps) {
  const { active, zoom, onReady, symbologies, style } = props;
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
      () => !closed && setTyping(true),
    );
    return () => {
      closed = true;
      stop();
    };
  }, [active, typing]);

  return (
    <View style={[styles.camera, style]}>
      {typing ? (
        <TypedCode onCode={(value) => active && props.onCodes([{ value, frame: nowhere, typed: true }])} />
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
      blurOnSubmit={false}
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
    // With less an iPhone zooms the page in, and leaves it so.
    fontSize: 16,
  },
});
