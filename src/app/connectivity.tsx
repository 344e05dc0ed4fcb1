import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { colors, Icon, space, Text, useInsets, viewChanged } from '@/components';
import { closeScreen, go, navigationRef, useSomethingStays } from '@/navigation';
import { type NetworkState, network } from '@/platform/network';

/** True until the device has reported otherwise; null when it can't tell. */
const Connectivity = createContext<boolean | null>(true);

export function ConnectivityProvider({ children }: { children: ReactNode }) {
  const [isConnected, setConnected] = useState<boolean | null>(true);
  useEffect(() => {
    void network.now().then(({ connected }) => setConnected(connected));
    return network.watch(({ connected }) => setConnected(connected));
  }, []);
  return <Connectivity value={isConnected}>{children}</Connectivity>;
}

export const useConnectivity = () => ({ isConnected: useContext(Connectivity), navigation: navigationRef });

/**
 * Stands around all screens. Offline, a page covers whatever is open, and just that one goes again; where something must
 * stay in view, a strip says so instead.
 */
export function OfflineFrame({ children }: { children: ReactNode }) {
  const { isConnected } = useConnectivity();
  const somethingStays = useSomethingStays();
  const insets = useInsets();
  const strip = !isConnected && somethingStays;
  useEffect(() => {
    if (isConnected || somethingStays) closeScreen('NoConnection');
    else void go('NoConnection');
  }, [isConnected, somethingStays]);
  // It pushes the buttons at the bottom up, away from beneath the finger.
  useEffect(() => {
    if (strip) viewChanged();
  }, [strip]);
  return (
    <View style={styles.frame}>
      <SafeAreaInsetsContext value={strip ? { ...insets, bottom: 0 } : insets}>
        {children}
      </SafeAreaInsetsContext>
      {strip && (
        <View role="status" style={[styles.strip, { paddingBottom: insets.bottom + space.tiny }]}>
          <Icon name="broadcast-tower" size={14} color={colors.amber} />
          <Text kind="note" tone="amber">
            No Internet Connection
          </Text>
        </View>
      )}
    </View>
  );
}

/** Runs an action once, as soon as the device is online; answers with what calls that off. */
export function whenConnected(action: () => void): () => void {
  let waiting = true;
  const check = ({ connected }: NetworkState) => {
    if (!waiting || !connected) return;
    waiting = false;
    action();
  };
  const stop = network.watch(check);
  void network.now().then(check);
  return () => {
    waiting = false;
    stop();
  };
}

const styles = StyleSheet.create({
  frame: { flex: 1 },
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.small,
    paddingTop: space.tiny,
    backgroundColor: colors.amberTint,
  },
});
