import type { ReactNode } from 'react';

import { DefaultPageStatusFactory } from '@/vesk_base/factory/default_page_status_factory';
import { R } from '@/vesk_base/res/r';
import { ViewState } from '@/vesk_base/view_model/view_state_model';
import { CommonPageWrapper } from '@/vesk_base/widgets/common_page_wrapper';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';

import type { AskedListViewModel } from '../../view_model/asked_list_view_model';

type Model = AskedListViewModel<unknown>;

class AskedListStatusFactory extends DefaultPageStatusFactory {
  constructor(
    private readonly model: Model,
    private readonly emptyText: string,
  ) {
    super({ onRetry: () => void model.initData() });
  }

  override fetchEmptyStatusWidget() {
    return (
      <CommonPageWrapper
        image={R.libAssetsStateEmptyNoData}
        package="vesk_base"
        text={this.emptyText}
        state={ViewState.empty}
        onRetry={this.model.hasFailed ? this.onRetry : undefined}
      />
    );
  }
}

interface Props<M> {
  model: M;
  emptyText?: string;
  builder: (model: M) => ReactNode;
}

/** Loads a list and shows it or its status views. The empty view of a failed load offers another try. */
export const AskedList = <M extends Model>({ model, emptyText = '您还没有任何数据~', builder }: Props<M>) => (
  <ProviderWidget
    model={model}
    onModelReady={m => void m.initData()}
    pageStatusFactory={new AskedListStatusFactory(model, emptyText)}
    builder={builder}
  />
);
