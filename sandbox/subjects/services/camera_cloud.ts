import { fillInAddresses } from '../../addresses';
import { ServiceBook } from '../../books/service_book';
import type { World } from '../../world';

/** The server of the cameras' vendor, which our fake of the camera SDK calls. */
export default function cameraCloud({ server, store }: World) {
  const { cameras, devices } = new ServiceBook(store);
  const find = (serialNo: string) => cameras.find(it => it.serialNo === serialNo);

  server.post<{ Body: { deviceSerial: string; accessToken: string } }>(
    '/camera/play',
    async (request, reply) => {
      const camera = find(request.body.deviceSerial);
      if (!camera || camera.token !== request.body.accessToken)
        return reply.code(403).send({ message: '无权查看该设备' });
      if (!camera.isOnline) return { picture: null, voice: null };
      const voice = devices.find(it => it.serialNo === camera.serialNo)?.voices.at(-1);
      return {
        picture: fillInAddresses(camera.picture, request),
        voice: voice ? fillInAddresses(voice.audioUrl, request) : null,
      };
    },
  );

  interface Change {
    serialNo: string;
    isOnline?: boolean;
    /** A new access token, which makes the one that the app has invalid. */
    token?: string;
  }

  /** Switches the camera `serialNo` on or off, or changes its access token. */
  server.post<{ Body: Change }>('/_test/camera', async ({ body: { serialNo, ...change } }, reply) => {
    const camera = find(serialNo);
    if (!camera) return reply.code(404).send(`There is no camera ${serialNo}`);
    Object.assign(camera, change);
    return {};
  });
}
