import {
  DismissMantleEvent,
  H5NewTokenEvent,
  LoginNewTokenEvent,
  RefreshRequestEvent,
  SelectSkuEvent,
  SendUserInfoEvent,
  WebNeedTokenEvent,
} from '../event/web_events';
import { callWithJson, callWithText } from './calls';

interface Answer {
  script: string;
  /** True if the script contains the session or personal data: only pages of the platform's own hosts get it. */
  secret?: boolean;
}

/** The script that passes an event on to the open web pages. Null for events that do not concern them. */
export function answerOf(event: object): Answer | null {
  if (event instanceof SelectSkuEvent)
    return { script: callWithJson('_APP_EVENT_selectSkuInfo', event.toJson()) };
  if (event instanceof RefreshRequestEvent)
    return { script: callWithText('_APP_EVENT_onUpdateMessage', event.message) };
  if (event instanceof DismissMantleEvent) return { script: callWithText('_APP_EVENT_canceMonolayer', '') };
  if (event instanceof LoginNewTokenEvent)
    return { script: callWithText('_APP_EVENT_onIsLogin', event.token), secret: true };
  if (event instanceof H5NewTokenEvent)
    return { script: callWithText('_APP_EVENT_onNewToken', event.token), secret: true };
  if (event instanceof WebNeedTokenEvent)
    return { script: callWithText('_APP_EVENT_onNeedToken', event.token), secret: true };
  if (event instanceof SendUserInfoEvent)
    return { script: callWithJson('_APP_EVENT_onLoginUserInfo', event.userInfo), secret: true };
  return null;
}
