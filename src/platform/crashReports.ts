export interface CrashReports {
  log(text: string): void;
  attribute(name: string, value: string): void;
  error(error: unknown): void;
}

/** The crash service takes reports from phones only; elsewhere a developer reads them. */
export const crashReports: CrashReports = {
  log() {},
  attribute() {},
  error(error) {
    console.error(error);
  },
};
