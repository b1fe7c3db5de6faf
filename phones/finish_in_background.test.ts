import axios from 'axios';
import { Platform } from 'react-native';
import { Video } from 'react-native-compressor';

import { finishInBackground } from '@/platform/app/finish_in_background';
import { HttpClient } from '@/wexa_http/http_client';

const onIphones = Platform.OS === 'ios' ? test : test.skip;

onIphones(
  'ends the background task on iOS when the last upload and the requests after it have finished',
  async () => {
    jest.useFakeTimers();
    const [begin, end] = [
      jest.spyOn(Video, 'activateBackgroundTask'),
      jest.spyOn(Video, 'deactivateBackgroundTask'),
    ];
    const uploads = [1000, 20_000].map(time => new Promise<void>(resolve => setTimeout(resolve, time)));
    void Promise.all(uploads.map(finishInBackground));
    expect(begin).toHaveBeenCalled();
    await jest.advanceTimersByTimeAsync(22_000);
    expect(end).not.toHaveBeenCalled();
    await jest.advanceTimersByTimeAsync(2000);
    expect(end).toHaveBeenCalledTimes(1);
  },
);

onIphones('starts a background task on iOS for a POST request, but not for a GET request', async () => {
  const begin = jest.spyOn(Video, 'activateBackgroundTask').mockClear();
  jest.spyOn(axios, 'request').mockReturnValue(new Promise(() => {}));
  const timeouts = { connectTimeout: 1000, sendTimeout: 1000, receiveTimeout: 1000 };
  const client = new HttpClient({ timeouts, contentType: 'application/json' });
  void client.request({ method: 'GET', url: 'http://a.test/orders' });
  await null;
  expect(begin).not.toHaveBeenCalled();
  void client.request({ method: 'POST', url: 'http://a.test/orders' });
  await null;
  expect(begin).toHaveBeenCalledTimes(1);
});
