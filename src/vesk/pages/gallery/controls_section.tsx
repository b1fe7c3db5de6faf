/*
 * Supplies the "Controls" section of the gallery with working samples of buttons, dialogs, sheets,
 * overlays, routes, app bars and status views. `controlsSection` pairs a title with a build
 * function for each sample. Many callbacks end in `say`, so that their outcome shows up as a
 * toast. Some samples fail on purpose: a view that throws while it is drawn and a model whose
 * first load is rejected.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { pause } from '@/platform/pause';
import { sp, w } from '@/platform/screen';
import { DefaultPageStatusFactory } from '@/vesk_base/factory/default_page_status_factory';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { SingleViewStateModel } from '@/vesk_base/view_model/single_view_state_model';
import { BackGuard } from '@/vesk_base/widgets/back_guard';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { CustomTextButton } from '@/vesk_base/widgets/buttons/custom_text_button';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';
import { BaseDialog } from '@/vesk_base/widgets/dialogs/base_dialog';
import { BottomSheetDialog } from '@/vesk_base/widgets/dialogs/bottom_sheet_dialog';
import { DrawerContainer } from '@/vesk_base/widgets/dialogs/drawer_container';
import { showDialog, showSheet } from '@/vesk_base/widgets/dialogs/popups';
import { VeskLoading } from '@/vesk_base/widgets/loading/vesk_loading';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { StateLayout, StateType } from '@/vesk_base/widgets/state_layout';
import { VeskAppBar, VeskBgAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import type { GallerySection } from './gallery_section';

const say = (text: string) => ToastUtil.show(text);

const Link = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Pressable accessibilityRole="button" style={styles.link} onPress={onPress}>
    <Text style={{ color: AppColors.theme, fontSize: sp(14) }}>{text}</Text>
  </Pressable>
);

const Row = ({ children }: { children: ReactNode }) => <View style={styles.row}>{children}</View>;

/**
 * The disabled buttons have handlers too, so a press that got through in spite of
 * `enabled={false}` would show a toast.
 */
const Buttons = () => (
  <>
    <GradientBgButton height={w(44)} title="下一步" onTap={() => say('下一步')} />
    <Row>
      <GradientBgButton
        height={w(36)}
        width={w(120)}
        title="不可用"
        enabled={false}
        onTap={() => say('不可用')}
      />
      <CustomTextButton text="发送" fontSize={sp(14)} color={AppColors.theme} onTap={() => say('发送')} />
      <CustomTextButton
        text="发送"
        fontSize={sp(14)}
        color={AppColors.theme}
        enabled={false}
        onTap={() => say('发送')}
      />
    </Row>
  </>
);

/**
 * The value given to `close` becomes the result of the popup's promise. In the first sample,
 * confirming closes with '确定了' and `then` shows it; the test of `result` keeps a dialog without a
 * value from showing an empty toast, and cancelling reports through its own callback. The second
 * dialog rules out dismissal by its barrier, which leaves its button as the way to close it.
 */
const Dialogs = () => (
  <Row>
    <Link
      text="Confirm"
      onPress={() =>
        void showDialog<string>(close => (
          <BaseDialog
            title="删除评论后，将无法撤回"
            onPressed={() => close('确定了')}
            onCancel={() => say('取消了')}
          />
        )).then(result => result && say(result))
      }
    />
    <Link
      text="Content"
      onPress={() =>
        void showDialog(
          close => (
            <BaseDialog
              title="更新提醒"
              onlySureType
              determine="知道了"
              onPressed={close}
              child={<Text>新版本已准备好</Text>}
            />
          ),
          { barrierDismissible: false },
        )
      }
    />
    <Link
      text="Sheet"
      onPress={() =>
        void showSheet(close => (
          <BottomSheetDialog
            items={['语音通话', '视频通话']}
            onTap={index => {
              // The sheet is told to close first, and the toast with the tapped index follows.
              close();
              say(`${index}`);
            }}
          />
        ))
      }
    />
  </Row>
);

/** The overlays that the base class of pages offers. */
class PageOverlays extends BaseState {
  override get isPageObserver() {
    return false;
  }

  /**
   * The samples need `showLoading`, `hideLoading` and `floatWidget` from BaseState, which is why
   * this one is a class among function components. In the drawer, the chosen label travels through
   * `close` to `afterPop`; if there is no result, `??` puts '没有选择' in its place.
   */
  override render() {
    return (
      <Row>
        <Link text="Loading" onPress={() => this.showLoading({ afterDismiss: () => say('加载结束') })} />
        <Link
          text="Loading under a dialog"
          onPress={() => {
            // The dialog opens while the overlay is up, and the overlay is hidden 500 ms later.
            // This shows whether `hideLoading` takes away its own overlay or whatever happens to
            // lie on top.
            this.showLoading();
            void showDialog(close => <BaseDialog title="登录已过期" onPressed={close} />);
            setTimeout(() => this.hideLoading(), 500);
          }}
        />
        <Link
          text="Loading, then a page"
          onPress={() => {
            // Hiding the overlay and pushing the page happen in the same callback, one right after
            // the other, so the end of one and the start of the other can be watched together.
            this.showLoading();
            setTimeout(() => {
              this.hideLoading();
              void NavigatorUtils.pushByName('/nowhere');
            }, 500);
          }}
        />
        <Link
          text="Loading for an instant"
          onPress={() => {
            // Both calls run before control returns to the event loop, so the overlay is withdrawn
            // as soon as it is requested. The toast tells whether `afterDismiss` fires even then.
            this.showLoading({ afterDismiss: () => say('加载结束') });
            this.hideLoading();
          }}
        />
        <Link text="Loading above everything" onPress={() => VeskLoading.show()} />
        <Link
          text="Drawer"
          onPress={() =>
            this.floatWidget<string>(
              close => (
                <DrawerContainer>
                  <View style={styles.panel}>
                    <Link text="相机" onPress={() => close('相机')} />
                    <Link text="相册" onPress={() => close('相册')} />
                  </View>
                </DrawerContainer>
              ),
              { bgColor: null, afterPop: result => say(result ?? '没有选择') },
            )
          }
        />
      </Row>
    );
  }
}

/**
 * Pushes whatever `build` returns under the fixed name 'sample', so a sample page needs no path of
 * its own among the typed routes.
 */
const openPage = (build: () => ReactNode) =>
  void NavigatorUtils.pushRoute('sample', build, { transition: 'inFromRight' });

/**
 * The throw has to sit in the component body: React error boundaries catch errors from rendering,
 * but not those from event handlers.
 */
const BrokenView = () => {
  throw new Error('This view cannot be drawn');
};

/**
 * Fails once and then succeeds, so that both the error view and the retry can be tried. The count
 * belongs to the instance: a newly opened page has a new model and fails again at first.
 */
class FragileModel extends SingleViewStateModel<string> {
  private tries = 0;

  protected override async loadData() {
    // Holds back both outcomes, so that the busy state lasts long enough to be noticed.
    await pause(300);
    // The increment comes before the comparison: the first call compares 1 and throws, the second
    // compares 2 and returns the text.
    if (++this.tries === 1) throw new Error('The first load fails');
    return '加载成功';
  }
}

class FragilePage extends BaseScaffoldState {
  private readonly model = new FragileModel();

  override buildAppBar() {
    return <VeskAppBar title="详情" />;
  }

  /**
   * `onModelReady` starts the load that fails. Retrying calls `initData` on the same model, so its
   * count goes on and the second load delivers the text for `builder`. The page needs its own
   * status factory for this, since the shared `factory` below only shows a toast on retry.
   */
  override buildBody() {
    return (
      <ProviderWidget
        model={this.model}
        onModelReady={it => void it.initData()}
        pageStatusFactory={new DefaultPageStatusFactory({ onRetry: () => void this.model.initData() })}
        builder={it => <Text>{it.data}</Text>}
      />
    );
  }
}

/**
 * In the last sample, the guard lets the user leave only if the dialog closes with `true`. The
 * comparison `=== true` turns any other result, such as undefined, into false, and the page stays
 * open.
 */
const Routes = () => (
  <Row>
    <Link text="Unknown page" onPress={() => void NavigatorUtils.pushByName('/nowhere')} />
    <Link text="Broken page" onPress={() => openPage(() => <BrokenView />)} />
    <Link text="Page that loads at the second try" onPress={() => openPage(() => <FragilePage />)} />
    <Link
      text="Page that asks first"
      onPress={() =>
        openPage(() => (
          <BackGuard
            onWillPop={async () =>
              (await showDialog<boolean>(close => (
                <BaseDialog title="信息还未保存，确认要返回吗？" onPressed={() => close(true)} />
              ))) === true
            }
          >
            <VeskAppBar title="编辑" />
          </BackGuard>
        ))
      }
    />
  </Row>
);

/**
 * The variants put pressure on the layout: a title too long for one line above a subtitle, and a
 * title with an arrow that can be tapped while the back button is absent.
 */
const AppBars = () => (
  <>
    <VeskAppBar title="我的订单" rightText="保存" onRightPressed={() => say('保存')} />
    <VeskAppBar
      title="一个很长很长很长很长很长很长的标题"
      subtitle="副标题"
      backgroundColor={AppColors.black11}
    />
    <VeskAppBar title="客厅" isBack={false} showTitleArrow onTitleTap={() => say('客厅')} />
    <VeskBgAppBar title="设计专题" />
  </>
);

/**
 * Tied to no model, so one instance serves all the status samples.
 */
const factory = new DefaultPageStatusFactory({ onRetry: () => say('重试') });

/**
 * Asks the factory for its views directly, so that they can be seen side by side without a model
 * in each state. The array has a fixed order, which makes the index a stable key, and the fixed
 * height gives each view a box of its own.
 */
const Statuses = () =>
  [
    factory.fetchBusyStatusWidget(),
    factory.fetchEmptyStatusWidget(),
    factory.fetchErrorStatusWidget(),
    factory.fetchNetExceptionStatusWidget(),
    <StateLayout key="loading" type={StateType.loading} hintText="加载中" />,
    <StateLayout key="empty" type={StateType.empty} />,
  ].map((view, index) => (
    <View key={index} style={{ height: w(270) }}>
      {view}
    </View>
  ));

/**
 * `build` is a function, so the elements of a sample come into being when it is called and not
 * when this module loads.
 */
export const controlsSection: GallerySection = {
  title: 'Controls',
  samples: [
    { title: 'Buttons', build: () => <Buttons /> },
    { title: 'Dialogs and sheets', build: () => <Dialogs /> },
    { title: 'Loading and drawer', build: () => <PageOverlays /> },
    { title: 'Pages', build: () => <Routes /> },
    { title: 'App bars', build: () => <AppBars /> },
    { title: 'Status views', build: () => <Statuses /> },
  ],
};

/**
 * The components above may use `styles` because they read it only when they render, after the
 * module has been evaluated. Code that runs at load time must not read it before this point.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  link: { padding: 8, borderRadius: 4, backgroundColor: '#35C4C41A' },
  panel: { alignSelf: 'stretch', padding: 24, gap: 12, backgroundColor: AppColors.white },
});
