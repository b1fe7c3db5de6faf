/*
 * Shows a full-page error message with one button, in place of content that could not be rendered.
 * The button either closes the page or calls `onRetry`, depending on whether there is a page to go
 * back to. The class supplies only the app bar, the body and this decision; the scaffold it
 * extends provides the route and `close`.
 */
import { Pressable, Text, View } from 'react-native';

import { h, scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { vGap } from '@/vesk_base/res/gaps';
import { withoutQuery } from '@/vesk_base/router/vesk_router';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { R } from '../res/r';

/** Replaces a view that has thrown while rendering. The error itself is only in the log. */
export class GlobalCodeExceptionPage extends BaseScaffoldState<{ onRetry: () => void }> {
  override get isPageObserver() {
    return false;
  }

  override buildAppBar() {
    return <VeskAppBar title="页面丢失" />;
  }

  /** Closes the page. The root page and the last remaining page cannot close, so they render again. */
  private readonly leave = () => {
    // Counted at the time of the tap, not of the render, because the number of open pages may
    // change while the error is on display.
    const isLast = VeskApplication.routeObserver.routes.length === 1;
    // Without a route there is nothing to close, so that case retries too. The name is compared
    // without its query, so parameters do not make the root page look like a closable one.
    if (!this.route || isLast || withoutQuery(this.route.settings.name) === '/root') this.props.onRetry();
    else this.close();
  };

  override buildBody() {
    return (
      <View style={styles.body}>
        {vGap(160)}
        {ImageUtil.loadAssetImage(R.assetsImagesCommonIcUserPageError, { width: w(150), height: w(150) })}
        {vGap(12)}
        <Text style={styles.text}>页面出走了~</Text>
        {vGap(8)}
        <Pressable accessibilityRole="button" onPress={this.leave} style={styles.button}>
          {ImageUtil.loadAssetImage(R.assetsImagesCommonIcRefreshWhite, { width: w(16), height: w(16) })}
          <Text style={styles.buttonText}>返回</Text>
        </Pressable>
      </View>
    );
  }
}

const styles = scaledStyles(() => ({
  text: { fontSize: sp(13), color: AppColors.grey99 },
  buttonText: { fontSize: sp(14), color: AppColors.white },
  body: { height: h(812), alignItems: 'center' },
  button: {
    width: w(92),
    gap: w(10),
    paddingHorizontal: w(12),
    paddingVertical: w(6),
    borderRadius: w(100),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: AppColors.theme,
  },
}));
