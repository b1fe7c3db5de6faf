import { Pressable, Text, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import type { Unsubscribe } from '@/platform/emitter';
import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { settings } from '../config/settings';
import { SharePlatform, ShareResponseType, ShareUtil } from '../utils/share/share_util';
import { ShareWidget } from '../widgets/share/share_widget';

const PAGE = {
  url: `${settings.h5Url}trv-protocol/protocol.html`,
  thumb: `${settings.storageUrl}cases/bedroom_cream.webp`,
  title: '测试',
  description: 'description',
};

/** A test page with a button for each step of sharing. */
export class SharePage extends BaseScaffoldState {
  private stopListening?: Unsubscribe;

  override initState() {
    ShareUtil.instance.init();
  }

  override dispose() {
    this.stopListening?.();
    super.dispose();
  }

  private readonly start = () => {
    ShareUtil.instance.init();
    this.stopListening?.();
    this.stopListening = ShareUtil.instance.shareMsgResp.listen(({ type, message }) => {
      if (type === ShareResponseType.success) this.close();
      else ToastUtil.show(message);
    });
  };

  private readonly openSheet = () => ShareWidget.show(PAGE.description, PAGE.thumb, PAGE.title, PAGE.url);

  override buildAppBar() {
    return <VeskAppBar title="分享" />;
  }

  override buildBody() {
    const share = (platform: SharePlatform) => () => void ShareUtil.instance.share(platform, PAGE);
    return (
      <View style={styles.page}>
        <TextButton text="ShareUtil初始化" onPress={this.start} />
        <TextButton text="ShareUtil初始化重置" onPress={() => ShareUtil.instance.reset()} />
        <TextButton text="sdk初始化" onPress={() => void ShareUtil.instance.register()} />
        <TextButton text="分享到微信" onPress={share(SharePlatform.wechatSession)} />
        <TextButton text="分享到微信" onPress={this.openSheet} />
        <TextButton text="分享到朋友圈" onPress={share(SharePlatform.wechatTimeLine)} />
        <TextButton text="分享到QQ" onPress={share(SharePlatform.qq)} />
        <TextButton text="分享到微博" onPress={share(SharePlatform.sina)} />
        <SafeAreaView edges={['bottom']} style={styles.corner}>
          <Pressable accessibilityRole="button" onPress={this.openSheet} style={styles.floating}>
            <Text style={styles.floatingText}>分享</Text>
          </Pressable>
        </SafeAreaView>
      </View>
    );
  }
}

const TextButton = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Pressable accessibilityRole="button" onPress={onPress} style={styles.link}>
    <Text style={styles.linkText}>{text}</Text>
  </Pressable>
);

const styles = scaledStyles(() => ({
  page: { flex: 1 },
  floatingText: { fontSize: sp(14), color: AppColors.white },
  link: { padding: w(12), alignItems: 'center' },
  linkText: { fontSize: sp(14), color: AppColors.theme },
  corner: { position: 'absolute', right: w(16), bottom: w(16) },
  floating: { padding: w(16), borderRadius: w(16), backgroundColor: AppColors.theme },
}));
