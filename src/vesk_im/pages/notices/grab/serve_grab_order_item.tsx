import { Pressable, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { hLine } from '@/vesk_base/res/gaps';
import { DateUtil } from '@/vesk_base/utils/date_util';

import { ColorSystemType, GrabType, TAG_COLORS } from '../../../config/vesk_im_config';
import { type GrabOrderReqEntity, GrabStatus } from '../../../entity/grab_order_entities';
import { R } from '../../../res/r';
import { GradientBgLoadingButton } from '../../../widgets/gradient_bg_loading_button';
import { ImIcon } from '../../../widgets/im_icon';
import { getIntUserTid } from './serve_grab_order_view_model';

interface Props {
  order: GrabOrderReqEntity;
  onGrab: () => void;
  onQuestionnaire: () => void;
}

const LINK = '查看需求问卷';
const LINE = { color: AppColors.greyEE };

const timeOf = ({ createTime }: GrabOrderReqEntity) =>
  DateUtil.formatDateMs(createTime ?? 0, { format: 'yyyy/MM/dd HH:mm' });

const isSelfGrabSuccess = ({ status, grabUserId }: GrabOrderReqEntity) =>
  status === GrabStatus.grabbed && grabUserId !== null && grabUserId === getIntUserTid();

/** The card of one order. */
export function ServeGrabOrderItem(props: Props) {
  const { order } = props;
  const isSettled = order.status === GrabStatus.cancelled || order.status === GrabStatus.grabbed;
  return (
    <View role="listitem" style={styles.card}>
      <View style={styles.row}>
        <Text numberOfLines={1} style={[styles.text, styles.wide]}>
          {order.title ?? '新单发布通知'}
        </Text>
        {order.status === GrabStatus.open && <Text style={styles.time}>{timeOf(order)}</Text>}
        {isSettled && <Outcome order={order} />}
      </View>
      {hLine(0.5, LINE)}
      <View style={styles.content}>
        <Text numberOfLines={1} style={styles.text}>
          {order.subTitle ?? '您有一个待抢服务单'}
        </Text>
        {(order.labels ?? order.toLabels()).map(({ label, value }) => (
          <View key={label} style={styles.line}>
            <Text style={styles.label}>{`${label}: `}</Text>
            <Text style={styles.value}>{value}</Text>
          </View>
        ))}
      </View>
      {hLine(0.5, LINE)}
      {order.status === GrabStatus.open && <PendingActions {...props} />}
      {isSettled && <SettledActions {...props} />}
    </View>
  );
}

function outcomeOf(order: GrabOrderReqEntity): [string, ColorSystemType] {
  if (order.status === GrabStatus.cancelled) return ['已取消', ColorSystemType.orange];
  return isSelfGrabSuccess(order) ? ['抢单成功', ColorSystemType.green] : ['已抢完', ColorSystemType.gray];
}

function Outcome({ order }: Pick<Props, 'order'>) {
  const [text, colors] = outcomeOf(order);
  const [color, backgroundColor] = TAG_COLORS[colors]!;
  return <Text style={[styles.chip, { color, backgroundColor }]}>{text}</Text>;
}

function PendingActions({ order, onGrab, onQuestionnaire }: Props) {
  const isGrabOrderIng = order.grabType === GrabType.grab_ing;
  return (
    <>
      <Pressable accessibilityRole="button" style={styles.row} onPress={onQuestionnaire}>
        <Text numberOfLines={1} style={[styles.link, styles.wide]}>
          {LINK}
        </Text>
        <ImIcon name={R.libAssetsImIcCusMsgRightArrow} size={16} />
      </Pressable>
      {hLine(1, { color: AppColors.greyF7 })}
      <View style={styles.content}>
        <GradientBgLoadingButton
          title="立即抢单"
          loadingTitle="抢单中"
          width="100%"
          height={w(44)}
          isShowLoading={isGrabOrderIng}
          enabled={!isGrabOrderIng}
          onTap={onGrab}
        />
      </View>
    </>
  );
}

/** Only the staff member who has got the order may open the customer's questionnaire. */
function SettledActions({ order, onQuestionnaire }: Props) {
  const isMine = isSelfGrabSuccess(order);
  return (
    <Pressable accessibilityRole="button" disabled={!isMine} style={styles.row} onPress={onQuestionnaire}>
      <Text numberOfLines={1} style={[styles.link, styles.wide, !isMine && styles.closed]}>
        {LINK}
      </Text>
      <Text style={styles.time}>{timeOf(order)}</Text>
    </Pressable>
  );
}

const styles = scaledStyles(() => ({
  card: {
    marginHorizontal: w(16),
    marginVertical: w(4),
    borderRadius: w(12),
    backgroundColor: AppColors.white,
  },
  row: { height: w(44), flexDirection: 'row', alignItems: 'center', gap: w(8), paddingHorizontal: w(16) },
  wide: { flex: 1 },
  text: { color: AppColors.grey33, fontSize: sp(14) },
  time: { color: AppColors.grey99, fontSize: sp(10) },
  chip: { paddingHorizontal: w(6), paddingVertical: w(2), borderRadius: w(4), fontSize: sp(11) },
  content: { gap: w(12), padding: w(16) },
  line: { flexDirection: 'row' },
  label: { flexShrink: 0, color: AppColors.grey99, fontSize: sp(12) },
  value: { flex: 1, minWidth: 0, color: AppColors.grey33, fontSize: sp(12) },
  link: { color: AppColors.theme, fontSize: sp(14), fontWeight: FontWeightExt.medium },
  closed: { color: AppColors.greyCC },
}));
