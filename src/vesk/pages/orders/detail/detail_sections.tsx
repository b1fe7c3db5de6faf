import { Pressable, Text, View } from 'react-native';

import { clipboard } from '@/platform/device/clipboard';
import { LogUtil } from '@/platform/log_util';
import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { ImageUtil } from '@/vesk_base/utils/image_util';
import { TextUtils } from '@/vesk_base/utils/text_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { ItemTapWidget } from '@/vesk_base/widgets/buttons/touch_widgets';

import type { AttachFiles, OrderDetailEntity } from '../../../entity/orders/order_detail_entity';
import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { summaryOf } from './payment_summary';

interface Props {
  order: OrderDetailEntity;
}

export function GroupOrderDetailAttachFilesWidget({
  order,
  onOpen,
}: Props & { onOpen: (file: AttachFiles) => void }) {
  if (!order.attachFiles?.length) return null;
  return (
    <View style={[styles.section, styles.files]}>
      <Title>附件</Title>
      {order.attachFiles.map((file, index) => (
        <ItemTapWidget key={index} pressedColor="#F2F2F2" onTap={() => onOpen(file)}>
          <Text style={styles.file}>{TextUtils.withoutBidiMarks(file.fileName ?? '')}</Text>
        </ItemTapWidget>
      ))}
    </View>
  );
}

export function IncomeExpenditureWidget({ order, onPress }: Props & { onPress: () => void }) {
  const rows = summaryOf(order);
  if (!rows.length) return null;
  return (
    <Pressable accessibilityRole="button" style={[styles.section, styles.summary]} onPress={onPress}>
      <View style={[styles.row, styles.summaryHead]}>
        <Title>收支记录</Title>
        {ImageUtil.loadAssetImage(R.assetsImagesMineMineIconArrowRight, { width: w(16), height: w(16) })}
      </View>
      {rows.map(({ label, amount, isPaid }) => (
        <View key={label} style={[styles.row, styles.summaryRow]}>
          <Text style={AppTheme.grey9912}>{label}</Text>
          <Text style={[AppTheme.black1114Med, !isPaid && styles.red]}>￥{amount}</Text>
        </View>
      ))}
    </Pressable>
  );
}

export function GroupOrderDetailAddressInfoWidget({ order: { orderAddressVO: address } }: Props) {
  if (!address) return null;
  const { receiver, phone } = address;
  const person =
    receiver && phone ? `${receiver} ${phone}` : receiver || phone ? ` ${receiver || phone}` : '-';
  const arrival = address.getExpectArriveTime();
  return (
    <View style={styles.section}>
      <Title>收货地址</Title>
      <View style={styles.lines}>
        <Text style={AppTheme.grey9912}>收货人：{person}</Text>
        <Text style={AppTheme.grey9912}>配送地址：{address.getOrderAddress()}</Text>
        {!!arrival && <Text style={AppTheme.grey9912}>期望到货：{arrival}</Text>}
      </View>
    </View>
  );
}

export const RoomInfoWidget = ({ order: { estateVO } }: Props) => (
  <View style={[styles.row, styles.house]}>
    <Text style={AppTheme.black1116Med}>房屋信息</Text>
    <Text numberOfLines={1} style={styles.estate}>
      {estateVO?.id ? estateVO.housingEstate : ''}
    </Text>
  </View>
);

export function GroupOrderDetailOrderInfoWidget({ order }: Props) {
  const { orderNo, serveStartTime, remarks } = order;
  const copy = () => {
    if (!orderNo) return;
    clipboard.copy(orderNo).then(
      () => ToastUtil.showPositiveToast('订单编号复制成功'),
      error => LogUtil.v(error),
    );
  };
  return (
    <View style={styles.section}>
      <Title>订单信息</Title>
      <View style={styles.lines}>
        <View style={styles.row}>
          <Text style={AppTheme.grey9912}>订单编号：{orderNo}</Text>
          <Pressable accessibilityRole="button" hitSlop={w(12)} style={styles.copy} onPress={copy}>
            <Text style={styles.copyText}>复制</Text>
          </Pressable>
        </View>
        <Text style={AppTheme.grey9912}>下单时间：{order.getCreateTime()}</Text>
        {(serveStartTime?.length ?? 0) > 1 && (
          <Text style={AppTheme.grey9912}>计划服务：{serveStartTime}</Text>
        )}
        {!!remarks && <Text style={AppTheme.grey9912}>备注：{remarks}</Text>}
      </View>
    </View>
  );
}

export const ConnectWidget = ({ connectCustomer }: { connectCustomer: () => void }) => (
  <Pressable accessibilityRole="button" style={styles.connect} onPress={connectCustomer}>
    <Text style={AppTheme.black1113Med}>联系客服</Text>
  </Pressable>
);

const Title = ({ children }: { children: string }) => (
  <Text accessibilityRole="header" style={styles.title}>
    {children}
  </Text>
);

const styles = scaledStyles(() => ({
  section: { paddingHorizontal: w(16), paddingVertical: w(20), backgroundColor: AppColors.white },
  title: { color: AppColors.grey33, fontSize: sp(16), fontWeight: FontWeightExt.medium },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  lines: { gap: w(4), marginTop: w(16) },
  files: { gap: w(12) },
  file: { ...AppTheme.theme12, textDecorationLine: 'underline' },
  summary: { paddingBottom: w(16) },
  summaryHead: { marginBottom: w(12) },
  summaryRow: { paddingVertical: w(2) },
  red: { color: '#FF3F52' },
  house: { height: w(56), paddingHorizontal: w(16), backgroundColor: AppColors.white },
  estate: { ...AppTheme.black1116Med, width: w(150), textAlign: 'right' },
  copy: {
    width: w(32),
    height: w(16),
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: '#EAEAEA',
    borderRadius: w(12),
  },
  copyText: { color: AppColors.black11, fontSize: sp(10), lineHeight: sp(13) },
  connect: {
    height: w(56),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: AppColors.white,
  },
}));
