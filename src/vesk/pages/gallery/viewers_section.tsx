import { useEffect, useRef, useState } from 'react';
import { ScrollView, Text, View } from 'react-native';

import { keepAwake } from '@/platform/device/keep_awake';
import { VoicePlayer } from '@/platform/media/sound/voice_player';
import { WavRecorder } from '@/platform/media/sound/wav_recorder';
import { VideoPlayerController } from '@/platform/media/video_player';
import { scaledStyles, w } from '@/platform/screen';
import { files } from '@/platform/storage/files';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { useTextSize } from '@/vesk_base/utils/measure_text';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { showModalBottomSheet } from '@/vesk_base/widgets/dialogs/bottom_sheet';
import { Pager } from '@/vesk_base/widgets/pager/pager';
import { PagerScrollView } from '@/vesk_base/widgets/pager/pager_scroll_view';
import { useRoute } from '@/vesk_base/widgets/scope';
import { ScrollWatcher } from '@/vesk_base/widgets/scroll_watcher';
import { EmptyExpanded, MDivide, RoundHeaderWidget } from '@/vesk_base/widgets/small_widgets';
import { MessageRevokedEvent } from '@/vesk_im/event/message_event';
import { LiveIjkPlayerView } from '@/vesk_im/pages/viewers/live_ijk_player_view';
import { VeskIM } from '@/vesk_im/vesk_im';
import { GradientBgLoadingButton } from '@/vesk_im/widgets/gradient_bg_loading_button';
import { createBubbleMenu } from '@/vesk_im/widgets/popup/bubble_menu';
import { showPopupWindow } from '@/vesk_im/widgets/popup/popup_window';
import { ControlledVideoController } from '@/video_controls/controlled_video_controller';
import { ControlledVideoPlayer } from '@/video_controls/controlled_video_player';

import { settings } from '../../config/settings';
import type { Result } from '../../entity/houses/region';
import { ChineseMainlandPage } from '../../widgets/city_picker/chinese_mainland_page';
import { BpVideoControlBar } from '../../widgets/video/bp_video_control_bar';
import type { GallerySection } from './gallery_section';

const ROOMS = [
  'living_room_cream',
  'kitchen_modern_wide',
  'bedroom_japandi',
  'study_nordic',
  'bathroom_wabi',
];

const stored = (path: string) => `${settings.storageUrl}${path}`;
const room = (index: number) => stored(`cases/${ROOMS[index % ROOMS.length]}.webp`);
const openGallery = (imgList: string[], index = 0) => VeskIM.instance.enterPhotoPreview({ imgList, index });

const Link = ({ text, onPress }: { text: string; onPress: () => unknown }) => (
  <Text accessibilityRole="button" style={styles.link} onPress={() => void onPress()}>
    {text}
  </Text>
);

/** Recalls the messages of these pictures or videos shortly after their viewer has opened. */
function withdraw(...urls: string[]) {
  setTimeout(
    () => urls.forEach(it => VeskApplication.eventBus.fire(new MessageRevokedEvent(it, '小王'))),
    1000,
  );
}

function InlineVideo({ url }: { url: string }) {
  const route = useRoute();
  const [controller, setController] = useState<ControlledVideoController>();
  useEffect(() => {
    const player = new VideoPlayerController(url, route);
    const customControls = <BpVideoControlBar videoUrl={url} />;
    const made = new ControlledVideoController({ videoPlayerController: player, customControls });
    const stop = made.addListener(() => setController(made));
    return () => {
      stop();
      player.dispose();
    };
  }, [url, route]);
  return <View style={styles.pages}>{controller && <ControlledVideoPlayer controller={controller} />}</View>;
}

function Viewers() {
  const video = stored('videos/site_visit.mp4');
  const viewers: Record<string, () => unknown> = {
    两百张: () => openGallery(Array.from({ length: 200 }, (_, index) => room(index))),
    坏图片: () => openGallery([stored('cases/missing.webp'), stored('documents/quotation.pdf')]),
    坏视频: () => VeskIM.instance.enterVideoPreview(stored('documents/quotation.pdf')),
    撤回图片: () => [openGallery([0, 1, 2, 3].map(room), 2), withdraw(room(0), room(2))],
    撤回视频: () => [VeskIM.instance.enterVideoPreview(video), withdraw(video)],
    页内视频: () => NavigatorUtils.pushRoute('/inline', () => <InlineVideo url={video} />, {}),
    横屏直播: () =>
      NavigatorUtils.pushRoute('/stream', () => <LiveIjkPlayerView url={video} isExternalPlayUrl />, {}),
  };
  return (
    <View style={styles.row}>
      {Object.entries(viewers).map(([text, open]) => (
        <Link key={text} text={text} onPress={open} />
      ))}
    </View>
  );
}

/** A pager whose second page is a long list. */
function Pages() {
  const [story, setStory] = useState('停在1');
  return (
    <>
      <View testID="pages" style={styles.pages}>
        <Pager
          axis="vertical"
          count={3}
          onSettled={index => setStory(`停在${index + 1}`)}
          renderPage={page => (
            <PagerScrollView style={{ backgroundColor: page % 2 ? AppColors.greyEE : AppColors.greyF7 }}>
              {Array.from({ length: page === 1 ? 8 : 1 }, (_, line) => (
                <Text key={line} style={styles.line}>{`第${page + 1}页第${line + 1}行`}</Text>
              ))}
            </PagerScrollView>
          )}
        />
      </View>
      <Text>{story}</Text>
    </>
  );
}

function Voice() {
  const [[recorder, player]] = useState(() => [new WavRecorder(), new VoicePlayer()] as const);
  const [story, setStory] = useState('');
  const path = `${files.temporary}/sample.wav`;
  useEffect(() => {
    recorder.amplitude.listen(level => setStory(`音量${level.toFixed(1)}`));
    recorder.stopped.listen(({ seconds }) => setStory(`录了${seconds.toFixed(1)}秒`));
    player.completed.listen(() => setStory('放完了'));
    const letSleep = keepAwake();
    return () => {
      letSleep();
      recorder.dispose();
      player.dispose();
    };
  }, [recorder, player]);
  const record = async () =>
    recorder.isRecording || (await recorder.start(path)) || ToastUtil.show('无法录音');
  return (
    <View style={styles.row}>
      <Link text="录音" onPress={record} />
      <Link text="停止" onPress={() => recorder.stop()} />
      <Link text="试听" onPress={() => player.play(path)} />
      <Text>{story}</Text>
    </View>
  );
}

function Strip() {
  const [watcher] = useState(() => new ScrollWatcher({ horizontal: true }));
  const [story, setStory] = useState('');
  useEffect(() => {
    watcher.ended.listen(() => setStory(`停在${Math.round(watcher.offset)}处`));
    return () => watcher.dispose();
  }, [watcher]);
  const size = useTextSize('你'.repeat(25), { fontSize: 14, lineHeight: 20 }, 140);
  return (
    <>
      <ScrollView horizontal {...watcher.props}>
        {Array.from({ length: 20 }, (_, index) => (
          <RoundHeaderWidget
            key={index}
            url={room(index)}
            size={44}
            borderWidth={2}
            borderColor={AppColors.theme}
          />
        ))}
      </ScrollView>
      <MDivide color={AppColors.greyCC} margin={w(16)} />
      <View style={styles.row}>
        <Link text="滚动" onPress={() => watcher.animateTo(300, 400)} />
        <Text>{story}</Text>
        <EmptyExpanded />
        <Text>{size && `${size.lines}行，高${size.height}`}</Text>
      </View>
    </>
  );
}

function Popups() {
  const anchor = useRef<View>(null);
  const [region, setRegion] = useState<Result>();
  const [isBusy, setBusy] = useState(false);
  const items = ['复制', '转发', '收藏', '撤回', '删除'].map(title => ({ title, userInfo: title }));
  const openMenu = () =>
    createBubbleMenu({ items, onClickMenu: it => ToastUtil.show(`已${it}`) }).show(anchor.current!);
  const openWindow = () =>
    showPopupWindow(
      close => (
        <Text style={styles.window} onPress={() => close()}>
          本机文件
        </Text>
      ),
      { top: w(44) },
    );
  const pickCity = () =>
    showModalBottomSheet(() => (
      <View style={styles.sheet}>
        <ChineseMainlandPage
          initialProvince={region?.provinceName}
          initialCity={region?.cityName}
          initialArea={region?.areaName}
          onResult={setRegion}
        />
      </View>
    ));
  return (
    <View style={styles.row}>
      <Link text="下拉窗" onPress={openWindow} />
      <View ref={anchor} collapsable={false}>
        <Link text="气泡菜单" onPress={openMenu} />
      </View>
      <Link text="选择城市" onPress={pickCity} />
      <GradientBgLoadingButton
        title="接单"
        loadingTitle="接单中"
        width={w(100)}
        height={w(32)}
        radius={15}
        enabled
        isShowLoading={isBusy}
        onTap={() => setBusy(!isBusy)}
      />
      <Text>{region && `${region.provinceName} ${region.cityName} ${region.areaName} ${region.areaId}`}</Text>
    </View>
  );
}

export const viewersSection: GallerySection = {
  title: 'Viewers, pager and voice',
  samples: [
    { title: 'Viewers', build: () => <Viewers /> },
    { title: 'A pager over lists', build: () => <Pages /> },
    { title: 'Recorder and voice player; the screen stays on', build: () => <Voice /> },
    { title: 'Scrolling with an end; a measured text', build: () => <Strip /> },
    { title: 'Pop-ups', build: () => <Popups /> },
  ],
};

const styles = scaledStyles(() => ({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: w(14) },
  link: { fontSize: 16, color: AppColors.theme },
  pages: { height: w(200) },
  line: { padding: w(12) },
  window: { padding: w(16), backgroundColor: AppColors.white },
  sheet: { height: w(480) },
}));
