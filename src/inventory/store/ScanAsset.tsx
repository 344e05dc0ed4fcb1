/*
 * Reads the label of a thing in a chosen asset series and opens its page with the code and the
 * series. The scanner is mounted only while a series is chosen, the screen is in view and the
 * pause has passed; a read ends that state, and coming back into view starts the pause anew.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLoad } from '@/api';
import {
  Choice,
  EmptyState,
  LabelCodeScanner,
  optionsFrom,
  Screen,
  Spinner,
  space,
  Text,
} from '@/components';
import { go } from '@/navigation';
import { type Id, useAccount } from '@/storage';
import { useInventoryRoles } from '../roles';
import { getSeries } from './scans';

/** After a scan the next one waits until the keeper is back, with time to move the camera. */
const pause = 1000;

/** Tells of a labelled thing what it is and where it has been. */
export default function ScanAsset() {
  const account = useAccount();
  const { own, isReady } = useInventoryRoles();
  const series = useLoad({ ...getSeries(account, own), when: isReady });
  const [chosen, setChosen] = useState<Id>();
  const inView = useIsFocused();
  const [isArmed, setArmed] = useState(false);
  // Leaving within the pause clears the timer, so the scanner can't be armed behind another
  // screen. Arming hangs on `inView` alone: choosing another series doesn't start a new pause.
  useEffect(() => {
    if (!inView) return setArmed(false);
    const timer = setTimeout(() => setArmed(true), pause);
    return () => clearTimeout(timer);
  }, [inView]);

  return (
    <Screen ownScroll>
      <View style={{ padding: space.page }}>
        <Choice
          label="Asset Series"
          placeholder="Select Asset Series"
          {...optionsFrom(series)}
          value={chosen}
          onChange={setChosen}
        />
      </View>
      {chosen === undefined ? (
        <EmptyState icon="barcode" text="Select Asset Series to start scanning." />
      ) : isArmed && inView ? (
        <View style={{ flex: 1 }}>
          <LabelCodeScanner
            isScanner
            isActive
            onRead={(code) => {
              // Disarming takes the scanner away with the next render, so that a label still
              // before the camera doesn't go on opening pages.
              setArmed(false);
              void go('AssetMovement', { userAssetId: code, assetSeries: chosen });
            }}
          />
        </View>
      ) : (
        <View style={styles.waiting}>
          <Spinner large />
          <Text>Loading Scanner...</Text>
        </View>
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({
  waiting: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: space.medium },
});
