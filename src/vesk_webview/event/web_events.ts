/**
 * The requests of web pages and the app's replies, as events of the application event bus. The web module fires the
 * requests; the part of the app that owns the feature handles them.
 */

type Json = Record<string, unknown>;

// Requests of web pages.

export class SingleChatEvent {
  constructor(
    readonly userId: string,
    readonly userName: string,
    readonly c2cReplyApi: boolean,
    readonly textData: string,
  ) {}
}

export class GroupChatEvent {
  constructor(readonly id: string) {}
}

/** Opens the chat with the customer service. */
export class PushMessageEvent {
  constructor(
    readonly textData: string,
    readonly originType: string,
    readonly skuId: number,
    readonly spuName: string,
  ) {}
}

export class NextPageEvent {
  constructor(
    readonly title: string | null,
    readonly webUrl: string | null,
    readonly token: boolean,
    readonly isDarkTheme: boolean,
  ) {}
}

export class GetProductInformationEvent {
  constructor(readonly product: Json) {}
}

export class GetProductSkuIdEvent {}

export class ProductDetailsEvent {
  constructor(readonly skuId: string) {}
}

export class QuotationSheetEvent {
  constructor(readonly sheet: Json) {}
}

export class OpenFileEvent {
  constructor(readonly file: Json) {}
}

export class LookVideoEvent {
  constructor(readonly videoUrl: string | null) {}
}

export class LooKImageEvent {
  constructor(
    readonly images: string[],
    readonly imageIndex: number | null,
  ) {}
}

export class JumpTabDesignEvent {
  constructor(
    readonly type: number,
    readonly title: string,
  ) {}
}

/** Opens the application to become a designer. */
export class JumpDesignerEvent {}

/** Opens the construction assistant. */
export class JobSelection {}

export class LookingForWorksEvent {}

export class DeviceDetailsEvent {}

export class AdoptEvent {}

/** A camera has been bound to the user's account. */
export class BindCompleteEvent {}

export class CallPhoneEvent {
  constructor(readonly phone: string) {}
}

/** Opens the staff app or, if it is not installed, `url` in the browser. */
export class DeviceAppEvent {
  constructor(readonly url: string) {}
}

export class CommentRefreshEvent {
  constructor(readonly isRefresh: boolean) {}
}

/** A web page has closed itself. */
export class BackEvent {}

export class BackShopEvent {}

/** A text for all open web pages, the sender included. */
export class RefreshRequestEvent {
  constructor(readonly message: string) {}
}

export class IsLoginAccountEvent {}

export class GetUserInfoEvent {}

export class GetAccessTokenEvent {}

/** A web page asks for a fresh token; `token` is its old one. */
export class H5TokenExpiredEvent {
  constructor(readonly token: string) {}
}

// Replies, which go to all open web pages of the platform's own hosts.

export class LoginNewTokenEvent {
  constructor(readonly token: string) {}
}

export class H5NewTokenEvent {
  constructor(readonly token: string | null) {}
}

export class WebNeedTokenEvent {
  constructor(readonly token: string) {}
}

export class SendUserInfoEvent {
  constructor(readonly userInfo: Json) {}
}

// Notifications, which go to all open web pages.

export class SelectSkuEvent {
  constructor(
    readonly skuId: number,
    readonly skuTextContent: string,
    readonly price: string,
    readonly mouldFile: string,
  ) {}

  toJson() {
    const { skuId, skuTextContent, price, mouldFile } = this;
    return { skuId, skuTextContent, price, mouldFile };
  }
}

/** A sheet has closed that a web page had asked for. */
export class DismissMantleEvent {}

/** The number of a case's comments, likes or collections has changed. */
export class FreshCommentCountEvent {
  readonly commentCount: number | null;
  readonly isLike: boolean | null;
  readonly likeCount: number | null;
  readonly isCollection: boolean | null;
  readonly collectionCount: number | null;
  readonly caseId: number | null;

  constructor(values: Partial<Omit<FreshCommentCountEvent, 'constructor'>>) {
    this.commentCount = values.commentCount ?? null;
    this.isLike = values.isLike ?? null;
    this.likeCount = values.likeCount ?? null;
    this.isCollection = values.isCollection ?? null;
    this.collectionCount = values.collectionCount ?? null;
    this.caseId = values.caseId ?? null;
  }
}
