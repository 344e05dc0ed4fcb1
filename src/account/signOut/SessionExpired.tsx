import { useEffect } from 'react';
import { Button, InFront } from '@/components';
import picture from '@/images/sessionExpired.png';
import { onBack } from '@/platform/backButton';
import { EndOfSession } from './EndOfSession';
import { useLogoutSession } from './useLogoutSession';

export default function SessionExpired() {
  const { leave, leaving } = useLogoutSession({ keepsDrafts: true });
  useEffect(() => onBack(() => true), []);
  return (
    <InFront>
      <EndOfSession
        picture={picture}
        title="Session Expired"
        message="Your session is Expired, Please login Again."
      >
        <Button full label="Ok" loading={leaving} onPress={leave} />
      </EndOfSession>
    </InFront>
  );
}
