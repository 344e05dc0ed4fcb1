/*
 * Checks that the phone's `network` neither reports nor answers with the unknown state that
 * NetInfo gives at first. The mock tells each listener the state at once, and the test then plays
 * a change to wifi.
 */
import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';

jest.mock('@react-native-community/netinfo', () => ({
  __esModule: true,
  default: { configure: jest.fn(), fetch: jest.fn(), addEventListener: jest.fn() },
}));

test('a phone that starts is not taken for offline', async () => {
  const listeners: ((state: NetInfoState) => void)[] = [];
  let state = { type: 'unknown', isConnected: false, details: null } as unknown as NetInfoState;
  jest.mocked(NetInfo.fetch).mockImplementation(async () => state);
  jest.mocked(NetInfo.addEventListener).mockImplementation((listener) => {
    listeners.push(listener);
    listener(state);
    return () => {};
  });

  // Imported only here, because the module adds a listener as it loads and the mocks must behave
  // as set by then.
  const { network } = await import('./network.native');
  const told = jest.fn();
  network.watch(told);
  const now = network.now();
  state = { ...state, type: 'wifi', isConnected: true } as NetInfoState;
  for (const listener of listeners) listener(state);
  const online = { connected: true, kind: 'wifi' };
  expect(await now).toEqual(online);
  expect(told.mock.calls).toEqual([[online]]);
});
