import { useRoute } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { confirm } from '@/basics';
import { colors, ErrorState, Spinner } from '@/components';
import { closeScreen, type RouteName, replaceScreen, useLeaveQuestion } from '@/navigation';
import { links } from '@/platform/links';
import { WebFrame } from '@/platform/WebFrame';
import type { GatewayPage } from './gateways';
import { pageEnded } from './pay';
import { resultRoute, useProgress } from './progress';

/** A return page that says nothing for so long has nothing to say. */
const patience = 5000;

function Page({ page }: { page: GatewayPage }) {
  const [loading, setLoading] = useState(true);
  const [tries, setTries] = useState(0);
  const [failed, setFailed] = useState(false);

  const openApp = async (url: string) => {
    if (!(await links.openPaymentApp(url)))
      await confirm({ title: 'Error', message: 'UPI App not found', no: '' });
  };

  const navigate = (url: string) => {
    if (/^(upi|intent):/i.test(url)) {
      void openApp(url);
      return false;
    }
    if (page.isCancel?.(url)) pageEnded('cancelled');
    return true;
  };

  const loaded = (url = '') => {
    setLoading(false);
    if (page.isReturn(url)) setTimeout(() => pageEnded('unanswered'), page.read ? patience : 0);
  };

  if (failed) {
    const retry = () => {
      setFailed(false);
      setLoading(true);
      setTries(tries + 1);
    };
    return <ErrorState text="The payment page could not be loaded. Nothing has been paid." onRetry={retry} />;
  }
  return (
    <View style={{ flex: 1 }}>
      <WebFrame
        key={tries}
        source={page.source}
        injectedScript={
          page.errorText &&
          `if(window.ReactNativeWebView&&document.body.innerHTML.includes(${JSON.stringify(page.errorText)}))window.ReactNativeWebView.postMessage('error')`
        }
        onMessage={() => pageEnded('unanswered')}
        onNavigate={navigate}
        reads={(url) => Boolean(page.read) && page.isReturn(url)}
        onText={(html) => pageEnded(page.read?.(html) ?? 'unanswered')}
        onLoaded={loaded}
        onFailed={() => loading && setFailed(true)}
      />
      {loading && (
        <View style={styles.cover}>
          <Spinner large />
        </View>
      )}
    </View>
  );
}

/** The gateway's own page; it gives way to the result, and asks before it is left. */
export default function GatewayScreen() {
  const progress = useProgress();
  const { key, name } = useRoute();
  const page = useRef(progress?.page);
  const stage = progress?.stage;
  const next = progress?.attempt && stage !== 'paying' ? resultRoute(progress.gateway) : undefined;

  useLeaveQuestion(stage === 'paying', {
    title: 'Exit',
    message: 'Do you really want to cancel this transaction?',
    yes: 'OK',
    no: 'Cancel',
  });
  useEffect(() => () => pageEnded('left'), []);
  useEffect(() => {
    if (next) void replaceScreen(key, next);
    else if (!stage) closeScreen(name as RouteName);
  }, [next, stage, key, name]);

  return page.current && stage === 'paying' ? <Page page={page.current} /> : null;
}

const styles = StyleSheet.create({
  cover: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.card,
  },
});
