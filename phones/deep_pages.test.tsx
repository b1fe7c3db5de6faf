import { Image } from 'expo-image';
import { useEffect, useState } from 'react';
import { create, type ReactTestRenderer } from 'react-test-renderer';

import { VideoPlayerController, VideoPlayerView } from '@/platform/media/video_player';
import { AppNavigator } from '@/vesk_base/router/app_navigator';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { NetworkImageUtil } from '@/vesk_base/utils/network_image';
import { useRoute } from '@/vesk_base/widgets/scope';
import { LiveStream } from '@/video_controls/live_stream';

import { players, VideoPlayer } from './sound';
import { until } from './until';

const SECOND = 1000;

/** A page with a video that the user has watched for four seconds. */
function VideoPage() {
  const route = useRoute();
  const [video] = useState(() => new VideoPlayerController('https://videos.example/1.mp4', route));
  useEffect(() => {
    const watch = async () => {
      await video.initialize();
      await video.seekTo(4 * SECOND);
    };
    void watch();
    return () => video.dispose();
  }, [video]);
  return (
    <>
      {NetworkImageUtil.loadNetworkImage('https://pictures.example/1.webp')}
      <VideoPlayerView player={video} />
    </>
  );
}

const LivePage = () => <LiveStream url="https://lives.example/1.flv" place={useRoute()} />;

let app: ReactTestRenderer;
afterEach(async () => {
  app.unmount();
  // Waits for timers and animation frames, which still run after the unmount.
  await new Promise(resolve => setTimeout(resolve, 200));
  expect(players.size).toBe(0);
});

// Without the release, each video would keep a decoder and up to 144 of the 256 MB that Java may use, and each page
// some 10 MB of images.
test('releases the images, videos and live streams of a page below three others, and restores them before it shows', async () => {
  const loaded = () => ({
    places: [...players].flatMap(it => (it instanceof VideoPlayer && it.source ? it.currentTime : [])),
    pictures: app.root.findAllByType(Image).length,
  });
  NavigatorUtils.pushRoute('first', () => null, {});
  app = create(<AppNavigator />);
  await until(() => app.toJSON(), 'the first page');
  NavigatorUtils.pushRoute('video', () => <VideoPage />, {});
  NavigatorUtils.pushRoute('live', () => <LivePage />, {});
  await until(() => loaded().places.join() === '4,0', 'the video and the live');
  const seen = { places: [4, 0], pictures: 1 };
  expect(loaded()).toEqual(seen);

  const above = [1, 2, 3].map(it => NavigatorUtils.pushRoute(`page ${it}`, () => null, {}));
  await until(() => !players.size, 'the release of both players');
  expect(loaded()).toEqual({ places: [], pictures: 0 });

  NavigatorUtils.removeRoute(above[2]!);
  NavigatorUtils.removeRoute(above[1]!);
  await until(() => loaded().places.includes(4), 'the video at its place');
  expect({ ...loaded(), places: loaded().places.sort() }).toEqual({ ...seen, places: [0, 4] });
});
