/*
 * Shows the size of the cached files and a button that deletes them. The model measures the size
 * once it is ready, and its notification redraws the text. A tap deletes the files under a loading
 * overlay and then measures again, so the new number is what was really found and not an assumed
 * zero.
 */
import { ScrollView, Text } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { ClearMemoryViewModel } from './clear_memory_view_model';

export class ClearMemoryPage extends BaseScaffoldState {
  private readonly model = new ClearMemoryViewModel();

  private async clear() {
    // `hasCache` is false before the first measurement and again as soon as a deletion starts, so
    // a second tap during the deletion does nothing.
    if (!this.model.hasCache) return;
    this.showLoading({ msg: '正在清理...' });
    await this.model.clear();
    this.hideLoading();
    ToastUtil.show('清理成功');
    // The deletion sets `hasCache` to false without notifying, so this call is what updates the
    // text. It also makes the button work again if files are left.
    await this.model.getMemorySize();
  }

  override buildAppBar() {
    return <VeskAppBar title="一键清理" />;
  }

  override buildBody() {
    return (
      <ProviderWidget
        model={this.model}
        onModelReady={m => void m.getMemorySize()}
        builder={m => (
          <ScrollView contentContainerStyle={styles.content}>
            <Text style={styles.caption}>可清理缓存</Text>
            <Text style={styles.size}>{m.cacheSizeText}</Text>
            <Text numberOfLines={2} style={styles.note}>
              一键清理将删除本地消息的图片、视频等数据，但不会删除消息
            </Text>
            <GradientBgButton
              title="一键清理"
              width={w(280)}
              height={w(44)}
              onTap={() => void this.clear()}
            />
          </ScrollView>
        )}
      />
    );
  }
}

const styles = scaledStyles(() => ({
  content: { alignItems: 'center', paddingVertical: w(88) },
  caption: { color: AppColors.black11, fontSize: sp(16) },
  size: {
    minHeight: w(56),
    marginVertical: w(12),
    color: AppColors.theme,
    fontSize: sp(40),
    fontWeight: FontWeightExt.medium,
    lineHeight: sp(56),
  },
  note: {
    width: w(220),
    marginBottom: w(72),
    color: AppColors.grey99,
    fontSize: sp(12),
    lineHeight: sp(18),
    textAlign: 'center',
  },
}));
