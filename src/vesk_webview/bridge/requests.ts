import {
  AdoptEvent,
  BackEvent,
  BackShopEvent,
  BindCompleteEvent,
  CallPhoneEvent,
  CommentRefreshEvent,
  DeviceAppEvent,
  DeviceDetailsEvent,
  GetAccessTokenEvent,
  GetProductInformationEvent,
  GetProductSkuIdEvent,
  GetUserInfoEvent,
  GroupChatEvent,
  H5TokenExpiredEvent,
  IsLoginAccountEvent,
  JobSelection,
  JumpDesignerEvent,
  JumpTabDesignEvent,
  LookingForWorksEvent,
  LooKImageEvent,
  LookVideoEvent,
  NextPageEvent,
  OpenFileEvent,
  ProductDetailsEvent,
  PushMessageEvent,
  QuotationSheetEvent,
  RefreshRequestEvent,
  SingleChatEvent,
} from '../event/web_events';
import { Payload } from './payload';

interface Sender {
  /** True for a page of the platform's own hosts. */
  isOwn: boolean;
}

/** A text that the chat sends in the user's name as soon as it opens. So foreign pages may not set it. */
const firstMessage = (payload: Payload, { isOwn }: Sender) => (isOwn ? payload.text('textData', '') : '');

/** Converts a channel's messages to events of the app. Null fires no event. */
export const REQUESTS: Record<string, (message: string, sender: Sender) => object | null> = {
  _APP_ACTION_sendProductInformation: it => new GetProductInformationEvent(new Payload(it).json),
  _APP_ACTION_sendProductSku: it => new Payload(it) && new GetProductSkuIdEvent(),
  _APP_ACTION_openVideo: it => new LookVideoEvent(new Payload(it).text('videoUrl')),
  _APP_ACTION_openChatCustomerService: (it, sender) => {
    const p = new Payload(it);
    return new PushMessageEvent(
      firstMessage(p, sender),
      p.text('originType', ''),
      p.int('skuId', 0),
      p.text('spuName', ''),
    );
  },
  _APP_ACTION_openImages: it => {
    const p = new Payload(it);
    return new LooKImageEvent(p.texts('images'), p.int('image_index'));
  },
  _APP_ACTION_openPage: it => {
    const p = new Payload(it);
    return new NextPageEvent(
      p.text('title'),
      p.text('webUrl'),
      p.bool('token', false),
      p.bool('isDarkTheme', true),
    );
  },
  _APP_ACTION_applyInsuranceSuccess: it => new Payload(it) && new AdoptEvent(),
  _APP_ACTION_pageBack: () => new BackEvent(),
  _APP_ACTION_jobSelection: () => new JobSelection(),
  _APP_ACTION_lookingForWorkers: () => new LookingForWorksEvent(),
  _APP_ACTION_cameraBindSuccess: () => new BindCompleteEvent(),
  _APP_ACTION_callPhone: it => new CallPhoneEvent(new Payload(it).asText('phone')),
  _APP_ACTION_pay: it => new QuotationSheetEvent(new Payload(it).json),
  _APP_ACTION_getNewToken: it => new H5TokenExpiredEvent(new Payload(it).asText('token')),
  _APP_ACTION_openSingleChat: (it, sender) => {
    const p = new Payload(it);
    return new SingleChatEvent(
      p.asText('userId'),
      p.text('userName', ''),
      p.bool('c2cReplyApi', false),
      firstMessage(p, sender),
    );
  },
  _APP_ACTION_openGroupChat: it => new GroupChatEvent(new Payload(it).asText('id')),
  _APP_ACTION_openCameraPage: it => new Payload(it) && new DeviceDetailsEvent(),
  _APP_ACTION_openFile: it => new OpenFileEvent(new Payload(it).json),
  _APP_ACTION_isLogin: () => new IsLoginAccountEvent(),
  _APP_ACTION_markFinish: it => new CommentRefreshEvent(new Payload(it).bool('isRefresh', false)),
  _APP_ACTION_openGoodsDetailNoAppBar: it => new ProductDetailsEvent(new Payload(it).asText('skuId')),
  _APP_ACTION_pageBackAndSendUpdateMessage: it => new RefreshRequestEvent(it),
  _APP_ACTION_getLoginUserInfo: () => new GetUserInfoEvent(),
  _APP_ACTION_getAccessToken: () => new GetAccessTokenEvent(),
  _APP_ACTION_pageBackShop: it => new Payload(it) && new BackShopEvent(),
  _APP_ACTION_jumpToTabDesignPage: it => {
    const p = new Payload(it);
    return new JumpTabDesignEvent(p.int('type', 1), p.text('title', ''));
  },
  _APP_ACTION_jumpToApplyDesigner: () => new JumpDesignerEvent(),
  _APP_ACTION_openDefaultBrowser: it => {
    const url = new Payload(it).text('url', '');
    return /^https?:\/\//i.test(url) ? new DeviceAppEvent(url) : null;
  },
};

/** Requests that cost money or store something. Only the platform's own pages may send them. */
export const OWN_PAGES_ONLY: ReadonlySet<string> = new Set([
  '_APP_ACTION_pay',
  '_APP_ACTION_sendProductInformation',
  '_APP_ACTION_openFile',
]);

/** Requests that open a page, a sheet or another app. */
export const OPENERS: ReadonlySet<string> = new Set([
  '_APP_ACTION_openPage',
  '_APP_ACTION_openGoodsDetailNoAppBar',
  '_APP_ACTION_openVideo',
  '_APP_ACTION_openImages',
  '_APP_ACTION_openFile',
  '_APP_ACTION_openSingleChat',
  '_APP_ACTION_openGroupChat',
  '_APP_ACTION_openChatCustomerService',
  '_APP_ACTION_openDefaultBrowser',
  '_APP_ACTION_callPhone',
  '_APP_ACTION_jobSelection',
  '_APP_ACTION_jumpToTabDesignPage',
  '_APP_ACTION_jumpToApplyDesigner',
  '_APP_ACTION_sendProductInformation',
  '_APP_ACTION_pay',
]);

/** The channels that `VeskWebPage` handles itself, without an event. */
const PAGE_CHANNELS = [
  'SubmitSuccess',
  '_APP_ACTION_setTopBarColor',
  '_APP_ACTION_copyToast',
  '_APP_ACTION_getBottomHeight',
  '_APP_ACTION_getTopHeight',
  '_APP_ACTION_toast',
  '_APP_ACTION_panoEvent',
  '_APP_ACTION_closeKeyboard',
] as const;

export type PageChannel = (typeof PAGE_CHANNELS)[number];

export const CHANNELS: readonly string[] = [...PAGE_CHANNELS, ...Object.keys(REQUESTS)];
