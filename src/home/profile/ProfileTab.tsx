import { useState } from 'react';
import { appConfig } from '@/basics';
import { Button, Card, ErrorState, Row, Screen, Section, Text } from '@/components';
import { go } from '@/navigation';
import { device } from '@/platform/device';
import { useAccountLock } from '../accountLock';
import { forAccount, useProfile } from './forAccount';
import { PasswordDialog } from './PasswordDialog';
import { ProfileHead } from './ProfileHead';
import type { ProfileKind } from './profile';

const { appVersion, currentAppVersion, currentIOSAppVersion } = appConfig;
const build = device.isIos ? currentIOSAppVersion : currentAppVersion;

function ProfileTab({ kind }: { kind: ProfileKind }) {
  const { profile, stored, value: answered, failed, asking, refreshing, refresh } = useProfile(kind);
  const [changingPassword, setChangingPassword] = useState(false);
  const { settings } = kind;
  useAccountLock();

  return (
    <Screen refreshing={refreshing} onRefresh={refresh}>
      <ProfileHead kind={kind} profile={profile} />
      {kind.facts.map(({ title, of }, at) => (
        <Section
          key={title}
          title={title}
          action={at === 0 && <Button kind="plain" label="Edit" onPress={() => void go(kind.editor)} />}
        >
          <Card>
            {of(profile, stored).map(([label, value = asking ? '…' : '-']) => (
              <Row key={label} label={label} value={value} />
            ))}
          </Card>
        </Section>
      ))}
      {failed && !answered && <ErrorState text="Some details could not be loaded." onRetry={refresh} />}
      {settings && <Button full kind="tint" label="Change Academic Year" onPress={() => void go(settings)} />}
      {kind.changesPassword && (
        <Button full kind="tint" label="Change Password" onPress={() => setChangingPassword(true)} />
      )}
      <Button full kind="tint" icon="sign-out-alt" label="Sign Out" onPress={() => void go('SignOut')} />
      <Text tone="quiet" center>
        {`Version : ${appVersion} (${build})`}
      </Text>
      {changingPassword && <PasswordDialog onClose={() => setChangingPassword(false)} />}
    </Screen>
  );
}

export default forAccount(ProfileTab);
