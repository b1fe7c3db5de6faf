import type { ReactNode } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { scaledStyles, sp, w } from '@/platform/screen';
import { StatusBar } from '@/platform/view/status_bar';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { BaseScaffoldState } from '@/vesk_base/widgets/base_scaffold_state';
import { LoadedView } from '@/vesk_base/widgets/loaded_view';
import { underLoading } from '@/vesk_base/widgets/loading/under_loading';

import type { WorkerJobInfo } from '../../../entity/assistant/worker_type_entities';
import { R } from '../../../res/r';
import { Icon } from '../../../widgets/icon';
import { TryAgain } from '../../../widgets/status/try_again';
import { TapArea } from '../buttons';
import { ConstructionChips } from './construction_chips';
import { WorkerJobCard } from './worker_job_card';
import { WorkerJobVM } from './worker_job_vm';

/** Returns the construction item or the worker type that the user picks. */
export class ChooseWorkerJobPage extends BaseScaffoldState {
  private readonly model = new WorkerJobVM();

  override get bgColor() {
    return '#F6F7F8';
  }

  override buildAppBar() {
    return <ChooseWorkerJobAppBar onClose={() => this.close()} />;
  }

  override buildBody() {
    return (
      <LoadedView
        model={this.model}
        builder={model => (
          <ScrollView contentContainerStyle={styles.content} showsVerticalScrollIndicator={false}>
            <Section title="施工项">
              {model.data?.items ? (
                <ConstructionChips
                  items={model.data.items}
                  onPick={item => this.close(model.choiceOfItem(item))}
                />
              ) : (
                <TryAgain onRetry={() => model.fetchData()} />
              )}
            </Section>
            <Section title="工种选择">
              {model.data?.jobs ? (
                <View style={styles.grid}>
                  {model.data.jobs.map((job, index) => (
                    <WorkerJobCard
                      key={index}
                      job={job}
                      index={index}
                      onPick={() => void this.pickJob(job)}
                    />
                  ))}
                </View>
              ) : (
                <TryAgain onRetry={() => model.fetchData()} />
              )}
            </Section>
          </ScrollView>
        )}
      />
    );
  }

  /** Closes the page with the worker type's construction items, which are reloaded first if they are missing. */
  private async pickJob(job: WorkerJobInfo) {
    const { model } = this;
    if (!model.data?.items) await underLoading(model.fetchData());
    if (model.data?.items) this.close(model.choiceOfJob(job));
  }
}

const ChooseWorkerJobAppBar = ({ onClose }: { onClose: () => void }) => (
  <View style={{ paddingTop: useSafeAreaInsets().top }}>
    <StatusBar barStyle="dark-content" />
    <View style={styles.bar}>
      <Text accessibilityRole="header" style={styles.title}>
        选择施工项/工种
      </Text>
      <TapArea accessibilityLabel="关闭" style={styles.close} onTap={onClose}>
        <Icon name={R.assetsImagesWorkerForemanIcChoseHouseClose} size={24} color={AppColors.black} />
      </TapArea>
    </View>
  </View>
);

const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <>
    <Text accessibilityRole="header" style={styles.sectionTitle}>
      {title}
    </Text>
    <View style={styles.card}>{children}</View>
  </>
);

const styles = scaledStyles(() => ({
  bar: { height: w(44), alignItems: 'center', justifyContent: 'center' },
  title: { color: AppColors.black, fontSize: sp(18), fontWeight: FontWeightExt.medium },
  close: {
    position: 'absolute',
    left: 0,
    width: w(64),
    height: w(44),
    alignItems: 'center',
    justifyContent: 'center',
  },
  content: { paddingHorizontal: w(16), paddingBottom: w(50) },
  sectionTitle: {
    marginTop: w(16),
    marginBottom: w(12),
    color: AppColors.black11,
    fontSize: sp(16),
    fontWeight: FontWeightExt.medium,
  },
  card: {
    paddingHorizontal: w(12),
    paddingVertical: w(20),
    borderRadius: w(12),
    backgroundColor: AppColors.white,
  },
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: w(11) },
}));
