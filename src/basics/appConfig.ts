import release from './release.json';

const withSlash = (address: string) => (address.endsWith('/') ? address : `${address}/`);

// In a browser the portal itself serves the application.
const portal =
  process.env.EXPO_PUBLIC_PORTAL_URL || (typeof document !== 'undefined' ? window.location.origin : '');

/** A release for phones has to be told its portal; in development it is the stand-in. */
export const knowsPortal = process.env.NODE_ENV !== 'production' || portal !== '';

const URL = withSlash(portal || 'http://localhost:8090');

export const appConfig = {
  /** Base address of the portal server, ending in "/". */
  URL,
  appVersion: release.version,
  currentAppVersion: release.androidBuild,
  currentIOSAppVersion: release.iosBuild,
  LoggerSwitch: false,
  WarningSwitch: false,
};

const logoFolder = process.env.EXPO_PUBLIC_LOGO_FOLDER || `${URL}pictures/logo/`;
const photoFolder = process.env.EXPO_PUBLIC_PHOTO_FOLDER || `${URL}pictures/dp/`;
const testPhotoFolder = process.env.EXPO_PUBLIC_TEST_PHOTO_FOLDER || `${URL}pictures/test/dp/`;

const [, localPort] = /^http:\/\/localhost:(\d+)\/$/.exec(URL) ?? [];
/** A portal on this machine brings payment gateways to try out: on the next port, and as another site. */
const localGateways = localPort && `http://127.0.0.1:${Number(localPort) + 1}`;

/** Addresses and identifiers that differ from one installation to another. */
export const settings = {
  /** A picture address that is just one of these stands for no picture. */
  pictureFolders: [logoFolder, photoFolder, testPhotoFolder],
  /** The older portal has a server of its own, which still manages the practical subjects. */
  olderPortal: withSlash(process.env.EXPO_PUBLIC_OLDER_PORTAL || URL),
  /** A public service that shows office documents by their address; without it they are downloaded. */
  documentViewer: process.env.EXPO_PUBLIC_DOCUMENT_VIEWER || '',
  timeService: process.env.EXPO_PUBLIC_TIME_SERVICE || `${URL}time`,
  /** Where the payment gateways take their forms; Easebuzz names its page with each order. */
  gateways: {
    razorpay: `${process.env.EXPO_PUBLIC_RAZORPAY || localGateways || 'https://api.razorpay.com'}/v1/checkout/embedded`,
    ccAvenue: `${process.env.EXPO_PUBLIC_CCAVENUE || localGateways || 'https://secure.ccavenue.com'}/transaction/transaction.do`,
    paytm: `${process.env.EXPO_PUBLIC_PAYTM || localGateways || 'https://securegw.paytm.in'}/theia/api/v1/showPaymentPage`,
  },
  /** Opens the gateway's test mode on the sample pages for parents. */
  razorpayTestKey: process.env.EXPO_PUBLIC_RAZORPAY_TEST_KEY || '',
  googleWebClientId: process.env.EXPO_PUBLIC_GOOGLE_CLIENT_ID || '',
  androidStorePage:
    process.env.EXPO_PUBLIC_ANDROID_STORE_PAGE ||
    'https://play.google.com/store/apps/details?id=com.orvastine.app',
  iosStorePage: process.env.EXPO_PUBLIC_IOS_STORE_PAGE || 'https://apps.apple.com/app/orvastine',
};
