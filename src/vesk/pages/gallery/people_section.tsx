import { w } from '@/platform/screen';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';

import type { DesignerHomeArg } from '../people/routes';
import type { GallerySection } from './gallery_section';

const PAGES: Record<string, Pick<DesignerHomeArg, 'userId'> & Partial<DesignerHomeArg>> = {
  设计师的主页: { userId: 3004, isShowSendMsg: true },
  工人的主页: { userId: 4002 },
  匹配到的工人: {
    userId: 4001,
    isShowWorkerBottomBtn: true,
    intention: { type: 'single_intention_card', params: { intentionSheetId: 1, url: null } },
  },
  业主的主页: { userId: 1002 },
  官方的主页: { userId: 0 },
};

const open = (params: (typeof PAGES)[string]) =>
  void NavigatorUtils.push('/designerHomePage', {
    params: { isShowWorkerBottomBtn: false, isShowSendMsg: false, ...params },
  });

/** The kinds of profile pages, with users of the sandbox. */
export const peopleSection: GallerySection = {
  title: '个人主页',
  samples: Object.entries(PAGES).map(([title, arg]) => ({
    title: `userId ${arg.userId}`,
    build: () => <GradientBgButton title={title} height={w(40)} onTap={() => open(arg)} />,
  })),
};
