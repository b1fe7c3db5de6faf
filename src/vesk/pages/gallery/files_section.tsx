/*
 * Builds the gallery samples for downloading, uploading and the size of the cache. A download's
 * state lives outside the component: the button hands an address to VeskDownloadUtil, and the row
 * redraws from the entry that DownloadProgressChangedNotifier holds for that same address.
 * Uploading and the cache figure keep their outcome in local state, which is set once a promise
 * resolves. `filesSection` at the end offers these components to the gallery as samples.
 */
import { useEffect, useState } from 'react';
import { Pressable, Text, View } from 'react-native';

import { pickMedia } from '@/platform/media/media_picker';
import { w } from '@/platform/screen';
import { CacheUtil } from '@/vesk_base/file/cache_util';
import { VeskDownloadUtil } from '@/vesk_base/file/vesk_download_util';
import { VeskFileUtil } from '@/vesk_base/file/vesk_file_util';
import { VeskFileUploadType, VeskUploaderUtil } from '@/vesk_base/file/vesk_uploader_util';
import {
  DownloadProgressChangedNotifier,
  DownloadStatus,
} from '@/vesk_base/view_model/download_progress_changed_notifier';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { settings } from '../../config/settings';
import { AppTheme } from '../../res/theme/app_theme';
import type { GallerySection } from './gallery_section';

const Action = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Pressable accessibilityRole="button" onPress={onPress} style={{ paddingVertical: w(8) }}>
    <Text style={AppTheme.theme16}>{text}</Text>
  </Pressable>
);

const Row = ({ children }: { children: React.ReactNode }) => (
  <View style={{ flexDirection: 'row', alignItems: 'center', gap: w(16) }}>{children}</View>
);

/**
 * Typed as a Record over DownloadStatus, so a status added there fails to compile until it has a
 * label here.
 */
const STATES: Record<DownloadStatus, string> = {
  none: '未下载',
  downloading: '下载中',
  downloaded: '已下载',
  downloadFailed: '下载失败',
};

function Download({ name, fileName }: { name: string; fileName: string }) {
  // Joined without a separator, so storageUrl has to bring the slash itself. The result is both
  // what is downloaded and the key for the lookup below; if the two differed, the row would never
  // show progress.
  const url = settings.storageUrl + name;
  const entry = useSelector(DownloadProgressChangedNotifier.instance, it => it.of(url));
  // Without an entry the row reads "未下载 0%" and offers no button to open the file.
  const { status = DownloadStatus.none, progress = 0, filePath } = entry ?? {};
  const options = { fileName, externalStorage: false };
  // Rounding down keeps 0.999 at 99%, so 100% appears only once the progress reaches 1.
  return (
    <Row>
      <Action text="下载" onPress={() => void VeskDownloadUtil.instance.download(url, url, options)} />
      <Text>{`${STATES[status]} ${Math.floor(progress * 100)}%`}</Text>
      {status === DownloadStatus.downloaded && (
        <Action text="打开" onPress={() => void VeskFileUtil.openFile(filePath)} />
      )}
    </Row>
  );
}

function Upload({ type }: { type: VeskFileUploadType }) {
  const [result, setResult] = useState('');
  const upload = async () => {
    // Whatever is not VIDEO is picked as pictures, up to three at a time.
    const paths = await pickMedia(type === VeskFileUploadType.VIDEO ? 'videos' : 'images', { limit: 3 });
    const entities = await VeskUploaderUtil.uploadFiles(paths, type);
    // Replaces the earlier result instead of adding to it, with one line per uploaded entity.
    setResult(entities.join('\n'));
  };
  return (
    <>
      <Action text="选择并上传" onPress={() => void upload()} />
      <Text selectable>{result}</Text>
    </>
  );
}

function Cache() {
  // Undefined until the first measurement resolves, so renderSize is also called without a number.
  const [size, setSize] = useState<number>();
  // Returns its promise. Clearing chains `measure` after delDir, so the figure is taken when the
  // deletion is done and not while files are still there.
  const measure = () => CacheUtil.getTotalSizeOfFilesInDir().then(setSize);
  // `void` makes the effect return undefined; React would take a returned promise for a clean-up
  // function.
  useEffect(() => void measure(), []);
  return (
    <Row>
      <Text>{CacheUtil.renderSize(size)}</Text>
      <Action text="刷新" onPress={() => void measure()} />
      <Action text="清理" onPress={() => void CacheUtil.delDir().then(measure)} />
    </Row>
  );
}

export const filesSection: GallerySection = {
  title: 'Files',
  samples: [
    {
      title: 'A document',
      build: () => <Download name="documents/quotation.pdf" fileName="装修报价单.pdf" />,
    },
    { title: 'A file of 200 MB', build: () => <Download name="large/200" fileName="large.bin" /> },
    { title: 'Missing file', build: () => <Download name="missing.pdf" fileName="missing.pdf" /> },
    { title: 'Pictures', build: () => <Upload type={VeskFileUploadType.IMAGE} /> },
    { title: 'Videos', build: () => <Upload type={VeskFileUploadType.VIDEO} /> },
    { title: 'Cache', build: () => <Cache /> },
  ],
};
