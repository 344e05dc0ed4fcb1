import { Button } from '@/components';
import picture from '@/images/signOut.png';
import { goBack } from '@/navigation';
import { EndOfSession } from './EndOfSession';
import { useLogoutSession } from './useLogoutSession';

export default function SignOut() {
  const { leave, leaving } = useLogoutSession();
  return (
    <EndOfSession picture={picture} title="Sign Out" message="Are you sure you want to sign out?">
      <Button full label="Sign Out" loading={leaving} onPress={leave} />
      <Button full kind="tint" label="Cancel" disabled={leaving} onPress={goBack} />
    </EndOfSession>
  );
}
