import { Emitter } from '@/platform/emitter';
import { ChannelError, type ChannelHandler } from '@/platform/native/channel';

/** The aliases that JPush accepts. */
const ALIAS = /^[\w\u4e00-\u9fa5@!#$&*+=.|]{1,40}$/;

/** Fake of the JPush SDK. Notifications arrive only when a developer or a test sends them with `channels.send`. */
export const jpush = (): ChannelHandler => ({
  events: new Emitter(),
  invoke(method, { alias }) {
    if (method !== 'setAlias') return null;
    if (!ALIAS.test(String(alias))) throw new ChannelError('6003', 'alias 字符串不合法');
    return { alias };
  },
});
