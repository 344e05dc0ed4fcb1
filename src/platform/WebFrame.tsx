import { type Ref, useEffect, useId, useImperativeHandle, useRef } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

export type WebSource =
  | { uri: string }
  | { html: string; baseUrl?: string }
  /** Opens the address with a form post of the fields. */
  | { uri: string; fields: Record<string, string> };

export interface WebFrameHandle {
  inject(script: string): void;
  stop(): void;
}

export interface WebFrameProps {
  source: WebSource;
  /** Runs in every page once it has loaded. Pages answer through `window.ReactNativeWebView.postMessage`. */
  injectedScript?: string;
  onMessage?(text: string): void;
  /** Asked for every address that the page goes to; false refuses it. */
  onNavigate?(url: string): boolean;
  /** Names the pages whose text the caller wants to read, once they have loaded. */
  reads?(url: string): boolean;
  /** The text of such a page, as markup. No other page can send it. */
  onText?(html: string, url: string): void;
  /** Without an address when a browser hides it: the page belongs to another site. */
  onLoaded?(url?: string): void;
  onFailed?(url?: string): void;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<WebFrameHandle>;
}

const mounted: { current: WebFrameProps }[] = [];

/** For tests, which load no pages: plays the page in the frame that opened last. */
export const standInPage = {
  source: () => mounted.at(-1)?.current.source,
  send: (text: string) => mounted.at(-1)?.current.onMessage?.(text),
  /** Whether the frame lets the page go there. */
  goTo: (url: string) => mounted.at(-1)?.current.onNavigate?.(url) !== false,
  /** A page has loaded; one of another site shows no address. */
  load(url?: string, html = '') {
    const frame = mounted.at(-1)?.current;
    if (url && frame?.reads?.(url)) frame.onText?.(html, url);
    frame?.onLoaded?.(url);
  },
};

const bridge =
  '<script>window.ReactNativeWebView={postMessage:function(text){parent.postMessage({webFrame:String(text)},"*")}}</script>';

const asScript = (script: string) => `<script>${script.replace(/<\/script/gi, '<\\/script')}</script>`;

/** Pages of other sites keep their own origin; a page of ours is framed without it, so it can't reach this one. */
function sandboxFor(source: WebSource): string {
  const foreign = 'uri' in source && new URL(source.uri, location.href).origin !== location.origin;
  return `allow-scripts allow-forms allow-popups${foreign ? ' allow-same-origin' : ''}`;
}

function pageOf({ html, baseUrl }: { html: string; baseUrl?: string }, injectedScript = ''): string {
  const base = baseUrl ? `<base href="${baseUrl.replace(/"/g, '&quot;')}">` : '';
  return `${bridge}${base}${html}${injectedScript && asScript(injectedScript)}`;
}

function postFields(target: string, uri: string, fields: Record<string, string>): void {
  const form = document.createElement('form');
  form.method = 'post';
  form.action = uri;
  form.target = target;
  for (const [name, value] of Object.entries(fields)) {
    const field = document.createElement('input');
    field.type = 'hidden';
    field.name = name;
    field.value = value;
    form.append(field);
  }
  document.body.append(form);
  form.submit();
  form.remove();
}

/** A browser lets us see and script only the framed pages that belong to this site. */
export function WebFrame(props: WebFrameProps) {
  const { source, injectedScript, style, ref } = props;
  const frame = useRef<HTMLIFrameElement>(null);
  const name = useId();
  const latest = useRef(props);
  useEffect(() => {
    latest.current = props;
  });

  useEffect(() => {
    mounted.push(latest);
    return () => {
      mounted.splice(mounted.indexOf(latest), 1);
    };
  }, []);

  const inject = (script: string) => {
    try {
      const page = frame.current?.contentDocument;
      if (!page) return;
      const element = page.createElement('script');
      element.textContent = script;
      page.body.append(element);
    } catch {
      // The page belongs to another site.
    }
  };
  const stop = () => {
    if (frame.current) frame.current.src = 'about:blank';
  };
  useImperativeHandle(ref, () => ({ inject, stop }), []);

  const uri = 'uri' in source ? source.uri : undefined;
  const fields = 'fields' in source ? source.fields : undefined;
  const html = 'html' in source ? pageOf(source, injectedScript) : undefined;

  useEffect(() => {
    const element = frame.current;
    if (!element) return;
    if (html !== undefined) element.srcdoc = html;
    else if (uri && latest.current.onNavigate?.(uri) !== false) {
      if (fields) postFields(name, uri, fields);
      else element.src = uri;
    }
  }, [uri, html, JSON.stringify(fields)]);

  useEffect(() => {
    if (typeof document === 'undefined') return;
    const receive = ({ data, source: sender }: MessageEvent) => {
      if (sender !== frame.current?.contentWindow || typeof data?.webFrame !== 'string') return;
      latest.current.onMessage?.(data.webFrame);
    };
    window.addEventListener('message', receive);
    return () => window.removeEventListener('message', receive);
  }, []);

  const loaded = () => {
    let address: string | undefined;
    try {
      address = frame.current?.contentWindow?.location.href;
    } catch {
      // The page belongs to another site.
    }
    if (address?.startsWith('http')) {
      if (latest.current.onNavigate?.(address) === false) return stop();
      if (injectedScript) inject(injectedScript);
      const page = frame.current?.contentDocument;
      if (page && latest.current.reads?.(address)) latest.current.onText?.(page.body.innerHTML, address);
    }
    latest.current.onLoaded?.(address);
  };

  return (
    <View style={[{ flex: 1 }, style]}>
      {typeof document === 'undefined' ? null : (
        <iframe
          ref={frame}
          name={name}
          title="Page"
          sandbox={sandboxFor(source)}
          onLoad={loaded}
          style={{ width: '100%', height: '100%', border: 0 }}
        />
      )}
    </View>
  );
}
