import { FlashList } from '@shopify/flash-list';
import type { ReactElement } from 'react';

import { inWindow } from '@/platform/screen';
import { NavigatorUtils } from '@/vesk_base/router/navigator_utils';
import { BaseState } from '@/vesk_base/widgets/base_state';
import { BottomInset } from '@/vesk_base/widgets/bottom_inset';
import { PagedList } from '@/vesk_base/widgets/refresh/paged_list';

import type { DesignAndCaseEntity } from '../../../entity/topics/design_entities';
import { CaseItemWidget } from '../case_item_widget';
import { DesignTopicPageStatusFactory } from '../status_factories';
import { DesignItemWidget } from './design_item_widget';
import { TabCaseVM, TabDesignVM, type TopicListVM } from './topic_list_vm';

abstract class TopicListPage extends BaseState<{ type: number }> {
  protected abstract readonly model: TopicListVM;

  protected abstract buildItem(entity: DesignAndCaseEntity, index: number): ReactElement;

  override get isPageObserver() {
    return false;
  }

  override render() {
    return (
      <PagedList
        model={this.model}
        StatusFactory={DesignTopicPageStatusFactory}
        footer={this.buildLoadMoreView({ noDataText: '' })}
        builder={model => (
          <FlashList
            data={model.list}
            extraData={inWindow(model.rowsVersion)}
            keyExtractor={({ id }, index) => String(id ?? `at ${index}`)}
            showsVerticalScrollIndicator={false}
            ListFooterComponent={BottomInset}
            renderItem={({ item, index }) => this.buildItem(item, index)}
          />
        )}
      />
    );
  }
}

/** The topics of a channel. */
export class TabDesignPage extends TopicListPage {
  protected override readonly model = new TabDesignVM(this.props.type);

  protected override buildItem(entity: DesignAndCaseEntity) {
    return <DesignItemWidget entity={entity} toDesignDetail={() => this.toDesignDetail(entity)} />;
  }

  private toDesignDetail({ id, name, reason }: DesignAndCaseEntity) {
    const params = { id: id ?? -1, name: name ?? '-', reason: reason ?? '暂无', type: this.props.type };
    void NavigatorUtils.push('/specialDetailPage', { params });
  }
}

/** The cases of all topics of a channel. */
export class TabCasePage extends TopicListPage {
  protected override readonly model = new TabCaseVM(this.props.type);

  protected override buildItem(entity: DesignAndCaseEntity, index: number) {
    return <CaseItemWidget entity={entity} isTopFirst={index === 0} />;
  }
}
