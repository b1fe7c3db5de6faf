import { Emitter } from '@/platform/emitter';
import { ChannelError, type FarEnd } from '@/platform/native/channel';

/** What the service takes for an alias. */
const ALIAS = /^[\w\u4e00-\u9fa5@!#$&*+=.|]{1,40}$/;

/** JPush where its SDK is not built in. Nothing arrives by itself: `farEnds.send` delivers. */
export const jpush = (): FarEnd => ({
  events: new Emitter(),
  invoke(method, { alias }) {
    if (method !== 'setAlias') return null;
    if (!ALIAS.test(String(alias))) throw new ChannelError('6003', 'alias 字符串不合法');
    return { alias };
  },
});
