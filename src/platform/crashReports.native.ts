import type { CrashReports } from './crashReports';

type Service = typeof import('@react-native-firebase/crashlytics');

/** A build without the service's configuration file reports nothing. */
async function report(
  send: (service: Service, crashlytics: ReturnType<Service['getCrashlytics']>) => unknown,
) {
  try {
    const service = await import('@react-native-firebase/crashlytics');
    await send(service, service.getCrashlytics());
  } catch {}
}

export const crashReports: CrashReports = {
  log(text) {
    report((service, crashlytics) => service.log(crashlytics, text));
  },
  attribute(name, value) {
    report((service, crashlytics) => service.setAttribute(crashlytics, name, value));
  },
  error(error) {
    const failure = error instanceof Error ? error : new Error(String(error));
    report((service, crashlytics) => service.recordError(crashlytics, failure));
  },
};
