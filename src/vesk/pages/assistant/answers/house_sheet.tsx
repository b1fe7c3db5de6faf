/*
 * Asks for the construction site in a bottom sheet. The house on the card belongs to the model, so
 * picking another one changes the model at once, while only the confirm button records it as the
 * answer and closes the sheet. Without a house, the card leads to adding one or to loading the
 * list again, depending on what the model knows. The sheet redraws when the model's refreshCount
 * changes.
 */
import { Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { realText } from '@/vesk_base/utils/real_text';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { showModalBottomSheet } from '@/vesk_base/widgets/dialogs/bottom_sheet';
import { underLoading } from '@/vesk_base/widgets/loading/under_loading';
import { useSelector } from '@/vesk_base/widgets/provider_widget';

import type { EstateEntity } from '../../../entity/houses/estate_entity';
import { R } from '../../../res/r';
import { Icon } from '../../../widgets/icon';
import { TRY_AGAIN } from '../../../widgets/status/try_again';
import { addServiceHouse } from '../../houses/form/add_service_house';
import { FilledButton, TapArea } from '../buttons';
import type { SmartImVM } from '../smart_im_vm';
import { SheetFrame } from './sheet_frame';

export function showHouseSheet(model: SmartImVM) {
  void showModalBottomSheet(close => <HouseSheet model={model} close={close} />);
  // Reloads after a failure: without any houses, the sheet would ask the user to add one, although some may exist.
  if (!model.knowsHouses) void reloadHouses(model);
}

const reloadHouses = (model: SmartImVM) => underLoading(model.refreshHouseList());

/**
 * Hands the current house to the page and waits for its result. A house that comes back becomes
 * the model's choice right here, before the user confirms the sheet.
 */
async function selectHouse(model: SmartImVM) {
  const params = { estateEntity: model.selectedHouse, fromCheckout: false };
  const house = await NavigatorUtils.push('/selectHousePage', { params });
  if (house) model.choseHouse(house);
  // The user may have added or changed houses on that page.
  else await reloadHouses(model);
}

/**
 * Just the truthiness of the result counts, so a new house reaches the card through the reloaded
 * list and not from here.
 */
async function goToAddHouse(model: SmartImVM) {
  if (await addServiceHouse('找工人页面')) await reloadHouses(model);
}

function HouseSheet({ model, close }: { model: SmartImVM; close: () => void }) {
  useSelector(model, it => it.refreshCount);
  const house = model.selectedHouse;
  // The button handles a tap even while it looks disabled, to tell the user what is missing. The
  // sheet then stays open.
  const confirm = () => {
    if (!house) return ToastUtil.show('请选择一个施工位置。');
    model.addHouse();
    close();
  };
  return (
    <SheetFrame title="选择施工位置" height={255} close={close}>
      <Text style={[styles.small, styles.hint]}>提示:施工位置用于向您匹配附近的工人</Text>
      {house ? (
        <TapArea style={styles.card} onTap={() => selectHouse(model)}>
          <View style={styles.texts}>
            <Text numberOfLines={1} style={styles.name}>
              {house.housingEstate}
            </Text>
            <Text style={styles.small}>{factsOf(house)}</Text>
          </View>
          <Icon name={R.assetsImagesWorkerForemanLeftArrow} size={16} />
        </TapArea>
      ) : (
        <TapArea
          style={styles.card}
          onTap={() => (model.knowsHouses ? goToAddHouse(model) : reloadHouses(model))}
        >
          <Text style={[styles.name, styles.add]}>{invitationOf(model)}</Text>
          <Icon name={R.assetsImagesWorkerForemanIcChoseHouseMore} size={16} />
        </TapArea>
      )}
      <FilledButton title="确定" looksDisabled={!house} style={styles.confirm} onTap={confirm} />
    </SheetFrame>
  );
}

/**
 * knowsHouses has three states: true once the list is known, even if it is empty, null during
 * loading, and false after a failure. A plain truth test would mix up the last two.
 */
const invitationOf = ({ knowsHouses }: SmartImVM) =>
  knowsHouses ? '请添加房屋' : knowsHouses === null ? '加载中...' : TRY_AGAIN;

/**
 * A missing part leaves no stray slash: without a structure name the text is just the area, and
 * with neither part it is empty.
 */
const factsOf = ({ houseStructureName, insideArea }: EstateEntity) =>
  [houseStructureName, insideArea !== null && `${realText(insideArea)}㎡`].filter(Boolean).join('/');

const styles = scaledStyles(() => ({
  small: { color: AppColors.grey99, fontSize: sp(12), lineHeight: sp(16) },
  hint: { marginTop: w(12), marginBottom: w(16), marginHorizontal: w(20) },
  card: {
    height: w(72),
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(12),
    marginHorizontal: w(20),
    paddingHorizontal: w(16),
    borderRadius: w(12),
    backgroundColor: AppColors.greyF7,
  },
  texts: { flex: 1, gap: w(4) },
  name: { color: AppColors.black, fontSize: sp(16) },
  add: { flex: 1, fontWeight: FontWeightExt.medium },
  confirm: { marginTop: 'auto', marginBottom: w(5), marginHorizontal: w(16) },
}));
