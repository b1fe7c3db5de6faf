import type { Json } from '@/vesk_base/entity/record';

import { settings } from '../../config/settings';
import { MaterialSubRouteEntity, MenuType } from '../../entity/home/home_entities';

const icon = (name: string) => `${settings.storageUrl}menus/${name}.webp`;

const WORKER = { style: '1', typeName: '工人', statusBarFontColor: '0', statusBarBgColor: '1' };
const SMALL = { ...WORKER, style: '2' };
const topic = (typeName: string) => ({ ...WORKER, typeName, fileName: 'designTopicPage' });

type Menu = Omit<Json<MaterialSubRouteEntity>, 'urlParams' | 'configParams' | 'config'>;

const menu = (entry: Menu, urlParams: object, configParams: object) =>
  MaterialSubRouteEntity.fromJson({
    message: '',
    ...entry,
    urlParams: JSON.stringify(urlParams),
    configParams: JSON.stringify(configParams),
  });

const page = (id: number, name: string, file: string, urlParams: object, configParams: object) =>
  menu({ id, name, icon: icon(file), type: MenuType.page, url: '/designTopicPage' }, urlParams, configParams);

const h5 = (id: number, name: string, file: string, url: string, configParams: object, message = '') =>
  menu({ id, name, icon: icon(file), type: MenuType.h5, url, message }, { token: '0' }, configParams);

/** The default menus, shown until those from the server have loaded. */
export const homeMenuDefaults = () => [
  page(9, '大师设计', 'design', { type: '1' }, topic('设计')),
  page(10, '良心定制', 'custom', { type: '2' }, topic('材料')),
  h5(11, '装修管家', 'steward', 'online-supervision/index.html', WORKER),
  h5(12, '审核报价', 'quotation', 'review-quotation/index.html', WORKER),
  menu(
    { id: 13, name: 'Felizo', icon: icon('shop'), type: MenuType.web, url: settings.shopUrl },
    { cmpid: 'bd_terravo_banner' },
    { style: '1', typeName: '材料' },
  ),
  h5(14, '找工长选工人', 'worker', 'find-worker/index.html', SMALL, '工匠手艺靠谱懂行'),
  h5(
    15,
    '施工保险',
    'insurance',
    'construction-quotation/construction-insurance.html',
    SMALL,
    '全面保障更安心',
  ),
  h5(16, '装修贷款', 'loan', 'construction-quotation/loan.html', SMALL, '住进新家就是快'),
];
