/*
 * Shows a list of houses in which the user marks one and confirms it, or opens the form to add or
 * edit one. The view model holds the list and the marked house, and rows call back into it to move
 * the mark. Confirming hands the marked house out twice, as an event on the bus and as the result
 * of the page. After the form has closed, the list is loaded again, which also swaps the marked
 * record for its new version if the list still has it.
 */
import { FlatList, Pressable, Text, View } from 'react-native';

import { inWindow, scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { realText } from '@/vesk_base/utils/real_text';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskApplication } from '@/vesk_base/vesk_application';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { GradientBgButton } from '@/vesk_base/widgets/buttons/gradient_bg_button';
import { LoadedView } from '@/vesk_base/widgets/loaded_view';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { pendingHouse } from '../../../api/houses/make_house';
import type { EstateEntity } from '../../../entity/houses/estate_entity';
import { HomeSelectHouseEvent } from '../../../event/orders/order_events';
import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { BottomBar } from '../../../widgets/bottom_bar';
import { Icon, IconButton } from '../../../widgets/icon';
import { ConstructionHouseType } from '../editor_types';
import { RowDivider } from '../parts/form_rows';
import type { SelectHouseArg } from '../routes';
import { SelectHouseViewModel } from './select_house_view_model';

/** Id of the placeholder record that asks the user to choose a house. */
const NO_HOUSE = 99_999_999;

/** Lets the user choose one of their own houses. */
export class SelectHousePage extends BaseScaffoldState<{ arg: SelectHouseArg | null }> {
  /**
   * Starts with the caller's house marked. With a null argument nothing is marked, so the confirm
   * button stays disabled until a row is tapped.
   */
  private readonly model = new SelectHouseViewModel(this.props.arg?.estateEntity ?? null);

  override get bgColor() {
    return AppColors.greyF7;
  }

  override buildAppBar() {
    return <VeskAppBar title="房屋信息" rightText="新增" onRightPressed={() => void this.openForm(null)} />;
  }

  /**
   * Marking a house leaves `houseList` the same array, and FlatList compares its props shallowly,
   * so `extraData` hands it a value tied to the model's refreshes. The button's `enabled` test is
   * what makes the `!` in its `onTap` valid: without a marked house there is no id.
   */
  override buildBody() {
    return (
      <LoadedView
        model={this.model}
        builder={m => (
          <>
            <FlatList
              style={styles.list}
              data={m.houseList}
              extraData={inWindow(m.refreshCount)}
              keyExtractor={it => String(it.id)}
              ItemSeparatorComponent={RowDivider}
              renderItem={({ item }) => (
                <HouseRow
                  house={item}
                  isSelected={m.isSelected(item)}
                  onSelect={() => m.select(item)}
                  onEdit={() => void this.openForm(item)}
                />
              )}
            />
            <BottomBar>
              <GradientBgButton
                title="确认"
                height={w(44)}
                enabled={m.selectedHouse?.id != null}
                onTap={() => this.confirm(m.selectedHouse!)}
              />
            </BottomBar>
          </>
        )}
      />
    );
  }

  /**
   * Null opens the form for a new house, a record opens it for editing. The tip is for new houses
   * during checkout: null with `fromCheckout` true gives `add` and true, while a record gives
   * `edit` and false. The `!!` turns the undefined of a missing argument into false. The result of
   * the push is not looked at, so the list is reloaded even if the user just went back.
   */
  private async openForm(estateEntity: EstateEntity | null) {
    const houseType = estateEntity ? ConstructionHouseType.edit : ConstructionHouseType.add;
    const showServiceTip = !estateEntity && !!this.props.arg?.fromCheckout;
    await NavigatorUtils.push('/constructiuonHousePage', {
      params: { houseType, estateEntity, showServiceTip, addHomeSource: '房屋信息页面' },
    });
    // The order matters: the list is requested after `pendingHouse()` has settled, not as soon as
    // the form closes.
    await pendingHouse();
    await this.model.getHomeList();
  }

  /**
   * The button is enabled for any id that isn't null, the placeholder's included, so the
   * placeholder has to be caught here. With id 99999999 the user sees a toast and the page stays
   * open; with id 42 the event is fired and the page closes with that house.
   */
  private confirm(house: EstateEntity) {
    if (house.id === NO_HOUSE) return ToastUtil.show('请选择房产');
    VeskApplication.eventBus.fire(new HomeSelectHouseEvent(house));
    this.close(house);
  }
}

interface RowProps {
  house: EstateEntity;
  isSelected: boolean;
  onSelect: () => void;
  onEdit: () => void;
}

/**
 * The row has two separate touch areas: the left part marks the house, the right one edits it. For
 * a locked house a plain label takes the place of the edit button, so it can still be chosen but
 * not edited from here.
 */
function HouseRow({ house, isSelected, onSelect, onEdit }: RowProps) {
  // A null area becomes an empty string, so the second line ends in "/ ㎡" and doesn't show the
  // word "null".
  const area = house.insideArea === null ? '' : realText(house.insideArea);
  const tick = isSelected
    ? R.assetsImagesCommonIcHouseListSelect
    : R.assetsImagesCommonIcHouseListSelectNomore;
  return (
    <View style={styles.row}>
      <Pressable accessibilityRole="radio" aria-checked={isSelected} style={styles.choice} onPress={onSelect}>
        <Icon name={tick} size={20} />
        <View style={styles.lines}>
          <Text numberOfLines={1} style={AppTheme.black1114Med}>
            {house.housingEstate}
          </Text>
          <Text numberOfLines={1} style={AppTheme.grey9912}>
            {`${house.getAreaName()}${house.structureWord} /${area} ㎡`}
          </Text>
        </View>
      </Pressable>
      {house.isLocked ? (
        <View style={styles.end}>
          <Icon name={R.assetsImagesHomeIcHomeHouseLock} size={24} />
          <Text style={AppTheme.grey9912}>已锁定</Text>
        </View>
      ) : (
        <IconButton
          name={R.assetsImagesHomeIcHomeHouseEdit}
          size={24}
          label={`编辑${house.housingEstate ?? ''}`}
          style={styles.end}
          onPress={onEdit}
        />
      )}
    </View>
  );
}

const styles = scaledStyles(() => ({
  list: { marginTop: w(8) },
  row: { height: w(66), flexDirection: 'row', backgroundColor: AppColors.white },
  choice: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: w(6), paddingLeft: w(16) },
  lines: { flex: 1, gap: w(3) },
  end: { flexDirection: 'row', alignItems: 'center', paddingLeft: w(8), paddingRight: w(16) },
}));
