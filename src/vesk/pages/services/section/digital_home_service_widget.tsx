/*
 * Shows the services of one category on the house page, folded to a few cards if there are many.
 * The dashboard's view model owns the loaded services, the failures, the selected category and the
 * fold status; this component derives the visible cards from them on each render. Taps on the
 * selector, the fold control and the retry button go back to that model, while taps on a card open
 * pages or chats.
 */
import { Text, View } from 'react-native';

import { scaledStyles, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';

import { SuperType } from '../../../api/services/service_list_apis';
import type { DeviceResEntity } from '../../../entity/cameras/device_res_entity';
import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { Icon } from '../../../widgets/icon';
import { TryAgain } from '../../../widgets/status/try_again';
import { pushDeviceDetail } from '../../cameras/push_device_detail';
import type { DigitalHomeTabVM } from '../../houses/dashboard/digital_home_tab_vm';
import { FoldControl } from '../../houses/dashboard/fold_control';
import { ExpansionOrPackUpStatus } from '../../houses/dashboard/fold_status';
import { Section } from '../../houses/dashboard/section';
import type { CardActions } from '../card/card_actions';
import { MyServiceListWidget } from '../card/my_service_list_widget';
import { MineServeBean, ServeType } from '../mine_serve_bean';
import { contactFromHouse } from '../service_contacts';
import {
  openServiceComment,
  openServiceDetail,
  openServiceHelp,
  openServiceProgress,
} from '../service_pages';
import { DatumSelectorWidget } from './datum_selector_widget';

/** How many cards a folded list shows. */
const FOLDED = 2;

/**
 * Translates the category of the API into the type that the bean expects; a new category needs an
 * entry here.
 */
const SERVE_TYPES = {
  [SuperType.design]: ServeType.DesignType,
  [SuperType.construction]: ServeType.WorkType,
  [SuperType.material]: ServeType.Material,
};

/**
 * Lacks `cameraOnTap`, which needs the view model and is therefore added inside the component.
 */
const ACTIONS: Omit<CardActions, 'cameraOnTap'> = {
  serviceDetailOnTap: openServiceDetail,
  // Uses the contact rules of the house page, which differ from those of the service list.
  connectOnTap: bean => void contactFromHouse(bean),
  helpOnTap: openServiceHelp,
  cameraProgress: openServiceProgress,
  onTapComment: openServiceComment,
  onCheckComment: openServiceComment,
};

/** The services that were bought for the selected house, one category at a time. */
export function DigitalHomeServiceWidget({ viewModel: model }: { viewModel: DigitalHomeTabVM }) {
  const { services, failed, serviceType, expansionStatus } = model;
  const all = services.get(serviceType) ?? [];
  // The status `expansion` stands for the folded list: of five services it shows two, and any
  // other status shows all five.
  const shown = expansionStatus === ExpansionOrPackUpStatus.expansion ? all.slice(0, FOLDED) : all;
  const beans = shown.map(it => new MineServeBean(SERVE_TYPES[serviceType], it));
  /** Reloads the services afterwards, because the user may have renamed the camera. */
  const openCamera = async (camera: DeviceResEntity, index: number) => {
    // `serviceType` is the category from the render in which the camera was tapped. It is reloaded
    // even if the user has selected another one in the meantime.
    if ((await pushDeviceDetail(camera, index)) !== false) await model.loadServices(serviceType);
  };
  const actions = { ...ACTIONS, cameraOnTap: openCamera };
  // Old cards and the retry button can appear together after a failed reload, whereas the empty
  // notice needs both no cards and no failure. The fold control depends on `all`, because `shown`
  // has at most two entries when folded and the control would vanish.
  return (
    <Section title="我的服务">
      {(failed.size > 0 || [...services.values()].some(it => it.length > 0)) && (
        <DatumSelectorWidget selected={serviceType} onSelected={type => model.selectServiceType(type)} />
      )}
      {beans.length > 0 && <MyServiceListWidget beans={beans} actions={actions} />}
      {failed.has(serviceType) && <TryAgain onRetry={() => model.loadServices(serviceType)} />}
      {!beans.length && !failed.has(serviceType) && <NoService isKnown={services.has(serviceType)} />}
      {all.length > FOLDED && (
        <View style={styles.fold}>
          <FoldControl status={expansionStatus} onPress={() => model.toggleServices()} />
        </View>
      )}
    </Section>
  );
}

/** Says that there are no services. Invisible until they have loaded, to reserve the space. */
const NoService = ({ isKnown }: { isKnown: boolean }) => (
  <View aria-hidden={!isKnown} style={[styles.nothing, !isKnown && styles.unseen]}>
    <Icon name={R.assetsImagesDigitalHomeNodataService} size={120} />
    <Text style={AppTheme.grey9913}>您暂无已完成的服务</Text>
  </View>
);

/**
 * Zero opacity keeps the notice in the layout, so nothing jumps when it becomes visible.
 */
const styles = scaledStyles(() => ({
  fold: { marginTop: w(-12) },
  unseen: { opacity: 0 },
  nothing: {
    alignItems: 'center',
    gap: w(8),
    paddingVertical: w(24),
    borderRadius: w(10),
    backgroundColor: AppColors.white,
  },
}));
