/*
 * Builds the views that stand in for a page's content while it loads, is empty, has failed or is
 * offline. Each class replaces just the states in which its page differs, and the rest comes from
 * `DefaultPageStatusFactory`. `onRetry` is the link back to the page: the views pass it to a tap
 * area, to their content or to both. Small components such as `NoData` and `NoOrders` are shared
 * by several classes, so a change to one shows on several pages.
 */
import type { ReactNode } from 'react';
import { Pressable, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import {
  DefaultPageStatusFactory,
  DefaultStatusPageEmpty,
  DefaultStatusPageError,
} from '@/vesk_base/factory/default_page_status_factory';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { R as BaseR } from '@/vesk_base/res/r';
import { ViewState } from '@/vesk_base/view_model/view_state_model';
import { CommonPageWrapper } from '@/vesk_base/widgets/common_page_wrapper';
import { refreshViews } from '@/vesk_base/widgets/refresh_views';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { R } from '../res/r';
import { AppTheme } from '../res/theme/app_theme';
import { SheetStatusView } from '../widgets/status/sheet_status_view';
import { UnderAppBar } from './under_app_bar';

interface RetryProps {
  onRetry?: () => void;
}

/** The home feed offers another try even when it is empty. */
export class HomePageStatusFactory extends DefaultPageStatusFactory {
  /**
   * Goes through `this`, not `super`, so a subclass that overrides the error view changes the
   * empty one with it.
   */
  override fetchEmptyStatusWidget() {
    return this.fetchErrorStatusWidget();
  }
}

/** The goods sheet of a design topic. */
export class BottomStorePageStatusFactory extends DefaultPageStatusFactory {
  override fetchEmptyStatusWidget() {
    // Passes no `onRetry`, unlike the offline sheet below: goods taken off sale are a valid
    // answer, not a failed request.
    return (
      <SheetStatusView title="推荐商品" style={storeTitle()} height={w(320)}>
        <NoData text="当前商品已下架" />
      </SheetStatusView>
    );
  }

  override fetchNetExceptionStatusWidget() {
    return (
      <SheetStatusView title="推荐商品" style={storeTitle()} height={w(420)} closesInside={false}>
        <SheetNoNetwork onRetry={this.onRetry} />
      </SheetStatusView>
    );
  }
}

export class CaseDetailPageStatusFactory extends DefaultPageStatusFactory {
  override fetchBusyStatusWidget() {
    return <UnderAppBar>{super.fetchBusyStatusWidget()}</UnderAppBar>;
  }

  /**
   * Carries its own app bar inside the tap area, hence `hasButtons`: as one accessible element,
   * the area would hide the bar's back button from a screen reader.
   */
  override fetchEmptyStatusWidget() {
    return (
      <TapToRetry onRetry={this.onRetry} hasButtons>
        <VeskAppBar title="案例详情" />
        <NoData text="该案例已下架~" />
      </TapToRetry>
    );
  }

  override fetchErrorStatusWidget() {
    return <UnderAppBar>{super.fetchErrorStatusWidget()}</UnderAppBar>;
  }

  /**
   * Offline and failed requests look the same here, so a change to the error view reaches both.
   */
  override fetchNetExceptionStatusWidget() {
    return this.fetchErrorStatusWidget();
  }
}

/** The tabs of a design topic. */
export class DesignTopicPageStatusFactory extends DefaultPageStatusFactory {
  override fetchEmptyStatusWidget() {
    return (
      <TapToRetry onRetry={this.onRetry}>
        <NoOrders text="暂无数据" />
      </TapToRetry>
    );
  }
}

export class DigitalHomePageStatusFactory extends DefaultPageStatusFactory {
  override fetchBusyStatusWidget() {
    return <UnderAppBar>{super.fetchBusyStatusWidget()}</UnderAppBar>;
  }

  override fetchEmptyStatusWidget() {
    return (
      <UnderAppBar>
        <TapToRetry onRetry={this.onRetry}>
          <DefaultStatusPageEmpty />
        </TapToRetry>
      </UnderAppBar>
    );
  }

  /**
   * The same `onRetry` goes to the error view and to the area around it. The innermost touchable
   * takes a press in React Native, so a tap on a button does not also trigger the outer area.
   */
  override fetchErrorStatusWidget() {
    return (
      <UnderAppBar>
        <TapToRetry onRetry={this.onRetry} hasButtons>
          <DefaultStatusPageError onRetry={this.onRetry} />
        </TapToRetry>
      </UnderAppBar>
    );
  }

  override fetchNetExceptionStatusWidget() {
    return (
      <TapToRetry onRetry={this.onRetry} hasButtons>
        <VeskAppBar title="网络错误" />
        <NoNetwork onRetry={this.onRetry} />
      </TapToRetry>
    );
  }
}

export class OrderPageStatusFactory extends DefaultPageStatusFactory {
  override fetchEmptyStatusWidget() {
    return (
      <TapToRetry onRetry={this.onRetry}>
        <NoOrders text="您还没有相关订单~" />
      </TapToRetry>
    );
  }
}

/** The sheet in which a chat's user chooses an order. */
export class SendOrderPageStatusFactory extends DefaultPageStatusFactory {
  override fetchBusyStatusWidget() {
    return <SheetBusyView />;
  }

  override fetchEmptyStatusWidget() {
    return (
      <SheetStatusView title="请选择您要咨询的订单" style={AppTheme.grey3316} height={w(420)}>
        <NoData text="您还没有相关订单~" />
      </SheetStatusView>
    );
  }

  override fetchErrorStatusWidget() {
    return (
      <SheetStatusView
        title="请选择您要咨询的订单"
        style={AppTheme.grey3316}
        height={w(420)}
        closesInside={false}
      >
        {super.fetchErrorStatusWidget()}
      </SheetStatusView>
    );
  }

  override fetchNetExceptionStatusWidget() {
    return (
      <SheetStatusView title="请选择您要咨询的订单" style={AppTheme.grey3316} height={w(420)}>
        <SheetNoNetwork onRetry={this.onRetry} />
      </SheetStatusView>
    );
  }
}

/** Stands in the place of a sheet that loads. */
const SheetBusyView = () => (
  <View accessible accessibilityRole="progressbar" accessibilityLabel="加载中" style={styles.busy}>
    {refreshViews.busy({ size: w(45) })}
  </View>
);

/**
 * A function, so the style is read from `AppTheme` when a sheet is built, not when this module
 * loads. The spread makes a new object and leaves the shared style as it is.
 */
const storeTitle = () => ({ ...AppTheme.black1116, fontWeight: FontWeightExt.medium });

/**
 * `package` belongs to the image: this one comes from `BaseR` and names `vesk_base`, while
 * `NoOrders` takes its image from `R` and passes none. Change both together.
 */
const NoData = ({ text }: { text: string }) => (
  <CommonPageWrapper
    image={BaseR.libAssetsStateEmptyNoData}
    package="vesk_base"
    text={text}
    state={ViewState.empty}
  />
);

const NoOrders = ({ text }: { text: string }) => (
  <CommonPageWrapper image={R.assetsImagesCommonOrderEmptyNoData} text={text} state={ViewState.empty} />
);

const NoNetwork = ({ onRetry }: RetryProps) => (
  <CommonPageWrapper
    image={BaseR.libAssetsStateEmptyNetworkError}
    package="vesk_base"
    text="网络开小差了，请稍后再试！"
    state={ViewState.noNet}
    onRetry={onRetry}
  />
);

/** Stands higher than the middle, where the toast that comes with it would hide its button. */
const SheetNoNetwork = ({ onRetry }: RetryProps) => (
  <View style={[styles.page, styles.aboveToast]}>
    <NoNetwork onRetry={onRetry} />
  </View>
);

/**
 * Without `hasButtons` the whole area is a single accessible element, which a screen reader
 * announces with the retry hint, and buttons within it are out of reach. With it, `accessible` is
 * false; touch works the same either way.
 */
interface TapToRetryProps extends RetryProps {
  children: ReactNode;
  /** The content has buttons of its own, which a screen reader must reach one by one. */
  hasButtons?: boolean;
}

/** A tap anywhere beside the buttons tries again. */
const TapToRetry = ({ onRetry, children, hasButtons = false }: TapToRetryProps) => (
  <Pressable accessible={!hasButtons} accessibilityHint="刷新重试" style={styles.page} onPress={onRetry}>
    {children}
  </Pressable>
);

/**
 * `busy` has a fixed size, whereas `page` uses `flex: 1` and so depends on a parent with a height.
 */
const styles = scaledStyles(() => ({
  aboveToast: { paddingBottom: 120 },
  page: { flex: 1, backgroundColor: AppColors.white },
  busy: { width: w(375), height: w(812), alignItems: 'center', justifyContent: 'center' },
}));
