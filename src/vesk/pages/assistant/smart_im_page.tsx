import { Fragment } from 'react';
import { Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { DefaultPageStatusFactory } from '@/vesk_base/factory/default_page_status_factory';
import { AppColors } from '@/vesk_base/res/app_colors';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';
import { VeskAppBar } from '@/vesk_base/widgets/vesk_app_bar';

import { R } from '../../res/r';
import { Icon } from '../../widgets/icon';
import { SmartImBtnZone } from './answers/smart_im_btn_zone';
import { ChatList } from './chat/chat_list';
import { ConversationType } from './smart_im_entity';
import { SmartImVM } from './smart_im_vm';

/** The scripted chat in which the construction assistant finds workers for the user. */
export class SmartImPage extends BaseScaffoldState {
  private readonly model = new SmartImVM();

  override get bgColor() {
    return '#F2F2F2';
  }

  override buildAppBar() {
    return <VeskAppBar title="找工人" />;
  }

  override buildBody() {
    return (
      <ProviderWidget
        model={this.model}
        onModelReady={model => void model.initData()}
        pageStatusFactory={new DefaultPageStatusFactory({ onRetry: () => void this.model.initData() })}
        builder={model => (
          <>
            <StepBar />
            <ChatList model={model} />
            {model.lastStep.conversationType !== ConversationType.Search && <SmartImBtnZone model={model} />}
          </>
        )}
      />
    );
  }
}

/** The three steps to hire a worker. The first one is always highlighted, since this page covers only that. */
const StepBar = () => (
  <View style={styles.steps}>
    <Text style={[styles.step, styles.current]}>1.提交意向</Text>
    {['2.咨询沟通', '3.确定付款'].map(label => (
      <Fragment key={label}>
        <Icon name={R.assetsImagesCommonIconSmartimLittleArrow} size={10} />
        <Text style={styles.step}>{label}</Text>
      </Fragment>
    ))}
  </View>
);

const styles = scaledStyles(() => ({
  steps: {
    height: w(44),
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: w(21),
    borderBottomLeftRadius: w(12),
    borderBottomRightRadius: w(12),
    backgroundColor: AppColors.white,
  },
  step: { color: '#BFBFBF', fontSize: sp(14) },
  current: { color: AppColors.theme },
}));
