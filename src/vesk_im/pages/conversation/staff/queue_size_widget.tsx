/*
 * Draws a card with the size of the queue and a button that takes on the next customer. The widget
 * owns its model: once that is ready, `start` subscribes to the queue events and asks for the
 * current size, and the builder redraws the card from the model's fields. A tap runs
 * `customerAccept`, whose flag `isCustomerAccepting` puts the button into its loading look and
 * disables it.
 */
import { useState } from 'react';
import { Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { ProviderWidget } from '@/vesk_base/widgets/provider_widget';

import { GradientBgLoadingButton } from '../../../widgets/gradient_bg_loading_button';
import { QueueSizeViewModel } from './queue_size_view_model';

/** Shows an agent how many customers are waiting, if there are any. */
export function QueueSizeWidget() {
  // The initializer function runs at the first render only, so the subscriptions and the queue
  // size stay with one model.
  const [model] = useState(() => new QueueSizeViewModel());
  // At a size of 0 the builder yields `false`, which React draws as nothing. The whole card,
  // button included, is thus absent until a positive size arrives.
  return (
    <ProviderWidget
      model={model}
      onModelReady={m => void m.start()}
      builder={m =>
        m.queueSize > 0 && (
          <View style={styles.card}>
            <View style={styles.texts}>
              <Text style={styles.title}>排队通知</Text>
              <Text numberOfLines={1} style={styles.count}>{`当前剩余排队人数${m.queueSize}人`}</Text>
            </View>
            <GradientBgLoadingButton
              title="接单"
              loadingTitle="接单中"
              width={w(80)}
              height={w(32)}
              fontSize={sp(13)}
              radius={w(15)}
              loadingMarginRight={2}
              boxShadow="0 2px 8px #22D3B74D"
              isShowLoading={m.isCustomerAccepting}
              enabled={!m.isCustomerAccepting}
              onTap={() => void m.customerAccept()}
            />
          </View>
        )
      }
    />
  );
}

const styles = scaledStyles(() => ({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(12),
    marginHorizontal: w(16),
    marginVertical: w(8),
    padding: w(12),
    borderRadius: w(8),
    backgroundColor: '#EFFBFB',
  },
  texts: { flex: 1, gap: w(2) },
  title: { color: AppColors.black11, fontSize: sp(15), fontWeight: FontWeightExt.medium },
  count: { color: AppColors.grey66, fontSize: sp(12) },
}));
