/*
 * Builds the table that links page names to the components that render them, and hands it to the
 * router in one call. Finished pages have an entry of their own, while the names in `NOT_BUILT`
 * are turned into entries that all render the same placeholder page, each with its own title.
 * Importing the module only builds the table; `VeskRouter` learns the names when `registerRoutes`
 * is called.
 */
import { RouterHandler, type RouterDefine, VeskRouter } from '@/vesk_base/router/vesk_router';

import { DesignPage } from '../pages/home/design_home/design_page';
import { LiveListPage } from '../pages/home/live_list/live_list_page';
import { LoginCodePage } from '../pages/login/login_code_page';
import { LoginPasswordPage } from '../pages/login/login_password_page';
import { NotBuiltPage } from '../pages/not_built/not_built_page';
import { RootPage } from '../pages/root_page/root_page';
import { SharePage } from '../pages/share_page';
import type { LiveListArg } from './route_args';

/** The pages that are still to come. Servers and web pages open pages by these names, slips included. */
const NOT_BUILT = {
  '/selectHousePage': '选择房产',
  '/settingPage': '设置',
  '/editNickNamePage': '修改昵称',
  '/digitalHomeDetailPage': '数字家',
  '/digitalAddFriendPage': '添加家人',
  '/mine': '我的',
  '/addEditHouseInfoPage': '房屋信息',
  '/myOrderPage': '我的订单',
  '/incomeExpensesRecordPage': '收支记录',
  '/serviceDetail': '服务详情',
  '/smartImConstruct': '施工助手',
  '/buildProgressPage': '施工进度',
  '/buildProgressDetailPage': '进度详情',
  '/workerInfo': '工人信息',
  '/chooseWorkerJobPage': '选择工种',
  '/myDevice': '我的设备',
  '/editRenovationPlanPage': '装修计划',
  '/deletePhotoPage': '管理照片',
  '/groupBuyingPage': '团购',
  '/constructService': '施工服务',
  '/groupBuyingOrderDetail': '团购订单',
  '/myHouseDetail': '房屋详情',
  '/myBuyingOrderDetail': '订单详情',
  '/shopTogether': '一起拼',
  '/deviceDetail': '设备详情',
  '/commonVideoListPage': '视频',
  commonMediaListPage: '图片和视频',
  '/paySuccessPage': '支付成功',
  '/decorationLiveMoreActionPage': '更多',
  '/decorationLiveEditDeviceNamePage': '设备名称',
  '/designTopicPage': '设计专题',
  '/specialDetailPage': '专题详情',
  '/customMaterialPage': '定制主材',
  '/familyStructure': '家庭结构',
  '/addRoom': '添加房间',
  '/constructiuonHousePage': '施工房屋',
  '/decoration/photoAlbumPage': '相册',
  '/decoration/photoAlBumDetails': '相册详情',
  '/deliveryAddressListPage': '收货地址',
  '/addOrEditDeliveryAddressPage': '编辑收货地址',
  '/casePictureDetailsPage': '案例详情',
  '/videoCommentPage': '评论',
  '/buildingSiteListPage': '在施工地',
  '/buildingSiteDetailPage': '工地详情',
  '/designerHomePage': '设计师主页',
  '/userEvaluationPage': '用户评价',
  '/personalInfoPage': '个人信息',
  '/setNotificationPage': '通知设置',
  '/clearMemory': '清理缓存',
  '/designerSettlePage': '设计师入驻',
  '/myService': '我的服务',
  '/myFavorites': '我的收藏',
};

/**
 * Names go to the router exactly as they are spelled here, with or without a leading slash, so
 * whoever opens a page must use the same spelling. An entry such as `'/settingPage': '设置'` becomes
 * a route for '/settingPage' that renders `NotBuiltPage` with the title 设置. When such a page gets
 * a component of its own, take its name out of `NOT_BUILT`, or the table defines the path twice.
 * The live list receives an argument that may be null, so its page has to cope without one.
 */
const ROUTES: RouterDefine[] = [
  { path: '/root', handler: RouterHandler.standard(() => <RootPage />) },
  { path: '/loginCode', handler: RouterHandler.standard(() => <LoginCodePage />) },
  { path: '/loginPassword', handler: RouterHandler.standard(() => <LoginPasswordPage />) },
  { path: '/sharePage', handler: RouterHandler.standard(() => <SharePage />) },
  {
    path: 'live/liveList',
    handler: RouterHandler.arguments<LiveListArg | null>(arg => <LiveListPage arg={arg} />),
  },
  { path: '/designProductList', handler: RouterHandler.standard(() => <DesignPage />) },
  ...Object.entries(NOT_BUILT).map(([path, title]) => ({
    path,
    handler: RouterHandler.standard(() => <NotBuiltPage title={title} />),
  })),
];

/** All pages that can be opened by name but the first one, "/", which comes before them. */
export const registerRoutes = () => VeskRouter.define(ROUTES);
