/*
 * Passes the recorder's calls on to Microsoft Clarity, importing the library when a call needs it.
 */
import { Platform } from 'react-native';
import type { Recorder } from './recorder';

const load = () => import('@microsoft/react-native-clarity');

export const recorder: Recorder = {
  /** Web views and the daily limit are settings of the recording project itself. */
  async start(projectKey, { recordOnIos }) {
    // Returns before load(), so on iOS nothing is initialized here unless recordOnIos is set.
    if (Platform.OS === 'ios' && !recordOnIos) return;
    const { initialize, LogLevel } = await load();
    initialize(projectKey, { logLevel: LogLevel.Verbose });
  },
  async setUserId(id) {
    // The inner await gets the library and the outer one its answer, so a failure of either
    // reaches the caller.
    await (await load()).setCustomUserId(id);
  },
  async setScreen(name) {
    await (await load()).setCurrentScreenName(name);
  },
  async isPaused() {
    return (await load()).isPaused();
  },
  async pause() {
    await (await load()).pause();
  },
  async resume() {
    await (await load()).resume();
  },
};
