import { createHmac, randomBytes } from 'node:crypto';

import type { WechatPayApp } from '@/vesk/entity/orders/order_payment_entities';
import type { Json } from '@/vesk_base/entity/record';

import { now } from './clock';

const secret = randomBytes(32);

type Request = Json<WechatPayApp>;

const signatureOf = ({ appid, partnerid, prepayid, package: kind, noncestr, timestamp }: Request) =>
  createHmac('sha256', secret)
    .update([appid, partnerid, prepayid, kind, noncestr, timestamp].join('\n'))
    .digest('hex');

/** The signed payment request of the platform, which the app passes on to WeChat. */
export function payRequest(prepayid: string): Request {
  const request = {
    package: 'Sign=WXPay',
    appid: 'wx6f2c9a10d4b87e35',
    partnerid: '1600000001',
    prepayid,
    noncestr: randomBytes(16).toString('hex'),
    timestamp: String(Math.floor(now() / 1000)),
  };
  return { ...request, sign: signatureOf(request) };
}

export const isGenuine = (request: Request) => request.sign === signatureOf(request);
