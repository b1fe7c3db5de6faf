/*
 * Puts the parts of a case together on one scrolling page. The page owns the view model:
 * `ProviderWidget` starts `initData` and builds `Content`, while a retry calls `fetchListData`.
 * `useSteadyScroll` links the parts: `scrolled` goes to the pictures and the title bar, and the
 * description gets `followGrowth` and `nearness` through contexts. The title bar and the bottom
 * bar are siblings of the scroll view, so they stay in place while the content moves.
 */
import { View } from 'react-native';
import Animated from 'react-native-reanimated';

import { scaledStyles, w } from '@/platform/screen';
import { StatusBar } from '@/platform/view/status_bar';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';

import { underAppBar } from '../../factory/under_app_bar';
import { ShareWidget } from '../../widgets/share/share_widget';
import { CaseBottomBar } from './case_bottom_bar';
import { CaseCommentSection } from './case_comment_section';
import { CaseDescription } from './case_description';
import { CaseDetailPageStatusFactory } from './case_detail_page_status_factory';
import { CaseGoods } from './case_goods';
import { CaseHeaderBar } from './case_header_bar';
import { CaseInformation } from './case_information';
import { CasePictureDetailsViewModel } from './case_picture_details_view_model';
import { CasePictures } from './case_pictures';
import type { CaseDetailsArg } from './routes';
import { GrowthContext, NearnessContext, useSteadyScroll } from './use_steady_scroll';

/** A design case: pictures, author, text, goods and comments. */
export class CasePictureDetailsPage extends BaseScaffoldState<{ arg: CaseDetailsArg }> {
  /**
   * The model is created once with the page, so the case is fixed by the first `arg`. Later props
   * do not change it.
   */
  private readonly model = new CasePictureDetailsViewModel(this.props.arg.caseId);

  /** The page keeps its height when the keyboard opens, since only the sheets above the page have text fields. */
  override get resizeToAvoidBottomInset() {
    return false;
  }

  override buildBody() {
    return (
      <ProviderWidget
        model={this.model}
        onModelReady={model => void model.initData()}
        pageStatusFactory={underAppBar(
          new CaseDetailPageStatusFactory({ onRetry: () => void this.model.fetchListData() }),
          { title: '案例详情' },
        )}
        builder={model => <Content model={model} onBack={() => this.close()} />}
      />
    );
  }
}

function Content({ model, onBack }: { model: CasePictureDetailsViewModel; onBack: () => void }) {
  const details = model.caseDetailsEntity;
  const { scrolled, followGrowth, nearness, props } = useSteadyScroll();
  const share = () =>
    ShareWidget.show('点击即可查看优秀设计案例哦~', details.imageUrl, details.name, details.shareLinks);
  // The empty view at the top of the content gives `nearness.start` a native view that marks where
  // the content begins. `collapsable={false}` keeps Android from flattening it away, and `void`
  // keeps the ref callback from returning the view. `props` is spread last on the scroll view, so
  // the values from `useSteadyScroll` win over those written before it.
  return (
    <>
      <StatusBar barStyle="dark-content" />
      <Animated.ScrollView
        bounces={false}
        overScrollMode="never"
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        {...props}
      >
        <View ref={view => void (nearness.start = view)} collapsable={false} />
        <CasePictures model={model} scrolled={scrolled} />
        <CaseInformation model={model} />
        <GrowthContext value={followGrowth}>
          <NearnessContext value={nearness}>
            <CaseDescription html={details.content ?? ''} />
          </NearnessContext>
        </GrowthContext>
        {model.merchandiseList.length > 0 && (
          <>
            <View style={styles.band} />
            <CaseGoods model={model} />
          </>
        )}
        <View style={styles.band} />
        <CaseCommentSection model={model} />
      </Animated.ScrollView>
      <CaseHeaderBar details={details} scrolled={scrolled} onBack={onBack} onShare={share} />
      <CaseBottomBar model={model} />
    </>
  );
}

/**
 * The grey band between sections. The one above the goods is drawn only together with them, so a
 * case without goods has a single band before the comments and not two in a row.
 */
const styles = scaledStyles(() => ({ band: { height: w(8), backgroundColor: '#F4F4F4' } }));
