/*
 * Creates one view model from the route's arguments and provides it to a subtitle bar and a
 * vertical pager. When the pager moves to another page, the model recomputes the subtitle, which
 * reaches the bar through a selector. The pages receive their title and a callback bound to their
 * page number, through which they ask the model for the item to scroll to.
 */
import { Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { keepPageAwake } from '@/vesk_base/router/keep_page_awake';
import { BasePureWidgetState } from '@/vesk_base/widgets/base_pure_widget_state';
import { Pager } from '@/vesk_base/widgets/pager/pager';
import { ProviderWidget, useModel, useSelector } from '@/vesk_base/widgets/provider_widget';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { GroupChatButton } from '../group_chat_button';
import type { BuildProgressDetailPageArgs } from '../routes';
import { BpDetailPageVM, generateTitle, GUEST } from './bp_detail_page_vm';
import { DetailPageView } from './detail_page_view';

/** The details of a progress report, in a vertical pager with one page for each stage. */
export class BuildProgressDetailPage extends BasePureWidgetState<{ arg: BuildProgressDetailPageArgs }> {
  /**
   * Built once from the first props; later props would reach `buildBody` but not the model.
   */
  private readonly vm = new BpDetailPageVM(this.props.arg);

  /**
   * The result of `keepPageAwake` is registered with `addStop` as the cleanup.
   */
  override initState() {
    this.addStop(keepPageAwake(this.route!));
  }

  /**
   * The pager has to start at the same `index` from which the model made its first subtitle;
   * otherwise the bar would name another stage until the first page change.
   */
  override buildBody() {
    const { types, index, imGroupId } = this.props.arg;
    return (
      <ProviderWidget
        model={this.vm}
        builder={vm => (
          <>
            <VeskAppBar
              title="施工进度详情页"
              actions={imGroupId !== GUEST && <GroupChatButton imGroupId={imGroupId} />}
            />
            <SubTitleBar />
            <Pager
              axis="vertical"
              count={types.length}
              initialPage={index}
              onPageChanged={page => vm.updateSubtitle(page)}
              style={styles.pager}
              renderPage={page => (
                <DetailPageView
                  id={types[page]!.id}
                  title={generateTitle(page, types)}
                  takeItemToReveal={() => vm.takeItemToReveal(page)}
                />
              )}
            />
          </>
        )}
      />
    );
  }
}

function SubTitleBar() {
  const subtitle = useSelector(useModel(BpDetailPageVM), it => it.subtitle);
  return (
    <View style={styles.bar}>
      <Text testID="subtitle" accessibilityRole="header" numberOfLines={1} style={styles.subtitle}>
        {subtitle}
      </Text>
    </View>
  );
}

/**
 * The bar is 48 high and the pager moves up by 28, so a page begins at 20. Its title of height 25
 * ends at 45, still behind the bar, which `zIndex` keeps in front.
 */
const styles = scaledStyles(() => ({
  bar: {
    zIndex: 1,
    height: w(48),
    paddingHorizontal: w(16),
    justifyContent: 'center',
    backgroundColor: AppColors.white,
  },
  subtitle: { color: AppColors.black, fontSize: sp(18), fontWeight: FontWeightExt.medium },
  // Hides the title of the current page behind the bar, which shows the same text.
  pager: { marginTop: w(-28), backgroundColor: AppColors.greyF7 },
}));
