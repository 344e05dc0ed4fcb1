import { StyleSheet, View } from 'react-native';
import { Card, Picture, Screen, space, Text } from '@/components';
import person from '@/images/userdp.png';
import { photo, useAccount, useStored } from '@/storage';
import { Barcode } from './Barcode';
import { forAccount } from './forAccount';
import { bracketed, fullName, type ProfileKind } from './profile';

/** Everything on it is on the device, so it shows without a connection. */
function IdCard({ kind }: { kind: ProfileKind }) {
  const stored = useStored();
  const userId = useAccount().signInId;
  const profile = kind.known(stored);
  const { name, logo } = kind.institute(stored);
  return (
    <Screen>
      <Card>
        <View style={styles.card}>
          <Picture
            source={photo(stored)}
            fallback={person}
            size={120}
            radius={60}
            label={fullName(profile)}
          />
          <View style={{ gap: space.tiny, maxWidth: '100%' }}>
            <Text kind="title" center>
              {fullName(profile)}
            </Text>
            {profile.designation && <Text center>{bracketed(profile.designation)}</Text>}
          </View>
          <Text kind="heading" tone="quiet" center>
            {name}
          </Text>
          <Picture source={logo} size={72} radius={36} label={name} />
          {userId && <Barcode value={userId} />}
        </View>
      </Card>
    </Screen>
  );
}

const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: space.page, paddingVertical: space.small },
});

export default forAccount(IdCard);
