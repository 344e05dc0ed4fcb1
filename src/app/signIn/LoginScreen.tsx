import { useEffect, useRef, useState } from 'react';
import { Image, StyleSheet, type TextInput, View } from 'react-native';
import { Problem, type Reply } from '@/api';
import { settings, show, toast } from '@/basics';
import { Button, colors, ProgressDialog, Screen, space, Text, TextField } from '@/components';
import logo from '@/images/logo.png';
import picture from '@/images/signIn.png';
import { type Errors, useForm } from '@/navigation';
import { google } from '@/platform/signInProviders';
import { useOpenHome } from '../useOpenHome';
import { PageLink } from './PageLink';
import { ProviderButtons } from './ProviderButtons';
import { keepAccount, loginWithPassword } from './requests';
import { useProviderSignIn } from './useProviderSignIn';

interface Credentials {
  userName: string;
  password: string;
}

/** What a refused sign-in says, and at which field. */
function errorsOf({ messageType, message }: Reply): Errors<Credentials> {
  if (messageType === 'Password') return { password: message };
  if (messageType === 'UserName' || messageType === 'Locked') return { userName: message };
  return {};
}

/** What is said when no field is to blame. */
function textOf(problem: unknown): string {
  const { kind, reply } = problem instanceof Problem ? problem : new Problem('unanswered');
  if (kind === 'offline') return 'Please check your Internet connection!';
  const told = kind === 'refused' && typeof reply.message === 'string' && reply.message;
  return told || "The portal didn't answer as expected. Please try again.";
}

export default function LoginScreen() {
  const form = useForm({
    start: { userName: '', password: '' },
    check: ({ userName, password }) => ({
      userName: userName.trim() ? '' : 'Please enter your user name or e-mail address.',
      password: password ? '' : 'Please enter your password.',
    }),
    question: false,
  });
  const [showProgress, setShowProgress] = useState(false);
  const passwordField = useRef<TextInput>(null);
  const busy = useRef(false);
  const openHome = useOpenHome();

  useEffect(() => google.configure(settings.googleWebClientId), []);

  async function finish(signIn: () => Promise<Reply>): Promise<boolean> {
    if (busy.current) return false;
    busy.current = true;
    setShowProgress(true);
    try {
      await keepAccount(await signIn());
      await openHome();
      return true;
    } catch (problem) {
      const refusal = problem instanceof Problem ? errorsOf(problem.reply) : {};
      if (!form.showErrors(refusal)) show(toast(textOf(problem), 'long'));
      return false;
    } finally {
      busy.current = false;
      setShowProgress(false);
    }
  }

  const { googleAuth, appleAuthentication } = useProviderSignIn(finish);

  const login = () =>
    form.submit(({ userName, password }) => finish(() => loginWithPassword(userName.trim(), password)));

  return (
    <Screen>
      <View style={styles.head}>
        <Image source={logo} accessibilityLabel="orvastine" resizeMode="contain" style={styles.logo} />
        <Image source={picture} resizeMode="contain" style={styles.picture} />
      </View>
      <TextField
        label="User Name/Email Id"
        icon="user"
        placeholder="Enter your user name"
        {...form.field('userName')}
        autoCapitalize="none"
        autoComplete="username"
        next={passwordField}
      />
      <TextField
        ref={passwordField}
        label="Password"
        icon="lock"
        password
        placeholder="Enter your password"
        {...form.field('password')}
        autoComplete="current-password"
        onSubmit={login}
      />
      <View style={styles.forgot}>
        <PageLink text="Forgot Password?" page="passwordReset.php" />
      </View>
      <Button full label="Login" onPress={login} />
      <View style={styles.or}>
        <View style={styles.line} />
        <Text tone="quiet">OR</Text>
        <View style={styles.line} />
      </View>
      <ProviderButtons onGoogle={googleAuth} onApple={appleAuthentication} />
      <View style={styles.terms}>
        <Text kind="note" tone="quiet">
          By logging in, you are agreeing to our
        </Text>
        <View style={styles.links}>
          <PageLink text="Terms and Conditions" page="web/terms" />
          <Text kind="note" tone="quiet">
            and
          </Text>
          <PageLink text="Privacy Policy" page="web/privacy-policy" />
        </View>
      </View>
      <ProgressDialog open={showProgress} text="Authenticating..." />
    </Screen>
  );
}

const styles = StyleSheet.create({
  head: { alignItems: 'center', gap: space.small },
  logo: { width: 180, height: 90 },
  picture: { width: 240, height: 160 },
  forgot: { alignItems: 'flex-end' },
  or: { flexDirection: 'row', alignItems: 'center', gap: space.medium },
  line: { flex: 1, height: 1, backgroundColor: colors.line },
  terms: { alignItems: 'center' },
  links: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    alignItems: 'baseline',
    gap: space.tiny,
  },
});
