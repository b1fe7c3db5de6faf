/*
 * Exercises uploads and downloads against a sandbox, with the app's own API class and HTTP client
 * for uploads and plain axios for downloads. `post` fetches a new policy, builds the form from it
 * and lets a test alter the fields before they are sent. Tests that upload sign in first, because
 * a policy is refused to anyone else.
 */
import axios from 'axios';
import sharp from 'sharp';

import { GetOssUrlApi } from '@/vesk_base/api/get_oss_url_api';
import { convertToFormData } from '@/wexa_http/form_data';
import { WexaHttpConfig } from '@/wexa_http/wexa_http_config';

import { withSandbox } from './testing';

const sandbox = withSandbox();
const bytes = '0123456789';

/**
 * `change` gets the complete form and returns the one to send. The order of its keys becomes the
 * order of the form's parts, so `file` stands last.
 */
const post = async (change: (fields: Record<string, unknown>) => object = it => it) => {
  const { result } = await new GetOssUrlApi().start();
  const { accessid, policy, signature, dir, host, ossUrl } = result!;
  const fields = change({
    Filename: 'a.txt',
    key: `${dir}/a.txt`,
    policy,
    OSSAccessKeyId: accessid,
    success_action_status: '200',
    signature,
    file: new File([bytes], 'a.txt', { type: 'text/plain' }),
  });
  const body = await convertToFormData({ ...fields });
  const { statusCode } = await WexaHttpConfig.client.request({ method: 'POST', url: host!, body });
  return { statusCode, url: `${ossUrl}a.txt` };
};

/**
 * Accepts every status, so that 304 and 404 reach the assertions instead of throwing. Keeps the
 * body as text, since axios would otherwise parse the range result "234" as JSON and return a
 * number.
 */
const get = (url: string, headers = {}) =>
  axios.get<string>(url, { headers, validateStatus: () => true, transformResponse: text => text });

test('refuses an upload policy to a user who is not signed in', async () => {
  expect((await new GetOssUrlApi().start()).httpCode).toBe(401);
});

test('serves an uploaded file, and answers range requests and ETags', async () => {
  await sandbox.signIn('anna');
  const { statusCode, url } = await post();
  expect(statusCode).toBe(200);

  const { data, headers } = await get(`${url}?x-oss-process=image/resize,w_100`);
  expect(data).toBe(bytes);
  expect(headers['content-type']).toMatch('text/plain');
  expect(await get(url, { 'if-none-match': headers.etag })).toMatchObject({ status: 304 });
  expect(await get(url, { range: 'bytes=2-4' })).toMatchObject({ status: 206, data: '234' });
  expect((await get(`${url}x`)).status).toBe(404);
});

// The 3:4 ratio is kept: in a box of 960 × 960 the height decides, 960 / 1440 = 2/3, which makes
// the width 720. A width of 160 is raised to 360, and 3000 does not enlarge the picture.
test.each([
  ['image/resize,w_600,m_lfit,limit_1/format,webp', 600, 800],
  ['image/resize,m_lfit,h_960,w_960', 720, 960],
  ['image/resize,w_160,m_lfit,limit_1/format,webp', 360, 480],
  ['image/resize,p_50/format,webp', 540, 720],
  ['image/resize,w_3000,m_lfit,limit_1/format,webp', 1080, 1440],
])('"%s" scales a picture of 1080 × 1440 to %i × %i (the minimum side is 360)', async (process, ...size) => {
  await sandbox.signIn('anna');
  const { host } = (await new GetOssUrlApi().start()).result!;
  const address = `${host}cases/kitchen_cream.webp?x-oss-process=${process}`;
  const { data } = await axios.get<ArrayBuffer>(address, { responseType: 'arraybuffer' });
  const { width, height } = await sharp(Buffer.from(data)).metadata();
  expect([width, height]).toEqual(size);
});

test.each([
  ['a forged signature', { signature: 'x' }],
  ['a policy that was not signed', { policy: 'e30=' }],
  ['an unknown access key', { OSSAccessKeyId: 'x' }],
  ['a path outside the folder', { key: 'user/../b.txt' }],
  ['no path', { key: undefined }],
])('refuses an upload with %s', async (_, wrong) => {
  await sandbox.signIn('anna');
  expect((await post(fields => ({ ...fields, ...wrong }))).statusCode).toBe(403);
});

// The server decides when it reaches the file, so a signature behind it counts as absent.
test('refuses an upload whose signature comes after the file', async () => {
  await sandbox.signIn('anna');
  const { statusCode } = await post(({ file, signature, ...fields }) => ({ ...fields, file, signature }));
  expect(statusCode).toBe(403);
});

test('refuses an upload with an expired policy', async () => {
  await sandbox.signIn('anna');
  const { result } = await new GetOssUrlApi().start();
  // `expire` is in seconds. The extra millisecond is needed because a policy still holds at the
  // exact moment of its expiry.
  await sandbox.call('clock', { time: Number(result!.expire) * 1000 + 1 });
  expect(
    (await post(fields => ({ ...fields, policy: result!.policy, signature: result!.signature }))).statusCode,
  ).toBe(403);
});
