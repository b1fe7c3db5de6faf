import { Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { ProgressDialog } from '@/vesk_base/widgets/dialogs/progress_dialog';

import { R } from '../../../res/r';
import { Icon } from '../../../widgets/icon';
import { Appear } from '../appear';
import { ButtonFace, HollowButton, TapArea } from '../buttons';
import type { SmartImVM } from '../smart_im_vm';
import { contactService, contactWorker, openWorkerHome } from './contacts';
import { WorkerCard } from './worker_card';

/** The last step: a page of matched workers, and a button to contact customer service. */
export function MatchWorkerWidget({ model }: { model: SmartImVM }) {
  const { top } = useSafeAreaInsets();
  const workers = model.matchedWorkers;
  return (
    <View style={{ paddingBottom: w(30 + top) }}>
      <Text accessibilityRole="header" style={[styles.title, styles.heading]}>
        {model.matchTitle}
      </Text>
      {model.isSearching && (
        <View style={styles.busy}>
          <ProgressDialog />
        </View>
      )}
      {workers.length > 0 || model.hasMatchFailed ? (
        <View style={styles.cards}>
          {workers.map(worker => (
            <Appear key={worker.id}>
              <WorkerCard
                worker={worker}
                onTap={() => openWorkerHome(model, worker)}
                onContact={() => contactWorker(model, worker)}
              />
            </Appear>
          ))}
          <HollowButton
            title="换一批"
            fontSize={13}
            style={styles.change}
            onTap={() => model.changeWorkers()}
          />
        </View>
      ) : (
        <View style={styles.gap} />
      )}
      <ServiceCard onTap={() => contactService(model)} />
    </View>
  );
}

const ServiceCard = ({ onTap }: { onTap: () => unknown }) => (
  <TapArea style={styles.service} onTap={onTap}>
    <View style={styles.avatar}>
      <Icon name={R.assetsImagesCommonIcFloatServiceAvatar} size={50} />
    </View>
    <View style={styles.texts}>
      <Text style={styles.title}>客服</Text>
      <Text style={styles.subtitle}>如有问题，请联系客服</Text>
    </View>
    <ButtonFace title="立即联系" fontSize={12} style={styles.contact} />
  </TapArea>
);

const styles = scaledStyles(() => ({
  title: { color: AppColors.black, fontSize: sp(16), fontWeight: FontWeightExt.medium },
  heading: { marginBottom: w(6) },
  busy: { height: w(90), alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  cards: { marginTop: w(26), marginBottom: w(16), borderRadius: w(8), backgroundColor: AppColors.white },
  change: { height: w(36), marginHorizontal: w(14), marginVertical: w(12) },
  gap: { height: w(20) },
  service: {
    height: w(88),
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: w(10),
    borderRadius: w(12),
    backgroundColor: AppColors.white,
  },
  avatar: { overflow: 'hidden', borderRadius: w(25) },
  texts: { gap: w(3), marginLeft: w(7) },
  subtitle: { color: AppColors.grey98, fontSize: sp(13), fontWeight: FontWeightExt.medium },
  contact: { position: 'absolute', right: w(14), top: w(26), width: w(68), height: w(28) },
}));
