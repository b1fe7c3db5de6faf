import { Readable } from 'node:stream';
import { setTimeout as wait } from 'node:timers/promises';

import { AppUpdateType, type UpdateVersionReqEntity } from '@/vesk/entity/app/update_version_entities';
import type { Json } from '@/vesk_base/entity/record';

import type { World } from '../../world';

const PACKAGE_SIZE = 512 * 1024;
const PIECES = 16;
/** Milliseconds between two pieces, so that the progress of the download is visible. */
const PAUSE = 100;

/** New versions of the app. There is none until `/_test/version` publishes one. */
export default function appVersions({ openApi, server, store }: World) {
  const published = store.open<Json<UpdateVersionReqEntity>[]>('app_versions', () => []);

  openApi.post('/api/app_versions/checkNewVersion', call => {
    const newest = published.at(-1);
    return newest ? { systemType: 2, appType: call.int('appType'), ...newest, published: true } : null;
  });

  /** A fake package, to test the download. No phone can install it. */
  server.get('/packages/terravo.apk', (_request, reply) =>
    reply
      .header('content-length', PACKAGE_SIZE)
      .type('application/vnd.android.package-archive')
      .send(Readable.from(pieces())),
  );

  /** Publishes a new version, which the app offers at its next start. The body can replace any of the fields below. */
  server.post<{ Body: Json<UpdateVersionReqEntity> }>('/_test/version', async ({ body }) => {
    published.push({
      appVersion: '9.9.9',
      url: '{platform}packages/terravo.apk',
      portalUrl: '{platform}static/bridge.html',
      remark: '1. 新增视频通话\n2. 修复已知问题',
      updateType: AppUpdateType.app,
      forceUpdate: false,
      ...body,
    });
    return {};
  });
}

async function* pieces() {
  for (let piece = 0; piece < PIECES; piece++) {
    yield Buffer.alloc(PACKAGE_SIZE / PIECES, piece);
    await wait(PAUSE);
  }
}
