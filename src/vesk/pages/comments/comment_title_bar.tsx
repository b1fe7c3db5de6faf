import { useContext } from 'react';

import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { CommonUtil } from '@/vesk_base/utils/common_util';
import { useRoute } from '@/vesk_base/widgets/scope';

import { AppTheme } from '../../res/theme/app_theme';
import { DrawerContext } from '../../widgets/animate_drawer_container';
import { SheetTitleBar } from '../../widgets/status/sheet_status_view';

export const commentTitle = (count: number | null) => `${CommonUtil.transCommentNum(count)}条评论`;

/** The title above the comments. Its close button closes the drawer that contains them, or else their route. */
export function CommentTitleBar({ title }: { title: string }) {
  const drawer = useContext(DrawerContext);
  const route = useRoute();
  const close = () => (drawer ? drawer.pop() : NavigatorUtils.removeRoute(route));
  return <SheetTitleBar title={title} style={AppTheme.grey3316} onClose={close} />;
}
