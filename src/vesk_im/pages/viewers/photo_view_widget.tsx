import { StyleSheet, View } from 'react-native';

import { files } from '@/platform/storage/files';
import { AppColors } from '@/vesk_base/res/app_colors';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { DarkBars } from '@/vesk_base/widgets/dark_bars';
import { ZoomPicture } from '@/vesk_base/widgets/zoom/zoom_picture';

import type { SingleImagePreviewArg } from './routes';
import { isRemote, PictureSaver } from './save_picture';
import { largePicture, SaveButton } from './viewer_parts';

/** Shows one picture in full size, from a URL or a file. A tap closes it. */
export class PhotoViewWidget extends BaseState<{ arg: SingleImagePreviewArg }> {
  private readonly saver = new PictureSaver(this);
  /** `address` is null if the file does not exist. */
  private picture?: { address: string | null; original?: string };

  override async initData() {
    const { pictureUrl } = this.props.arg;
    const picture = isRemote(pictureUrl)
      ? largePicture(pictureUrl)
      : { address: await files.addressOf(pictureUrl).catch(() => null) };
    this.update(() => (this.picture = picture));
  }

  override render() {
    return (
      <View style={styles.page}>
        <DarkBars />
        {this.picture && <ZoomPicture {...this.picture} onTap={() => this.close()} />}
        <SaveButton onPress={() => void this.saver.save(this.props.arg.pictureUrl)} />
      </View>
    );
  }
}

const styles = StyleSheet.create({ page: { flex: 1, backgroundColor: AppColors.black } });
