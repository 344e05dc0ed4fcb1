/*
 * Plays the native side that React Native and Expo call: fixed constants, storage in maps, and a
 * network that hands requests to the given server. Results go back through callbacks and promises,
 * or as device events through emit. The modules share whether the phone is locked and what is
 * known of its connection. Opening the phone changes the first, asking for the network the second.
 */
import type { System } from './screen';

type Callback = (...results: unknown[]) => void;
type Emit = (event: string, ...details: unknown[]) => void;

/**
 * A part is a file if it has a uri, otherwise a text.
 */
interface FormPart {
  fieldName: string;
  string?: string;
  uri?: string;
  name?: string;
  type?: string;
}
type Body = { formData?: FormPart[]; string?: string } | undefined;

interface Sent {
  method: string;
  url: string;
  headers: [string, string][] | Record<string, string>;
  data: Body;
}

/** Answers the requests of the application. */
export type Server = (request: Request) => Promise<Response>;

function bodyOf(data: Body) {
  if (!data?.formData) return data?.string;
  const form = new FormData();
  for (const { fieldName, string, uri, name, type } of data.formData) {
    if (uri === undefined) form.append(fieldName, string ?? '');
    else form.append(fieldName, new File([`content of ${uri}`], name ?? '', { type }));
  }
  return form;
}

/**
 * In physical pixels: 720 by 1280 at scale 2 makes 360 by 640 points, the frame that
 * RNCSafeAreaContext reports below. Change them together.
 */
const points = { width: 720, height: 1280, scale: 2, fontScale: 1, densityDpi: 320 };
const edges = { top: 24, right: 0, bottom: 48, left: 0 };

/** What outlives the application on a phone. */
export interface Memory {
  texts: Map<string, string>;
  secrets: Map<string, string>;
}

/** The modules that React Native and the libraries call, as a cheap phone answers them. */
export function createNativeModules(
  system: System,
  server: Server,
  emit: Emit,
  { texts: stored, secrets }: Memory,
  startsLocked: boolean,
) {
  let locked = startsLocked;
  const state = () => (locked ? 'background' : 'active');
  let lastRequest = 0;
  // Replaced as a whole and not altered in place, so an object already handed out keeps its old
  // values.
  let connection = { type: 'unknown', isConnected: false, isInternetReachable: false, details: {} };

  /** The phone looks for its connection only once somebody asks. */
  const connect = () => {
    if (connection.type !== 'unknown') return;
    connection = { ...connection, type: 'wifi', isConnected: true, isInternetReachable: true };
    setTimeout(emit, 50, 'netInfo.networkStatusDidChange', connection);
  };

  // Reports a request in the order of headers, body, end, all under its id. An error status such
  // as 500 takes this way too; only a request that throws ends with its problem as text.
  async function send(id: number, { method, url, headers, data }: Sent) {
    const sent = new Headers(headers);
    // The phone itself writes how the parts of a form are separated.
    if (data?.formData) sent.delete('content-type');
    try {
      // With the header gone, Request writes a content type that names the boundary of its own
      // form. The old one would name another, and the server couldn't take the parts asunder.
      const reply = await server(new Request(url, { method, headers: sent, body: bodyOf(data) }));
      emit('didReceiveNetworkResponse', [id, reply.status, Object.fromEntries(reply.headers), url]);
      emit('didReceiveNetworkData', [id, await reply.text()]);
      emit('didCompleteNetworkResponse', [id, null, false]);
    } catch (problem) {
      emit('didCompleteNetworkResponse', [id, String(problem), false]);
    }
  }

  /** Android takes the parts of a request one by one, an iPhone in one piece. */
  const networks = {
    android: {
      sendRequest: (method: string, url: string, id: number, headers: [string, string][], data: Body) =>
        void send(id, { method, url, headers, data }),
    },
    ios: {
      sendRequest(request: Sent, tellId: Callback) {
        // An iPhone numbers its requests itself, while on Android the caller brings the id. It is
        // told before the request starts, so no event comes under an id still unknown.
        const id = ++lastRequest;
        tellId(id);
        void send(id, request);
      },
    },
  };

  const constants = (values: object) => ({ getConstants: () => values });
  // A null here means that the phone lacks the module. A name that isn't listed still gets a
  // module, one with empty answers.
  const modules: Record<string, object | null> = {
    PlatformConstants: constants({
      Version: 33,
      Release: '13',
      osVersion: '18.0',
      systemName: 'iOS',
      interfaceIdiom: 'phone',
      forceTouchAvailable: false,
      isTesting: false,
      reactNativeVersion: { major: 0, minor: 86, patch: 0 },
    }),
    DeviceInfo: constants({
      Dimensions: { windowPhysicalPixels: points, screenPhysicalPixels: points },
      isEdgeToEdge: true,
    }),
    SourceCode: constants({ scriptURL: 'asset://index.android.bundle' }),
    I18nManager: constants({ isRTL: false, doLeftAndRightSwapInRTL: true }),
    AppState: {
      ...constants({ initialAppState: state() }),
      // Worked out at the call, so it follows the opening of the phone; initialAppState above
      // keeps what held at the start.
      getCurrentAppState: (tell: Callback) => tell({ app_state: state() }),
    },
    BlobModule: constants({ BLOB_URI_SCHEME: 'content', BLOB_URI_HOST: 'blobs' }),
    RNCSafeAreaContext: constants({
      initialWindowMetrics: { insets: edges, frame: { x: 0, y: 0, width: 360, height: 640 } },
    }),
    NativeDOMCxx: { linkRootNode: () => ({}) },
    NativeMicrotasksCxx: { queueMicrotask },
    Networking: networks[system],
    RNCNetInfo: {
      async getCurrentState() {
        // Taken before connect replaces it: whoever asks first gets "unknown" and hears of the
        // wifi by the event 50 ms later. The next one gets the wifi at once.
        const now = connection;
        connect();
        return now;
      },
    },
    PlatformLocalStorage: {
      getAllKeys: (tell: Callback) => tell(null, [...stored.keys()]),
      // A key without a value comes back with null, in the place where it was asked for.
      multiGet: (keys: string[], tell: Callback) =>
        tell(
          null,
          keys.map((key) => [key, stored.get(key) ?? null]),
        ),
      multiSet(pairs: [string, string][], tell: Callback) {
        for (const [key, text] of pairs) stored.set(key, text);
        tell(null);
      },
      multiRemove(keys: string[], tell: Callback) {
        for (const key of keys) stored.delete(key);
        tell(null);
      },
    },
    PermissionsAndroid: { checkPermission: async () => false, requestPermission: async () => 'denied' },
    NativeAnimatedModule: {
      startAnimatingNode(
        _id: number,
        _node: number,
        { iterations, toValue }: { iterations: number; toValue: number },
        end: Callback,
      ) {
        // An animation jumps to its end after 50 ms. One with -1 iterations loops for ever, so its
        // end isn't reported.
        if (iterations !== -1) setTimeout(end, 50, { finished: true, value: toValue });
      },
    },
    NativeReactNativeFeatureFlagsCxx: new Proxy({}, { has: () => true, get: () => () => false }),
    // Of these React Native has its own in JavaScript.
    NativePerformanceCxx: null,
    NativePerformanceObserverCxx: null,
    NativeIntersectionObserverCxx: null,
    NativeMutationObserverCxx: null,
    DevSettings: null,
    EXDevLauncher: null,
  };

  // A name listed as undefined is a module that the phone lacks, unlike a name that isn't listed.
  const expoModules: Record<string, object | undefined> = {
    ExponentConstants: { manifest: '{}' },
    ExpoGo: undefined,
    ExpoUpdates: undefined,
    ExpoFontLoader: { loadedFonts: [], getLoadedFonts: () => [] },
    ExpoSecureStore: {
      AFTER_FIRST_UNLOCK: 0,
      // Rejects for any key while the phone is locked, even if the secret is there. The
      // application must not take that for a missing secret, which is null.
      async getValueWithKeyAsync(key: string) {
        if (locked) throw new Error('User interaction is not allowed.');
        return secrets.get(key) ?? null;
      },
      setValueWithKeyAsync: async (text: string, key: string) => void secrets.set(key, text),
      deleteValueWithKeyAsync: async (key: string) => void secrets.delete(key),
    },
    ExpoCamera: { requestCameraPermissionsAsync: async () => ({ granted: true }) },
    ExpoDocumentPicker: {
      getDocumentAsync: async () => ({
        canceled: false,
        assets: [
          { uri: 'file:///cache/note.pdf', name: 'note.pdf', mimeType: 'application/pdf', size: 1000 },
        ],
      }),
    },
  };

  /** The user takes the phone and opens the application. */
  function open() {
    // Unlocked before the event goes out, because state() reads it and listeners may ask for
    // secrets at once.
    locked = false;
    emit('appStateDidChange', { app_state: state() });
  }

  return { modules, expoModules, open };
}
