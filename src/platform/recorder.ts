export interface RecorderOptions {
  recordWebViews: boolean;
  recordOnIos: boolean;
  dailyMegabytes?: number;
}

export interface Recorder {
  start(projectKey: string, options: RecorderOptions): Promise<void>;
  setUserId(id: string): Promise<void>;
  setScreen(name: string): Promise<void>;
  isPaused(): Promise<boolean>;
  pause(): Promise<void>;
  resume(): Promise<void>;
}

let paused = false;

/** Sessions are recorded on phones only; here the recorder just remembers whether it is paused. */
export const recorder: Recorder = {
  async start() {
    paused = false;
  },
  async setUserId() {},
  async setScreen() {},
  async isPaused() {
    return paused;
  },
  async pause() {
    paused = true;
  },
  async resume() {
    paused = false;
  },
};
