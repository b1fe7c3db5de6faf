/*
 * Lets the user select files from a list or, through a menu under the title, from iCloud, and
 * closes with the paths to send. The view model holds the files and the selection; the page holds
 * only what concerns the menu. The list loads when the model is ready, and the widgets inside the
 * provider are rebuilt from the model. Cancelling closes the page without a result.
 */
import { FlatList, Pressable, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { LogUtil } from '@/platform/log_util';
import { scaledStyles, sp, w } from '@/platform/screen';
import { OpenFileUtil } from '@/vesk_base/file/open_file_util';
import { AppColors } from '@/vesk_base/res/app_colors';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { StateLayout, StateType } from '@/vesk_base/widgets/state_layout';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { R } from '../../../res/r';
import { ImIcon } from '../../../widgets/im_icon';
import { showPopupWindow } from '../../../widgets/popup/popup_window';
import { IOSFileCellWidget } from './ios_file_cell_widget';
import { IOSFilePickerViewModel, MOST_FILES, pathOf } from './ios_file_picker_view_model';
import { PopupWindowContentWidget } from './popup_window_content_widget';

/**
 * The menu answers with an index into this list, so the order matters.
 */
const SOURCES = [
  { title: 'Terravo文件', icon: R.libAssetsImIcFileSelectLocalFile },
  { title: 'iCloud文件', icon: R.libAssetsImIcFileSelectIcloudFile },
];
/**
 * Index of the iCloud entry in `SOURCES`; keep it in step when entries are added or moved.
 */
const ICLOUD = 1;

/** The app's own file picker for iOS. The result of the page is the paths of the files to send. */
export class IOSFilePickerPage extends BaseScaffoldState {
  private readonly model = new IOSFilePickerViewModel();
  /**
   * Measured by `onLayout` and read only when the menu opens. It is a plain field because a change
   * needs no new render.
   */
  private appBarHeight = 0;
  /**
   * Only turns the arrow in the title; the popup itself is opened by `showMenu`.
   */
  private isMenuOpen = false;

  override get bgColor() {
    return AppColors.white;
  }

  /**
   * The wrapping view exists to measure the bar, so that the menu can be placed at its lower edge.
   * The right button clears the selection through the model and leaves the page open.
   */
  override buildAppBar() {
    const arrow = this.isMenuOpen ? R.libAssetsImIcFileMoreUp : R.libAssetsImIcFileMoreDown;
    return (
      <View onLayout={({ nativeEvent }) => (this.appBarHeight = nativeEvent.layout.height)}>
        <VeskAppBar
          title="Terravo文件"
          showTitleArrow
          titleArrow={<ImIcon name={arrow} size={16} />}
          onTitleTap={() => void this.showMenu()}
          isBack={false}
          showLeading
          leading={
            <Pressable accessibilityRole="button" style={styles.cancel} onPress={() => this.close()}>
              <Text style={styles.cancelText}>取消</Text>
            </Pressable>
          }
          rightText="重选"
          onRightPressed={() => this.model.resetChoose()}
        />
      </View>
    );
  }

  /**
   * Files from iCloud are counted apart from the listed ones. If there are only those, the list is
   * empty but the bottom bar must still appear, or they could not be sent. The empty layout
   * therefore needs both counts to be zero.
   */
  override buildBody() {
    return (
      <ProviderWidget
        model={this.model}
        onModelReady={model => void model.getLocFileEntities()}
        builder={model =>
          model.locFileEntities.length || model.iCloudFileCount ? (
            <>
              <FlatList
                data={model.locFileEntities}
                renderItem={({ item }) => (
                  <IOSFileCellWidget
                    file={item}
                    isSelected={model.isSelected(item)}
                    onTap={() => model.selectFile(item)}
                    onOpen={() => void OpenFileUtil.openFile(pathOf(item))}
                  />
                )}
              />
              <BottomBar model={model} onSend={() => this.sendFiles()} />
            </>
          ) : (
            <StateLayout
              type={StateType.empty}
              emptyImage={R.libAssetsImIcFileNoData}
              imagePackage="vesk_im"
              hintText="您还没有任何数据~"
            />
          )
        }
      />
    );
  }

  /**
   * Flips the arrow, waits for the popup, and flips the arrow back before acting on the choice, so
   * that the bar does not look open while the iCloud picker is in use. `close` is passed as the
   * click handler, which makes the tapped index the result of the popup.
   */
  private async showMenu() {
    this.update(() => (this.isMenuOpen = true));
    const source = await showPopupWindow<number>(
      close => <PopupWindowContentWidget entries={SOURCES} checkIndex={0} indexClick={close} />,
      { top: this.appBarHeight },
    );
    this.update(() => (this.isMenuOpen = false));
    // Any answer other than iCloud leaves the page as it is, since the local files are already
    // listed. A failed pick is caught here because the caller discards the promise.
    if (source === ICLOUD) await this.model.pickFromICloud().catch(error => LogUtil.e(error));
  }

  private sendFiles() {
    const paths = this.model.takePaths();
    // Without paths the page stays open and the user can go on selecting.
    if (paths) this.close(paths);
  }
}

/**
 * A function component, because the inset comes from a hook and the page is a class. The margin
 * keeps the bar above the home indicator. The button shows the count against the limit, as in
 * 3/`MOST_FILES`, and is disabled while nothing is selected.
 */
const BottomBar = ({ model, onSend }: { model: IOSFilePickerViewModel; onSend: () => void }) => (
  <View style={[styles.bar, { marginBottom: useSafeAreaInsets().bottom }]}>
    <Text style={styles.summary}>{model.summary}</Text>
    <GradientBgButton
      title={`发送${model.count}/${MOST_FILES}`}
      enabled={model.count > 0}
      avoidBatter={false}
      width={w(88)}
      height={w(34)}
      fontSize={sp(14)}
      onTap={onSend}
    />
  </View>
);

const styles = scaledStyles(() => ({
  cancel: { justifyContent: 'center', height: w(44), paddingHorizontal: w(15) },
  cancelText: { color: AppColors.grey33, fontSize: sp(16) },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    height: w(54),
    paddingHorizontal: w(16),
    borderTopWidth: 0.5,
    borderTopColor: AppColors.greyEE,
  },
  summary: { flex: 1, color: AppColors.grey33, fontSize: sp(14) },
}));
