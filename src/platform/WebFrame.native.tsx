/*
 * Shows a web page in the native web view and passes its loading, messages and addresses to the
 * caller's callbacks. Each address goes through `allows` before it may load. When a page has
 * ended, `loaded` may ask it for its markup, which comes back through the same message channel as
 * the page's own messages; `receive` tells the two apart by a random mark.
 */
import { lazy, Suspense, useImperativeHandle, useRef } from 'react';
import { Platform } from 'react-native';
import type { WebView as WebViewType } from 'react-native-webview';
import type { WebFrameProps, WebSource } from './WebFrame';

/**
 * `lazy` wants a module with a default export, so the named one is wrapped.
 */
const WebView = lazy(async () => ({ default: (await import('react-native-webview')).WebView }));

/** Android reports a page as loaded just before it reports its error. */
const errorDelay = Platform.OS === 'android' ? 100 : 0;

const webPage = /^(https?|about|data|blob):/i;

/**
 * Turns fields into a form post: `{ a: '1 2', b: 'x&y' }` becomes the body `a=1%202&b=x%26y`.
 * Other sources pass unchanged.
 */
function toNative(source: WebSource) {
  if (!('fields' in source)) return source;
  return {
    uri: source.uri,
    method: 'POST',
    headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
    body: Object.entries(source.fields)
      .map((field) => field.map(encodeURIComponent).join('='))
      .join('&'),
  };
}

export function WebFrame(props: WebFrameProps) {
  const { source, injectedScript, onMessage, onNavigate, reads, onText, onLoaded, onFailed, style, ref } =
    props;
  const view = useRef<WebViewType>(null);
  // The address last put to `allows`, so that the navigation event doesn't ask the caller about it
  // a second time.
  const asked = useRef('');
  const ending = useRef<ReturnType<typeof setTimeout>>(undefined);
  /** The page that is being read, and the mark by which its text is known from any other page's message. */
  const reading = useRef<{ url: string; mark: string }>(undefined);

  useImperativeHandle(
    ref,
    () => ({
      inject: (script) => view.current?.injectJavaScript(`${script};true;`),
      stop: () => view.current?.stopLoading(),
    }),
    [],
  );

  /** Addresses such as "upi:" are for the caller to hand on; no page can load them. */
  const allows = (url: string) => {
    asked.current = url;
    // The caller is asked before the scheme is tested, so it also hears of addresses that are
    // refused here anyway.
    return onNavigate?.(url) !== false && webPage.test(url);
  };

  const loaded = (url: string) => {
    if (reads?.(url)) {
      const mark = `${Math.random()}${Math.random()}`;
      reading.current = { url, mark };
      view.current?.injectJavaScript(
        `window.ReactNativeWebView.postMessage('${mark}' + document.body.innerHTML);true;`,
      );
    }
    onLoaded?.(url);
  };

  const ended = (url: string) => {
    // Where an error may still follow, `loaded` waits 100 ms, which leaves `onError` time to
    // cancel it.
    if (!errorDelay) return loaded(url);
    ending.current = setTimeout(() => loaded(url), errorDelay);
  };

  const receive = (text: string) => {
    const { url = '', mark } = reading.current ?? {};
    // Whatever doesn't begin with the awaited mark is an ordinary message.
    if (!mark || !text.startsWith(mark)) return onMessage?.(text);
    reading.current = undefined;
    onText?.(text.slice(mark.length), url);
  };

  return (
    <Suspense fallback={null}>
      <WebView
        ref={view}
        source={toNative(source)}
        style={style}
        injectedJavaScript={injectedScript && `${injectedScript};true;`}
        onMessage={({ nativeEvent }) => receive(nativeEvent.data)}
        originWhitelist={['*']}
        onShouldStartLoadWithRequest={({ url, isTopFrame }) =>
          (isTopFrame === false && webPage.test(url)) || allows(url)
        }
        onNavigationStateChange={({ url }) => {
          // Android reports form posts and redirects only here.
          if (url && url !== asked.current && !allows(url)) view.current?.stopLoading();
        }}
        onLoadEnd={({ nativeEvent }) => 'code' in nativeEvent || ended(nativeEvent.url)}
        onError={({ nativeEvent }) => {
          // Without this the caller would be told `onLoaded` for a page that failed.
          clearTimeout(ending.current);
          onFailed?.(nativeEvent.url);
        }}
        allowFileAccess={false}
        setSupportMultipleWindows={false}
      />
    </Suspense>
  );
}
