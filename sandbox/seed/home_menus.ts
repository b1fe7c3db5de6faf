/*
 * Lists the entries of the app's home screen in the order in which they are returned, which is not
 * the order of their ids. Small helpers build each entry: `page` and `h5` give the target, `big`
 * and `small` the style and category, and `menu` merges them into one flat record.
 */
import { type MaterialSubRouteEntity, MenuType } from '@/vesk/entity/home/home_entities';
import type { Json } from '@/vesk_base/entity/record';

type Menu = Json<Omit<MaterialSubRouteEntity, 'config'>>;

/**
 * Both parameter objects are stored as JSON text inside the record, so a reader has to parse them
 * separately. A target without parameters leaves `urlParams` undefined, and one without a URL,
 * such as "coming soon", gets an empty string.
 */
const menu = (
  id: number,
  icon: string,
  name: string,
  target: { type: MenuType; url?: string; urlParams?: object },
  config: { style: string; typeName: string },
  message = '',
): Menu => ({
  id,
  icon: `{storage}menus/${icon}.webp`,
  name,
  message,
  type: target.type,
  url: target.url ?? '',
  urlParams: target.urlParams && JSON.stringify(target.urlParams),
  configParams: JSON.stringify({ statusBarFontColor: '0', statusBarBgColor: '1', ...config }),
});

const page = (url: string, urlParams?: object) => ({ type: MenuType.page, url, urlParams });
/**
 * Parameters passed here replace the default object as a whole, so a caller that adds one must
 * repeat `token` if the page is to receive it.
 */
const h5 = (url: string, urlParams: object = { token: '0' }) => ({ type: MenuType.h5, url, urlParams });
const big = (typeName: string) => ({ style: '1', typeName });
const small = (typeName: string) => ({ style: '2', typeName });

/** At least one menu of each type: pages of the app, web pages of the platform and of a partner, and "coming soon". */
export const homeMenuSeed = (): Menu[] => [
  menu(9, 'design', '大师设计', page('/designTopicPage', { type: '1' }), big('设计')),
  menu(10, 'custom', '良心定制', page('/designTopicPage', { type: '2' }), big('材料')),
  menu(11, 'steward', '装修管家', h5('online-supervision/index.html'), big('工人')),
  menu(12, 'quotation', '审核报价', h5('review-quotation/index.html', { token: '1' }), big('工人')),
  menu(14, 'worker', '找工人', h5('find-worker/index.html'), small('工人'), '工匠手艺靠谱懂行'),
  menu(21, 'site', '看工地', page('/buildingSiteListPage'), small('工人'), '附近在施工地'),
  menu(26, 'camera', '我的设备', page('/myDevice'), small('工人'), '随时看自家工地'),
  menu(22, 'live', '装修直播', page('live/liveList', { liveType: '-1' }), small('设计'), '设计师在线答疑'),
  menu(
    13,
    'shop',
    'Felizo',
    { type: MenuType.web, url: '{mall}static/mall.html' },
    small('材料'),
    '品牌主材',
  ),
  menu(
    15,
    'insurance',
    '施工保险',
    h5('construction-quotation/construction-insurance.html'),
    small('工人'),
    '全面保障更安心',
  ),
  menu(16, 'loan', '装修贷款', h5('construction-quotation/loan.html'), small('工人'), '住进新家就是快'),
  menu(24, 'gift', '限时拼购', page('/groupBuyingPage'), small('材料'), '人多更划算'),
  menu(25, 'materials', '定制主材', page('/customMaterialPage'), small('材料'), '按尺寸来做'),
  menu(23, 'measure', '智能量房', { type: MenuType.comingSoon }, small('设计'), '敬请期待'),
];
