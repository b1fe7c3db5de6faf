/*
 * Floats a white sheet titled 直播商品 over the given page, inside a drawer.
 */
import { View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NotBuiltView } from '@/vesk_base/router/not_built';
import type { BaseState } from '@/vesk_base/widgets/base_state';
import { DrawerContainer } from '@/vesk_base/widgets/drawer_container';

import type { PubLiveVm } from './pub_live_vm';

/** Opens the drawer that is to list the room's products. */
export function openShop(page: Pick<BaseState, 'floatWidget'>, room: PubLiveVm) {
  // Of the page nothing but `floatWidget` is required, so a plain object with that method will do
  // as well.
  page.floatWidget(
    () => (
      <DrawerContainer>
        <View style={styles.sheet}>
          <NotBuiltView title="直播商品" />
        </View>
      </DrawerContainer>
    ),
    { bgColor: null, afterPop: () => (room.isShowStore = false) },
  );
}

/**
 * The height is fixed and does not follow the content; only the top corners are rounded.
 */
const styles = scaledStyles(() => ({
  sheet: {
    alignSelf: 'stretch',
    height: w(420),
    borderTopLeftRadius: w(16),
    borderTopRightRadius: w(16),
    backgroundColor: AppColors.white,
  },
}));
