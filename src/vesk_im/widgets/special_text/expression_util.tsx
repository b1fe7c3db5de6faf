import { ImageUtil } from '@/vesk_base/utils/image_util';

/** In the order of the emoji panel. */
const FILES: Record<string, string> = {
  微笑: 'emoji_weixiao.png',
  得意: 'emoji_deyi.png',
  愉快: 'emoji_yukuai.png',
  害羞: 'emoji_haixiu.png',
  好的: 'emoji_haode.png',
  汗: 'emoji_han.png',
  可怜: 'emoji_kelian.png',
  抓狂: 'emoji_zhuakuang.png',
  难过: 'emoji_nanguo.png',
  吃惊: 'emoji_chijing.png',
  破涕为笑: 'emoji_potiweixiao.png',
  抱拳: 'emoji_baoquan.png',
  伤心: 'emoji_shangxin.png',
  郁闷: 'emoji_yumen.png',
  捂脸: 'emoji_wulian.png',
  开心: 'emoji_kaixin.png',
  柴柴: 'emoji_chaichai.png',
  偷笑: 'emoji_touxiao.png',
  没问题: 'emoji_meiwenti.png',
  花花: 'emoji_huahua.png',
  咖啡: 'emoji_kafei.png',
  抱抱: 'emoji_baobao.png',
  晚安: 'emoji_wanan.png',
  尴尬: 'emoji_ganga.png',
  拜托: 'emoji_baituo.png',
  加油: 'emoji_jiayou.png',
  OK: 'emoji_ok.png',
  强: 'emoji_qiang.png',
  胜利: 'emoji_shengli.png',
  握手: 'emoji_woshou.png',
  亲亲: 'emoji_qinqin.png',
  么么: 'emoji_meme.png',
  哼: 'emoji_heng.png',
};

const PACKAGE = 'vesk_im';

/** The app's own emoji. Texts contain their names in brackets, such as "[微笑]". */
export class ExpressionUtil {
  static readonly basePath = 'lib/assets/expression/';

  /** Maps the names of the emoji to their files. */
  static get expandExpression(): ReadonlyMap<string, string> {
    return new Map(Object.entries(FILES));
  }

  static has(name: string) {
    return Object.hasOwn(FILES, name);
  }

  static expressionProvider(name: string) {
    return ImageUtil.getAssetImage(ExpressionUtil.basePath + FILES[name], { package: PACKAGE });
  }

  /** Returns null for an unknown name. */
  static expressionIcon(name: string, height: number, width: number) {
    if (!ExpressionUtil.has(name)) return null;
    const path = ExpressionUtil.basePath + FILES[name];
    return ImageUtil.loadAssetImage(path, { width, height, fit: 'cover', package: PACKAGE });
  }
}
