import type { GoodsParams } from '@/vesk_webview/api/relation_api';
import { CasePanoramaEntity } from '@/vesk_webview/entity/case_panorama_entity';
import { HttpMethod } from '@/wexa_http/options';

import { ViewEntity } from '../../entity/cases/view_entity';
import { BaseApi } from '../base_api';

/** Counts a view of the video `videoId`. */
export class SetShortVideoViewCountApi extends BaseApi<unknown, { videoId: number }> {
  override readonly httpMethod = HttpMethod.put;
  override apiMethod({ videoId }: { videoId: number }) {
    return `shortVideo/${videoId}/viewCount`;
  }
}

/** The counters of a video; this endpoint takes `caseId` as a text. */
export class CollectionAndLikeCountApi extends BaseApi<ViewEntity, { caseId: string }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'case/v2/commentCount';
  }
  override onExtractResult(data: unknown) {
    return ViewEntity.fromJson(data);
  }
}

/** How many comments a video has; this endpoint takes `caseId` as a number. */
export class CommentApi extends BaseApi<ViewEntity, { caseId: number }> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'case/commentCount';
  }
  override onExtractResult(data: unknown) {
    return ViewEntity.fromJson(data);
  }
}

/** The products that are linked to a video or a case. */
export class VideoMerchandiseApi extends BaseApi<CasePanoramaEntity, GoodsParams> {
  override readonly httpMethod = HttpMethod.get;
  override apiMethod() {
    return 'relationSpu/skus';
  }
  override onExtractResult(data: unknown) {
    return CasePanoramaEntity.fromJson(data);
  }
}
