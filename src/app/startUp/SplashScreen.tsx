import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { decodedName } from '@/basics';
import { Picture, Text } from '@/components';
import instituteIcon from '@/images/instiIC.png';
import { homeRoutes, preload } from '@/navigation';
import { accountKind, type Stored, useStored } from '@/storage';
import { openStartLink } from '../eventLinks';
import { type Answer, askBeforeHome, logoTime } from '../openHome';
import { useOpenHome } from '../useOpenHome';
import { Introduction } from './Introduction';
import { Logo } from './Logo';

/** Learners' institute names are stored in Base64, those of staff and parents plainly. */
function instituteName(stored: Stored): string {
  const name = stored.InstituteName ?? '';
  const text = accountKind(stored) === 'learner' ? decodedName(name) : name;
  return text.charAt(0).toUpperCase() + text.slice(1);
}

/** Runs the latest action once the logo has been in view long enough, if the screen is still there. */
function useLogoEnd(action: () => void) {
  const end = useEffectEvent(action);
  useEffect(() => {
    const timer = setTimeout(() => end(), logoTime);
    return () => clearTimeout(timer);
  }, []);
}

/** The first screen of every run: the institute, or the application and its introduction. */
export function SplashScreen() {
  const { width } = useWindowDimensions();
  const stored = useStored();
  const kind = accountKind(stored);
  const [signedIn] = useState(stored.loginDetails === 'true');
  const [showLogo, setShowLogo] = useState(true);
  const openHome = useOpenHome(openStartLink);
  useEffect(() => void preload(signedIn && kind ? homeRoutes[kind] : 'LoginScreen'), [signedIn, kind]);
  const asked = useRef<Promise<Answer>>(undefined);
  useEffect(() => {
    if (signedIn) asked.current = askBeforeHome({ underLogo: true });
  }, [signedIn]);
  useLogoEnd(() => (signedIn ? void openHome(asked.current) : setShowLogo(false)));

  if (!signedIn && !showLogo) return <Introduction onEnd={() => void openHome()} />;

  const name = signedIn ? instituteName(stored) : '';
  if (!name) return <Logo />;
  return (
    <Logo>
      <Picture
        source={stored.InstituteDp}
        fallback={instituteIcon}
        size={Math.min(width, 560) / 6}
        radius={12}
      />
      <Text kind="title" center>
        {name}
      </Text>
    </Logo>
  );
}
