import type { Element } from '@native-html/render';
import axios from 'axios';
import sharp from 'sharp';

import { GetOssUrlApi } from '@/vesk_base/api/get_oss_url_api';
import { convertToFormData } from '@/wexa_http/form_data';
import { WexaHttpConfig } from '@/wexa_http/wexa_http_config';

import { withSandbox } from '../../../../sandbox/testing';
import { withBrowserLayout } from './editors_html';

const sandbox = withSandbox();

async function store(picture: Buffer) {
  const { accessid, policy, signature, dir, host, ossUrl } = (await new GetOssUrlApi().start()).result!;
  const body = await convertToFormData({
    key: `${dir}/poster.png`,
    policy,
    OSSAccessKeyId: accessid,
    success_action_status: '200',
    signature,
    file: new File([new Uint8Array(picture)], 'poster.png', { type: 'image/png' }),
  });
  await WexaHttpConfig.client.request({ method: 'POST', url: host!, body });
  return `${ossUrl}poster.png`;
}

test.each([
  { height: 900, size: [1080, 900] },
  // WebP allows at most 16,383 pixels a side.
  { height: 20_000, size: [864, 16_000] },
])(
  'requests a poster of $height pixels in a size that the storage server can convert',
  async ({ height, size }) => {
    await sandbox.signIn('anna');
    const background = '#fff';
    const poster = sharp({ create: { width: 1080, height, channels: 3, background } });
    const attribs: Record<string, string> = { src: await store(await poster.png().toBuffer()) };
    withBrowserLayout(1080, 343).onElement!({ name: 'img', attribs, children: [] } as unknown as Element);
    const { data } = await axios.get<ArrayBuffer>(attribs.src!, { responseType: 'arraybuffer' });
    const found = await sharp(Buffer.from(data)).metadata();
    expect([found.width, found.height]).toEqual(size);
  },
);
