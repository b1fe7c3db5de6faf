import type { GoodsParams } from '@/vesk_webview/api/relation_api';
import { CasePanoramaEntity } from '@/vesk_webview/entity/case_panorama_entity';
import { HttpMethod } from '@/wexa_http/options';

import { ViewEntity } from '../../entity/cases/view_entity';
import { BaseApi, GetApi } from '../base_api';

/** Counts a view of the video `videoId`. */
export class SetShortVideoViewCountApi extends BaseApi<unknown, { videoId: number }> {
  override readonly httpMethod = HttpMethod.put;
  override apiMethod({ videoId }: { videoId: number }) {
    return `shortVideo/${videoId}/viewCount`;
  }
}

/** The counters of a video. This endpoint expects `caseId` as a string. */
export class CollectionAndLikeCountApi extends GetApi<ViewEntity, { caseId: string }> {
  override readonly entity = ViewEntity;
  override apiMethod() {
    return 'case/v2/commentCount';
  }
}

/** The number of comments on a video. This endpoint expects `caseId` as a number. */
export class CommentApi extends GetApi<ViewEntity, { caseId: number }> {
  override readonly entity = ViewEntity;
  override apiMethod() {
    return 'case/commentCount';
  }
}

/** The products that are linked to a video or a case. */
export class VideoMerchandiseApi extends GetApi<CasePanoramaEntity, GoodsParams> {
  override readonly entity = CasePanoramaEntity;
  override apiMethod() {
    return 'relationSpu/skus';
  }
}
