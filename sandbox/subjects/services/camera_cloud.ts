import { fillInAddresses } from '../../addresses';
import { ServiceBook } from '../../books/service_book';
import type { World } from '../../world';

/** The server of the cameras' maker, which the far end of their SDK asks. */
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
    token?: string;
  }

  /** Pulls a camera's plug, puts it back, or lets the right to watch it run out. */
  server.post<{ Body: Change }>('/_test/camera', async ({ body: { serialNo, ...change } }, reply) => {
    const camera = find(serialNo);
    if (!camera) return reply.code(404).send(`There is no camera ${serialNo}`);
    Object.assign(camera, change);
    return {};
  });
}
