import { existsSync } from 'node:fs';
import type { ExpoConfig } from 'expo/config';
import { withPodfile } from 'expo/config-plugins';
import release from './src/basics/release.json';

// The push and crash services need one configuration file per platform. They belong to the
// institution that publishes the application, so a checkout works without them.
const fileOf = (path: string) => (existsSync(path) ? path : undefined);
const androidServices = fileOf('./google-services.json');
const iosServices = fileOf('./GoogleService-Info.plist');

// Built in, the icons are there at the first drawing.
const fontFolder = './node_modules/@expo/vector-icons/build/vendor/react-native-vector-icons/Fonts';
const iconFonts = ['Solid', 'Regular'].map((style) => ({
  fontFamily: `FontAwesome5Free-${style}`,
  fontDefinitions: [{ path: `${fontFolder}/FontAwesome5_${style}.ttf`, weight: 400 }],
}));

const config: ExpoConfig = {
  name: 'orvastine',
  slug: 'orvastine',
  scheme: 'orvastineapp',
  version: release.version,
  orientation: 'portrait',
  userInterfaceStyle: 'light',
  icon: './src/images/icon.png',
  android: {
    adaptiveIcon: { foregroundImage: './src/images/adaptiveIcon.png', backgroundColor: '#2b4fd8' },
    package: process.env.ANDROID_PACKAGE ?? 'com.orvastine.app',
    versionCode: release.androidBuild,
    googleServicesFile: androidServices,
    permissions: [
      'android.permission.CAMERA',
      'android.permission.RECORD_AUDIO',
      'android.permission.WRITE_EXTERNAL_STORAGE',
      'android.permission.READ_EXTERNAL_STORAGE',
      'android.permission.POST_NOTIFICATIONS',
    ],
    // Only the development menu draws over other applications.
    blockedPermissions: ['android.permission.SYSTEM_ALERT_WINDOW'],
  },
  ios: {
    bundleIdentifier: process.env.IOS_BUNDLE ?? 'com.orvastine.app',
    buildNumber: String(release.iosBuild),
    googleServicesFile: iosServices,
    usesAppleSignIn: true,
    infoPlist: {
      NSCameraUsageDescription: 'This app requires access to the camera.',
      NSMicrophoneUsageDescription: 'This app requires access to the microphone.',
      NSPhotoLibraryUsageDescription: 'This app requires access to your photo library.',
      // The payment applications that a gateway may look for.
      LSApplicationQueriesSchemes: ['tez', 'phonepe', 'paytmmp'],
    },
  },
  plugins: [
    [
      'expo-font',
      {
        android: { fonts: iconFonts },
        ios: { fonts: iconFonts.flatMap(({ fontDefinitions }) => fontDefinitions.map(({ path }) => path)) },
      },
    ],
    ['expo-splash-screen', { image: './src/images/splashIcon.png', backgroundColor: '#ffffff' }],
    ['expo-secure-store', { faceIDPermission: false }],
    [
      'expo-notifications',
      { icon: './src/images/notificationIcon.png', enableBackgroundRemoteNotifications: true },
    ],
    'expo-system-ui',
    'expo-apple-authentication',
    'expo-camera',
    [
      'expo-location',
      {
        locationWhenInUsePermission:
          'Your position shows that you are at the library when you check in or out at its door.',
        locationAlwaysPermission: false,
        locationAlwaysAndWhenInUsePermission: false,
        // Never asked for, but the package links what Apple wants a sentence for.
        motionUsagePermission: 'Your movements are not used.',
      },
    ],
    '@react-native-google-signin/google-signin',
    ...(androidServices || iosServices
      ? ['@react-native-firebase/app', '@react-native-firebase/crashlytics', '@react-native-firebase/perf']
      : []),
    [
      'expo-build-properties',
      {
        ios: {
          useFrameworks: 'static',
          forceStaticLinking: ['RNFBApp', 'RNFBCrashlytics', 'RNFBMessaging', 'RNFBPerf'],
          enableSceneSupport: true,
        },
      },
    ],
  ],
  experiments: { reactCompiler: true },
};

/** With static frameworks Firebase has to come as pods: its Swift packages would be linked twice. */
const podsOnly = '$RNFirebaseDisableSPM = true\n';

export default withPodfile(config, (project) => {
  const { contents } = project.modResults;
  if (!contents.startsWith(podsOnly)) project.modResults.contents = podsOnly + contents;
  return project;
});
