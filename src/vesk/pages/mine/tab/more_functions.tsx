import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { hLine } from '@/vesk_base/res/gaps';

import { R } from '../../../res/r';
import { Icon } from '../../../widgets/icon';
import { becomeDesigner, becomeWorker, openOwnList } from './mine_actions';
import { MineSection } from './mine_section';
import type { MineViewModel } from './mine_view_model';

export const MoreFunctions = ({ model }: { model: MineViewModel }) => (
  <MineSection title="更多功能">
    <Entry
      title="我的服务"
      icon={R.assetsImagesMineMineIconService}
      onTap={() => openOwnList('/myService')}
    />
    <Line />
    <Entry title="我的收藏" icon={R.assetsImagesMineMineIconFav} onTap={() => openOwnList('/myFavorites')} />
    <Line />
    <Entry
      title="成为设计师"
      icon={R.assetsImagesMineMineIconBeDesigner}
      showRedDot={model.isStatusChanged}
      onTap={() => void becomeDesigner(model)}
    />
    <Line />
    <Entry title="成为工人" icon={R.assetsImagesMineMineIconBeWorker} onTap={becomeWorker} />
  </MineSection>
);

interface EntryProps {
  icon: string;
  title: string;
  onTap: () => void;
  showRedDot?: boolean;
}

const Entry = ({ icon, title, onTap, showRedDot = false }: EntryProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={showRedDot ? `${title}，有新进展` : title}
    style={styles.entry}
    onPress={onTap}
  >
    <View>
      <Icon name={icon} size={32} />
      {showRedDot && <View style={styles.dot} />}
    </View>
    <Text style={styles.title}>{title}</Text>
    <Icon name={R.assetsImagesMineIcMore1} size={16} />
  </Pressable>
);

const Line = () => hLine(0.5, { marginLeft: w(16) });

const styles = scaledStyles(() => ({
  entry: { flexDirection: 'row', alignItems: 'center', gap: w(10), padding: w(16) },
  title: { flex: 1, color: AppColors.black11, fontSize: sp(14) },
  dot: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: w(8) + 2,
    height: w(8) + 2,
    borderWidth: 1,
    borderColor: AppColors.white,
    borderRadius: w(5),
    backgroundColor: '#FF0505',
  },
}));
