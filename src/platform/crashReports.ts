export interface CrashReports {
  log(text: string): void;
  attribute(name: string, value: string): void;
  error(error: unknown): void;
}

/** The crash service takes reports from phones only. */
export const crashReports: CrashReports = {
  log() {},
  attribute() {},
  error() {},
};
