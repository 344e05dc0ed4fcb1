import { useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { confirm } from '@/basics';
import { Button, colors, ErrorState, Spinner } from '@/components';
import {
  closeScreen,
  goBack,
  type RouteName,
  replaceScreen,
  useLeaveQuestion,
  useNeedsNoSession,
  useStaysInView,
} from '@/navigation';
import { links } from '@/platform/links';
import type { PageBeside } from '@/platform/openInPress';
import { callsPaymentApp } from '@/platform/safeAddress';
import { WebFrame } from '@/platform/WebFrame';
import type { Attempt } from './attempts';
import { pollEvery, settleOnce } from './follow';
import type { GatewayPage } from './gateways';
import { type PageEnd, resultRoute, useProgress } from './progress';
import { ResultView } from './ResultView';

/** A return page that says nothing for so long has nothing to say. */
const patience = 5000;

/** The gateways' pages send messages of their own; this one is known by its text. */
const tellsOf = (errorText: string) => {
  const text = JSON.stringify(errorText);
  return `if(window.ReactNativeWebView&&document.body.innerHTML.includes(${text}))window.ReactNativeWebView.postMessage(${text})`;
};

interface PageProps {
  page: GatewayPage;
  onEnd: (end: PageEnd) => void;
  /** The payer sees the gateway's page, and may pay from now on. */
  onSeen: () => void;
}

function Page({ page, onEnd, onSeen }: PageProps) {
  const { errorText } = page;
  const [loading, setLoading] = useState(true);
  const [tries, setTries] = useState(0);
  const [failed, setFailed] = useState(false);

  const openApp = async (url: string) => {
    if (!(await links.openPaymentApp(url)))
      await confirm({ title: 'Error', message: 'UPI App not found', no: '' });
  };

  const navigate = (url: string) => {
    if (callsPaymentApp(url)) {
      void openApp(url);
      return false;
    }
    if (page.isCancel?.(url)) onEnd('cancelled');
    return true;
  };

  const loaded = (url = '') => {
    // A frame of a browser begins with an empty page.
    if (url.startsWith('about:')) return;
    setLoading(false);
    onSeen();
    if (page.isReturn(url)) setTimeout(() => onEnd('unanswered'), page.read ? patience : 0);
  };

  /** When only the way back has failed, the portal still finds out what was paid. */
  const failedAt = (url = '') => (page.isReturn(url) ? onEnd('unanswered') : setFailed(loading));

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
        injectedScript={errorText && tellsOf(errorText)}
        onMessage={(text) => text === errorText && onEnd('unanswered')}
        onNavigate={navigate}
        reads={(url) => Boolean(page.read) && page.isReturn(url)}
        onText={(html) => onEnd(page.read?.(html) ?? 'unanswered')}
        onLoaded={loaded}
        onFailed={failedAt}
      />
      {loading && (
        <View style={styles.cover}>
          <Spinner large />
        </View>
      )}
    </View>
  );
}

/** How often the gateway's window is looked at. */
const glance = 500;

interface BesideProps {
  page: GatewayPage;
  beside: PageBeside;
  attempt: Attempt;
  onEnd: (end: PageEnd) => void;
}

/** Waits beside the gateway's window. What that hides from the application only the portal can tell. */
function Beside({ page, beside, attempt, onEnd }: BesideProps) {
  const look = useEffectEvent(() => {
    const { url = '', html = '' } = beside.read() ?? {};
    if (page.isCancel?.(url)) onEnd('cancelled');
    else if (page.isReturn(url)) onEnd(page.read?.(html) ?? 'unanswered');
    else if (beside.isClosed) onEnd('left');
  });
  const enquire = useEffectEvent(async () => {
    if (await settleOnce(attempt).catch(() => undefined)) onEnd('unanswered');
  });
  useEffect(() => {
    const timers = [setInterval(() => look(), glance), setInterval(() => void enquire(), pollEvery)];
    return () => timers.forEach(clearInterval);
  }, []);
  return (
    <ResultView
      state="waiting"
      title="Please pay in the window that has opened"
      lines={[
        'This page goes on by itself when you are done there. If you do not want to pay, close that window.',
      ]}
      footer={<Button full kind="plain" label="Cancel Payment" onPress={goBack} />}
    />
  );
}

/** The gateway's own page; it gives way to the result, and asks before it is left. */
export default function GatewayScreen() {
  const progress = useProgress();
  const { key, name } = useRoute();
  // A later payment has a page of its own.
  const [own] = useState(progress);
  const stage = progress?.stage;
  const next =
    progress?.attempt && stage !== 'paying' ? resultRoute(progress.payment, progress.gateway) : undefined;

  useLeaveQuestion(stage === 'paying', {
    title: 'Exit',
    message: 'Do you really want to cancel this transaction?',
    yes: 'Yes, Exit',
    no: 'No',
    better: 'no',
  });
  useStaysInView();
  useNeedsNoSession();
  // Nobody knows what the payer sees in a window.
  const seen = useRef(own?.beside !== undefined);
  useEffect(() => () => own?.endPage?.(seen.current ? 'left' : 'cancelled'), [own]);
  useEffect(() => {
    if (next) void replaceScreen(key, next);
    else if (!stage) closeScreen(name as RouteName);
  }, [next, stage, key, name]);

  const see = () => {
    seen.current = true;
  };
  if (!own?.page || !own.endPage || stage !== 'paying') return null;
  if (own.beside && own.attempt)
    return <Beside page={own.page} beside={own.beside} attempt={own.attempt} onEnd={own.endPage} />;
  return <Page page={own.page} onEnd={own.endPage} onSeen={see} />;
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
