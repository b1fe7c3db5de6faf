/*
 * Produces the entries of the panel from two switches. `moreEntitys` chooses the kinds and their
 * order, and `type` looks each one up in `LOOKS` and scales its sizes, so the private constructor
 * only receives finished values.
 */
import { w } from '@/platform/screen';

import { R } from '../../res/r';

export enum ChatMoreKeyboardType {
  photo = 'photo',
  camera = 'camera',
  video = 'video',
  file = 'file',
  questionnaire = 'questionnaire',
  quotation = 'quotation',
}

/**
 * Keyed by the enum's values, so a new kind does not compile until it has a row here. The sizes
 * are still unscaled.
 */
const LOOKS: Record<ChatMoreKeyboardType, [title: string, image: string, width: number, height: number]> = {
  photo: ['图片', R.libAssetsImIcMineSendPhoto, 28, 22],
  camera: ['拍摄', R.libAssetsImIcMineSendShot, 28, 22],
  video: ['视频', R.libAssetsImIcMineSendVideo, 28, 22],
  file: ['文件', R.libAssetsImIcMineSendFile, 26, 24],
  questionnaire: ['问卷', R.libAssetsImIcMineSendQuestionnaire, 24, 26],
  quotation: ['报价单', R.libAssetsImIcMineSendQuotation, 24, 26],
};

/** An entry of the panel behind the plus button of a chat. Its sizes are scaled already. */
export class ChatMoreEntity {
  private constructor(
    readonly title: string,
    readonly image: string,
    readonly imageWidth: number,
    readonly imageHeight: number,
    readonly keyboardType: ChatMoreKeyboardType,
  ) {}

  static type(kind: ChatMoreKeyboardType) {
    const [title, image, width, height] = LOOKS[kind];
    return new ChatMoreEntity(title, image, w(width), w(height), kind);
  }

  /**
   * The array's order is the order of the entries. The first four are unconditional; with only
   * `showQuotation` set, the quotation comes fifth.
   */
  static moreEntitys(showQuestionnaire: boolean, showQuotation: boolean) {
    const { photo, camera, video, file, questionnaire, quotation } = ChatMoreKeyboardType;
    const kinds = [photo, camera, video, file];
    if (showQuestionnaire) kinds.push(questionnaire);
    if (showQuotation) kinds.push(quotation);
    return kinds.map(it => ChatMoreEntity.type(it));
  }
}
