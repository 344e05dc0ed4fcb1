/*
 * Tells a learner about unpaid fees and offers the way to the payment pages or out of the account.
 * It loads nothing itself: the name in the greeting comes with the route's parameters, so whoever
 * opens the screen has to supply it.
 */
import { Image, StyleSheet, View } from 'react-native';
import { Button, Screen, Text, useInsets } from '@/components';
import picture from '@/images/blockAccess.png';
import { go, useParams } from '@/navigation';

/** Stands in the place of the home of a learner with unpaid fees; only paying and signing out lead on. */
export default function BlockAppAccess() {
  const { userName } = useParams<'BlockAppAccess'>();
  // The logout button is the first thing on the screen, so this padding keeps it clear of the
  // status bar or a notch.
  const { top } = useInsets();
  return (
    <Screen footer={<Button full label="Pay Fees Now" onPress={() => void go('FeesBottomNavigator')} />}>
      <View style={[styles.end, { paddingTop: top }]}>
        <Button kind="plain" icon="sign-out-alt" label="Logout" onPress={() => void go('SignOut')} />
      </View>
      <Text kind="title" role="heading" center>
        Unpaid Fees Alert !
      </Text>
      <Text center>Don't miss out! Clear your fees to unlock full software functionality.</Text>
      <Image source={picture} resizeMode="contain" style={styles.picture} />
      <Text kind="strong">{`Hello , ${userName}`}</Text>
      <Text>
        Kindly be informed that there is an outstanding academic fees amount pending on your account. To
        continue accessing the software content seamlessly, please pay this amount at your earliest
        convenience.
      </Text>
    </Screen>
  );
}

/**
 * With the height left undefined, it follows from the width and `aspectRatio`: 360 wide gives 240
 * high.
 */
const styles = StyleSheet.create({
  end: { flexDirection: 'row', justifyContent: 'flex-end' },
  picture: { width: '100%', height: undefined, aspectRatio: 3 / 2 },
});
