import { getCurrentPositionAsync } from 'expo-location';
import { Platform } from 'react-native';

import { registerFarEnds } from '@/channels/register_far_ends';
import { location } from '@/platform/device/location';
import { MethodChannel, MissingFarEndError } from '@/platform/native/channel';
import { settings } from '@/vesk/config/settings';

jest.mock('expo-location', () => ({ Accuracy: {}, getCurrentPositionAsync: jest.fn() }));

test('a build without a sandbox plays no payment, but knows what the phone itself does', async () => {
  delete process.env.EXPO_PUBLIC_SANDBOX;
  registerFarEnds(settings);
  const payment = new MethodChannel('com.terravo.wechat').invoke('pay');
  await expect(payment).rejects.toBeInstanceOf(MissingFarEndError);
  await expect(new MethodChannel('unique_code').invoke('getUniqueCode')).resolves.toBeNull();
});

test('a phone without the services of Google finds its place by itself', async () => {
  jest.mocked(getCurrentPositionAsync).mockRejectedValue(new Error('API unavailable'));
  const found = location.find();
  if (Platform.OS === 'android') await expect(found).resolves.toEqual({ latitude: 30.2, longitude: 120.1 });
  else await expect(found).rejects.toThrow('API unavailable');
});
