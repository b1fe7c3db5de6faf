import { StatusBar, StyleSheet, View } from 'react-native';

import { files } from '@/platform/storage/files';
import { AppColors } from '@/vesk_base/res/app_colors';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { ZoomPicture } from '@/vesk_base/widgets/zoom/zoom_picture';

import type { SingleImagePreviewArg } from './routes';
import { isRemote, PictureSaver } from './save_picture';
import { largeCopyOf, SaveButton } from './viewer_parts';

/** One picture on the whole screen, from an address or a file. A tap closes it. */
export class PhotoViewWidget extends BaseState<{ arg: SingleImagePreviewArg }> {
  private readonly saver = new PictureSaver(this);
  /** Null for a file that is not there. */
  private address?: string | null;

  override async initData() {
    const { pictureUrl } = this.props.arg;
    const address = isRemote(pictureUrl)
      ? largeCopyOf(pictureUrl)
      : await files.addressOf(pictureUrl).catch(() => null);
    this.update(() => (this.address = address));
  }

  override render() {
    return (
      <View style={styles.page}>
        <StatusBar barStyle="light-content" />
        {this.address !== undefined && <ZoomPicture address={this.address} onTap={() => this.close()} />}
        <SaveButton onPress={() => void this.saver.save(this.props.arg.pictureUrl)} />
      </View>
    );
  }
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: AppColors.black } });
