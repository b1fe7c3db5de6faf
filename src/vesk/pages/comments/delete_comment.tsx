import { Pressable, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { askToConfirm } from '@/vesk_base/widgets/dialogs/ask_to_confirm';
import { showSheet } from '@/vesk_base/widgets/dialogs/popups';

import { DeleteCommentEventBus } from '../../event/comments/comment_events';
import { R } from '../../res/r';
import { COMMENT_BARRIER } from './comment_parts';

/** Lets the user delete a comment, after a confirmation. */
export async function offerToDelete(id: number, caseId: number) {
  const isChosen = await showSheet<boolean>(close => <DeleteBottomWidget close={close} />, {
    barrierColor: COMMENT_BARRIER,
  });
  if (!isChosen) return;
  if (await askToConfirm({ title: '删除评论后，将无法撤回' }))
    VeskApplication.eventBus.fire(new DeleteCommentEventBus(id, caseId));
}

function DeleteBottomWidget({ close }: { close: (isChosen: boolean) => void }) {
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.sheet, { paddingBottom: bottom }]}>
      <Pressable
        accessibilityRole="button"
        style={({ pressed }) => [styles.row, pressed && styles.pressed]}
        onPress={() => close(true)}
      >
        <View style={styles.icon}>
          {ImageUtil.loadAssetImage(R.assetsImagesCommentAndReplyIcDeleteComment, {
            width: w(18),
            height: w(18),
          })}
        </View>
        <Text style={styles.title}>删除</Text>
      </Pressable>
      <View style={styles.band} />
      <Pressable
        accessibilityRole="button"
        style={({ pressed }) => [styles.row, styles.cancel, pressed && styles.pressed]}
        onPress={() => close(false)}
      >
        <Text style={styles.title}>取消</Text>
      </Pressable>
    </View>
  );
}

const styles = scaledStyles(() => ({
  sheet: { backgroundColor: AppColors.white },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    height: w(64),
    borderBottomWidth: 0.5,
    borderBottomColor: '#EBEBEB',
  },
  cancel: { justifyContent: 'center' },
  pressed: { backgroundColor: '#0000000D' },
  icon: { margin: w(20) },
  band: { height: w(10), backgroundColor: AppColors.greyF7 },
  title: { fontSize: sp(16), color: AppColors.black11 },
}));
