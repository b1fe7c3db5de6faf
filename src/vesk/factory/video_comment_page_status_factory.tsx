/*
 * Supplies the busy and empty views of a comment list and leaves the error and offline views to
 * the base class. The constructor's options travel on to the empty panel, where `keyboardType`
 * decides whether there are a title bar and an input field, and how the panel closes.
 */
import { useContext } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { w } from '@/platform/screen';
import { DefaultPageStatusFactory } from '@/vesk_base/factory/default_page_status_factory';
import { R as BaseR } from '@/vesk_base/res/r';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ViewState } from '@/vesk_base/view_model/view_state_model';
import { CommonPageWrapper } from '@/vesk_base/widgets/common_page_wrapper';
import { useRoute } from '@/vesk_base/widgets/scope';

import { KeyboardType } from '../event/comments/comment_events';
import { CommentKeyboardWidget } from '../pages/comments/comment_keyboard_widget';
import { AppTheme } from '../res/theme/app_theme';
import { DrawerContext } from '../widgets/animate_drawer_container';
import { SheetTitleBar } from '../widgets/status/sheet_status_view';
import { SheetBusyView } from './page_status_factories';

interface Options {
  onRetry?: () => void;
  caseId: number;
  keyboardType: KeyboardType;
}

/** The comments of a case or a video. Whoever finds none can write the first. */
export class VideoCommentPageStatusFactory extends DefaultPageStatusFactory {
  /**
   * Keeps the options besides passing them to the base class, because the empty panel needs
   * `caseId` and `keyboardType` later.
   */
  constructor(private readonly options: Options) {
    super(options);
  }

  override fetchBusyStatusWidget() {
    return <SheetBusyView />;
  }

  override fetchEmptyStatusWidget() {
    return <VideoCommentStatusPageEmpty {...this.options} />;
  }
}

function VideoCommentStatusPageEmpty({ caseId, keyboardType }: Options) {
  const { bottom } = useSafeAreaInsets();
  const drawer = useContext(DrawerContext);
  const route = useRoute();
  const isCase = keyboardType === KeyboardType.CaseKeyboard;
  // Pops the drawer only for a video that is shown in one. In other cases it removes the route
  // that this panel belongs to.
  const close = () => {
    if (drawer && keyboardType === KeyboardType.VideoKeyboard) drawer.pop();
    else NavigatorUtils.removeRoute(route);
  };
  const radius = w(16);
  // The bottom inset is added to the height and given back as a margin under the input field: with
  // an inset of 34, the panel is `w(511) + 34` high and the field ends 34 above its edge. For
  // `CaseKeyboard` there is no field, so the message area takes the inset too.
  return (
    <View
      style={[
        styles.panel,
        { height: w(511) + bottom, borderTopLeftRadius: radius, borderTopRightRadius: radius },
      ]}
    >
      {!isCase && <SheetTitleBar title="0条评论" style={AppTheme.grey3316} onClose={close} />}
      <View style={styles.message}>
        <CommonPageWrapper
          image={BaseR.libAssetsStateEmptyNoData}
          package="vesk_base"
          text="暂无评论"
          state={ViewState.empty}
        />
      </View>
      {!isCase && (
        <View style={{ marginBottom: bottom }}>
          <CommentKeyboardWidget caseId={caseId} keyboardType={keyboardType} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { overflow: 'hidden', backgroundColor: '#FFFFFF' },
  message: { flex: 1 },
});
