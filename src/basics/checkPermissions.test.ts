import { permissions } from '@/platform/permissions';
import { CheckPermissions } from './checkPermissions';

test('the user is asked only for what is missing', async () => {
  jest
    .spyOn(permissions, 'check')
    .mockResolvedValueOnce('granted')
    .mockResolvedValueOnce('denied')
    .mockRejectedValueOnce(new Error('no service'))
    .mockResolvedValueOnce('unavailable');
  const request = jest.spyOn(permissions, 'request').mockResolvedValue('blocked');
  expect(await CheckPermissions.checkAndRequestPermissions()).toEqual([
    'granted',
    'blocked',
    'error',
    'blocked',
  ]);
  expect(request.mock.calls).toEqual([['camera'], ['readStorage']]);
});
