/*
 * Shows a group's members as a single-choice list and starts a call to the chosen one from a
 * button in the app bar. The page owns one model that bar and body share: a tap on a row changes
 * the selection there, and both the button and the list follow it. On confirming, the page hands
 * the model a callback that closes it, because the model decides when the room is ready and the
 * page can go.
 */
import { FlatList, Pressable, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { inWindow, scaledStyles, sp, w } from '@/platform/screen';
import { DefaultPageStatusFactory } from '@/vesk_base/factory/default_page_status_factory';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { BusySpinner } from '@/vesk_base/widgets/buttons/busy_spinner';
import { type OnTap, usePress, working } from '@/vesk_base/widgets/buttons/use_press';
import { ProviderWidget, useSelector } from '@/vesk_base/widgets/provider_widget';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { OvalAvatarWidget } from '../../widgets/oval_avatar_widget';
import type { ImRtcSelectMemberArg } from './routes';
import { SelectMemberViewModel } from './select_member_view_model';

/** Lets the user choose which member of a group to call. */
export class SelectMemberPage extends BaseScaffoldState<{ arg: ImRtcSelectMemberArg }> {
  /**
   * Created once with the page instance, so the selection survives every render.
   */
  private readonly model = new SelectMemberViewModel(this.props.arg);

  /** Disposes the model before the closing animation, so that no call starts during it. */
  override didPop() {
    // A confirm that is still waiting finds `disposed` set, and gives back its room if it has
    // already reserved one.
    this.model.dispose();
    super.didPop();
  }

  override buildAppBar() {
    // The model checks `disposed` before it calls this callback, not after, so closing the page
    // here does not cancel the call that follows.
    const confirm = () => this.model.confirm(() => this.close());
    return <VeskAppBar title="选择成员" actions={<ConfirmButton model={this.model} onTap={confirm} />} />;
  }

  override buildBody() {
    return (
      <ProviderWidget
        model={this.model}
        onModelReady={m => m.initData()}
        pageStatusFactory={new DefaultPageStatusFactory({ onRetry: () => this.model.initData() })}
        builder={m => <Members model={m} />}
      />
    );
  }
}

/**
 * Sits in the app bar, outside the body's `ProviderWidget`, so it has to listen to the model
 * itself.
 */
function ConfirmButton({ model, onTap }: { model: SelectMemberViewModel; onTap: OnTap }) {
  // The count includes the user: 1 means that nobody is chosen yet, 2 means the user and one
  // callee. Before the members are loaded it is 0, so the button is off then too.
  const isEnabled = useSelector(model, it => it.getSelectMemberNum() > 1);
  const { isWorking, tap } = usePress(onTap);
  // While working, the label turns transparent instead of being removed, so it keeps its space in
  // the button.
  return (
    <Pressable
      accessibilityRole="button"
      {...working(isWorking)}
      disabled={!isEnabled}
      onPress={tap}
      style={styles.confirm}
    >
      <Text style={[styles.confirmText, !isEnabled && styles.disabled, isWorking && styles.hidden]}>
        确定
      </Text>
      {isWorking && <BusySpinner size={w(18)} color={AppColors.theme} />}
    </Pressable>
  );
}

/**
 * Rows pass their index to `memberSingleSelect`, which looks it up in `model.data`. The list must
 * therefore show that array as it is, without sorting or filtering.
 */
function Members({ model }: { model: SelectMemberViewModel }) {
  const { bottom } = useSafeAreaInsets();
  // A choice changes `isSelected` on the same objects in the same array, which `FlatList` cannot
  // see from `data`. `extraData` carries the refresh count so that the rows are drawn again.
  // Members without a `tid` use their index as key.
  return (
    <>
      <View style={styles.chosen}>
        <Text style={styles.count}>{`已选成员(${model.getSelectMemberNum()}人)`}</Text>
        <View style={styles.faces}>
          {model.getSelectMembers().map(it => (
            <OvalAvatarWidget key={it.tid} size={w(40)} imageUrl={it.headImg} />
          ))}
        </View>
      </View>
      <FlatList
        windowSize={5}
        data={model.data}
        extraData={inWindow(model.refreshCount)}
        keyExtractor={(it, index) => it.tid ?? String(index)}
        contentContainerStyle={{ paddingBottom: bottom }}
        renderItem={({ item, index }) => (
          <Pressable
            accessibilityRole="radio"
            aria-checked={item.isSelected}
            onPress={() => model.memberSingleSelect(index)}
            style={styles.row}
          >
            {ImageUtil.loadAssetImage(model.getSelectIcon(item), {
              width: w(24),
              height: w(24),
              package: 'vesk_im',
            })}
            <OvalAvatarWidget size={w(40)} imageUrl={item.headImg} />
            <Text numberOfLines={1} style={styles.name}>
              {item.nickName}
            </Text>
            <Text numberOfLines={1} style={styles.person}>
              {item.personName}
            </Text>
          </Pressable>
        )}
      />
    </>
  );
}

/**
 * `faces` is as high as one avatar, so the header keeps its height while it has no faces to show.
 */
const styles = scaledStyles(() => ({
  confirm: { height: w(44), justifyContent: 'center', paddingHorizontal: w(16) },
  confirmText: { color: AppColors.theme, fontSize: sp(16) },
  hidden: { opacity: 0 },
  disabled: { opacity: 0.5 },
  chosen: { padding: w(16), gap: w(12), borderBottomWidth: w(8), borderBottomColor: AppColors.greyF7 },
  count: { color: AppColors.grey66, fontSize: sp(14) },
  faces: { height: w(40), flexDirection: 'row', gap: w(12) },
  row: { height: w(64), flexDirection: 'row', alignItems: 'center', gap: w(12), paddingHorizontal: w(16) },
  name: { flex: 1, color: AppColors.black11, fontSize: sp(16) },
  person: { flex: 1, color: AppColors.grey99, fontSize: sp(14), textAlign: 'right' },
}));
