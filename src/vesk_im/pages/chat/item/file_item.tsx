import { useEffect, useState } from 'react';
import { Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { FileTypeUtil } from '@/vesk_base/file/file_type_util';
import { VeskFileUtil } from '@/vesk_base/file/vesk_file_util';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import {
  DownloadProgressChangedNotifier,
  DownloadStatus,
} from '@/vesk_base/view_model/download_progress_changed_notifier';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import { R } from '../../../res/r';
import { ImIcon } from '../../../widgets/im_icon';
import { useChat } from '../chat_scope';
import { generateOwnerPopMenuList } from '../menu/message_pop_menu_tap_util';
import { findDownloaded } from '../model/message_files';
import { mediaOf } from '../model/message_media';
import { bubbleMargin, bubbleRadius, ITEM_LIMITS } from './bubble_styles';
import { ItemFrame, type ItemProps } from './item_frame';

export function ImItemFileWidget({ entry }: ItemProps) {
  const { actions } = useChat();
  const { url, name, size } = mediaOf(entry.messageEntity);
  const status = useSelector(DownloadProgressChangedNotifier.instance, it => it.of(url ?? '')?.status);
  const progress = useSelector(DownloadProgressChangedNotifier.instance, it => it.of(url ?? '')?.progress);
  const [isThere, setThere] = useState(false);
  useEffect(() => void findDownloaded(url).then(path => setThere(!!path)), [url, status]);

  const isOwn = !!entry.messageEntity.self;
  const icon = FileTypeUtil.getFileIcon(FileTypeUtil.getFileSuffixByUrl(name ?? ''));
  const open = () => void (status !== DownloadStatus.downloading && actions.openDocument(entry));
  return (
    <ItemFrame entry={entry} menuTypes={generateOwnerPopMenuList} onPress={open}>
      <View style={[styles.card, bubbleMargin(isOwn), bubbleRadius(isOwn)]}>
        <View style={styles.row}>
          {ImageUtil.loadAssetImage(icon, { width: w(29), height: w(36), package: 'vesk_base' })}
          <View style={styles.wide}>
            <Text numberOfLines={2} style={styles.name}>
              {name}
            </Text>
            <View style={styles.notes}>
              <Text style={[styles.note, styles.wide]}>{VeskFileUtil.getRollupSize(size)}</Text>
              {isThere && !isOwn && <Text style={styles.note}>已下载</Text>}
              {!isThere && status === DownloadStatus.downloadFailed && (
                <>
                  <ImIcon name={R.libAssetsImIcMessagesSendFailed} size={16} />
                  <Text style={[styles.note, styles.failed]}>下载失败</Text>
                </>
              )}
            </View>
          </View>
        </View>
        {status === DownloadStatus.downloading && (
          <View role="progressbar" aria-label="下载中" style={styles.track}>
            <View style={[styles.progress, { width: `${(progress ?? 0) * 100}%` }]} />
          </View>
        )}
      </View>
    </ItemFrame>
  );
}

const styles = scaledStyles(() => ({
  card: {
    width: w(ITEM_LIMITS.textMaxWidth),
    maxWidth: '100%',
    minHeight: w(ITEM_LIMITS.fileMinHeight),
    padding: w(12),
    backgroundColor: AppColors.white,
  },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: w(12) },
  wide: { flex: 1 },
  name: { color: AppColors.grey33, fontSize: sp(14) },
  notes: { flexDirection: 'row', alignItems: 'center', height: w(16), marginTop: w(4) },
  note: { color: AppColors.greyBB, fontSize: sp(10) },
  failed: { color: '#FF4444' },
  track: { height: w(2), marginTop: w(12), backgroundColor: '#F0F0F0' },
  progress: { height: '100%', backgroundColor: '#13C191' },
}));
