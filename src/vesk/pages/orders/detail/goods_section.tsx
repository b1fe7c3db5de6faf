import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { VeskWebView } from '@/vesk_webview/vesk_web_view';

import { HtmlRoute } from '../../../config/html_route';
import type { OrderDetailEntity, OrderDetailVOS } from '../../../entity/orders/order_detail_entity';
import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { openProductPage } from '../../../utils/open_product_page';
import { AmountText } from '../parts/amount_text';
import { GoodsPicture } from '../parts/order_summary';
import { GradientWidget } from './gradient_widget';
import { tagOf } from './status_looks';

/** Types of order lines that have no product page in the shop. */
const [WORKER, EQUIPMENT] = [7, 9];

const openPage = (url: string) =>
  void VeskWebView.enter({ url, appBar: true, statusBar: false, isDarkTheme: true });

/** The lines of an order, its total, and the quotations of its workers. */
export function GroupOrderStoreInfoWidget({ order }: { order: OrderDetailEntity }) {
  const lines = order.orderDetailVOS ?? [];
  const deposit = order.getDepositTotalAmount();
  const quotations = lines.flatMap(({ type, quotationId }) =>
    type === WORKER && quotationId !== null && quotationId !== -1 ? quotationId : [],
  );
  return (
    <View style={styles.card}>
      {lines.map((line, index) => (
        <Line key={index} line={line} />
      ))}
      <View style={styles.sums}>
        <Sum label="总额" amount={order.getTotalAmount()} />
        {!!deposit && <Sum label="押金" amount={deposit} />}
      </View>
      {quotations.map((id, index) => (
        <QuotationLink key={index} id={id} />
      ))}
    </View>
  );
}

function Line({ line }: { line: OrderDetailVOS }) {
  const tag = tagOf(line);
  const hasPage = line.type !== WORKER && line.type !== EQUIPMENT;
  const open = () => openProductPage(String(line.productId));
  return (
    <Pressable
      accessibilityRole={hasPage ? 'link' : 'none'}
      disabled={!hasPage}
      style={styles.line}
      onPress={open}
    >
      <View>
        <GoodsPicture url={line.imageUrl} />
        {tag && (
          <GradientWidget colors={tag[1]} style={styles.tag}>
            <Text style={AppTheme.white10}>{tag[0]}</Text>
          </GradientWidget>
        )}
      </View>
      <Text numberOfLines={4} style={styles.name}>
        {line.fullName}
      </Text>
      <View style={styles.price}>
        <AmountText amount={line.getPrice()} color={AppColors.black11} size={14} yuanSize={14} />
        <Text style={AppTheme.grey9911}>
          x{line.number}
          {line.unit}
        </Text>
      </View>
    </Pressable>
  );
}

const Sum = ({ label, amount }: { label: string; amount: string }) => (
  <View style={styles.sum}>
    <Text style={AppTheme.grey3313}>{label}</Text>
    <AmountText amount={amount} color={AppColors.black11} size={14} yuanSize={18} />
  </View>
);

const QuotationLink = ({ id }: { id: number }) => (
  <View style={styles.quotation}>
    <Pressable
      accessibilityRole="link"
      hitSlop={w(10)}
      style={styles.link}
      onPress={() => openPage(HtmlRoute.getWorkerQuotationSheet(id))}
    >
      <Text style={AppTheme.grey3313}>查看报价单</Text>
      {ImageUtil.loadAssetImage(R.assetsImagesMineMineIconArrowRight, { width: w(10), height: w(10) })}
    </Pressable>
  </View>
);

const styles = scaledStyles(() => {
  const underLine = { marginHorizontal: w(16), borderTopWidth: 0.5, borderTopColor: '#F2F2F2' };
  return {
    card: {
      paddingBottom: w(18),
      borderTopLeftRadius: w(12),
      borderTopRightRadius: w(12),
      backgroundColor: AppColors.white,
    },
    line: { height: w(105), flexDirection: 'row', alignItems: 'center', gap: w(8), padding: w(16) },
    tag: {
      position: 'absolute',
      width: w(45),
      height: w(17),
      alignItems: 'center',
      justifyContent: 'center',
      borderTopLeftRadius: w(8),
      borderBottomRightRadius: w(8),
    },
    name: { flex: 1, maxWidth: w(163), color: AppColors.black, fontSize: sp(13), fontWeight: '700' },
    price: { marginLeft: 'auto', alignItems: 'flex-end', gap: w(4) },
    sums: { ...underLine, gap: w(5), paddingTop: w(18) },
    sum: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    quotation: {
      ...underLine,
      height: w(36),
      alignItems: 'flex-end',
      justifyContent: 'flex-end',
      marginTop: w(18),
    },
    link: { flexDirection: 'row', alignItems: 'center', gap: w(4) },
  };
});
