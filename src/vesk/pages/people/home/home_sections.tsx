import { useCallback } from 'react';
import { Text, View } from 'react-native';

import type { Emitter } from '@/platform/emitter';
import { inWindow, scaledStyles, w } from '@/platform/screen';
import { ImageUtil } from '@/vesk_base/utils/image_util';

import type { ListVideo } from '../../../entity/cases/design_video_entity';
import { R } from '../../../res/r';
import { AppTheme } from '../../../res/theme/app_theme';
import { openCase } from '../../../utils/open_case';
import { caseCard, caseCardHeight } from '../../../widgets/case_card/case_card_size';
import { HomeCaseListWidget } from '../../../widgets/case_card/home_case_list_widget';
import { Waterfall } from '../../../widgets/waterfall';
import { UserEvaluationItem } from '../evaluations/user_evaluation_item';
import { DesignerGoodsItem } from './designer_goods_item';
import { DesignerHomePageType, type DesignerHomeVM } from './designer_home_vm';
import { buyService, openAllEvaluations } from './home_actions';
import { MoreRow, Nothing, SectionTitle } from './section_parts';

const FOLDED_SERVICES = 3;
const SHOWN_EVALUATIONS = 2;

export function ServicesSection({ model }: { model: DesignerHomeVM }) {
  const { services, showsAllServices } = model;
  return (
    <>
      <SectionTitle style={styles.servicesTitle}>{model.isOwn ? '我的服务' : 'Ta的服务'}</SectionTitle>
      {!services.length && (
        <Nothing
          text="暂无服务~"
          isLoading={model.isLoading('services')}
          hasFailed={model.hasFailed('services')}
          onRetry={() => model.getDesignerSkuList()}
        />
      )}
      {services.slice(0, showsAllServices ? undefined : FOLDED_SERVICES).map((it, index) => (
        <View key={it.id ?? `at ${index}`}>
          {index > 0 && <View style={styles.separator} />}
          <DesignerGoodsItem serviceInfo={it} onBuyTap={() => buyService(it.id, model.userId)} />
        </View>
      ))}
      {services.length > FOLDED_SERVICES && (
        <MoreRow
          title={showsAllServices ? '收起更多服务' : '展开更多服务'}
          arrow={
            showsAllServices
              ? R.assetsImagesMineDesignerHomeArrowthemeup
              : R.assetsImagesMineDesignerHomeArrowthemedown
          }
          top={w(16)}
          onPress={() => model.toggleServices()}
        />
      )}
    </>
  );
}

/** The user's cases. `scroll` fires when the page scrolls, which mounts the cards that come into view. */
export function ContentSection({ model, scroll }: { model: DesignerHomeVM; scroll: Emitter }) {
  const renderCase = useCallback(
    (it: ListVideo) => (
      <HomeCaseListWidget
        video={it}
        showLikeCount
        showCollect
        showCommentCount
        bordered
        onTap={() =>
          openCase(it, { fromPage: '设计师首页', feed: { list: model.contentList, source: model } })
        }
      />
    ),
    [model],
  );
  return (
    <>
      <SectionTitle style={styles.contentTitle}>内容动态</SectionTitle>
      {model.contentList.length ? (
        <Waterfall
          items={model.contentList}
          keyOf={(it, index) => it.getId || `at ${index}`}
          heightOf={caseCardHeight}
          renderItem={renderCase}
          extraData={inWindow(model.refreshCount)}
          columnWidth={caseCard.width}
          gap={w(8)}
          scroll={scroll}
          style={[styles.grid, !model.hasMoreContent && styles.wholeGrid]}
        />
      ) : (
        <Nothing
          text="暂无发布任何动态哦～"
          isLoading={model.isLoading('content')}
          hasFailed={model.hasFailed('content')}
          onRetry={() => model.getContentNewsList()}
        />
      )}
      {model.hasMoreContent && (
        <MoreRow
          title="展开更多案例"
          arrow={R.assetsImagesMineDesignerHomeArrowthemedown}
          top={w(4)}
          onPress={() => model.getContentNewsList()}
        />
      )}
    </>
  );
}

export function EvaluationsSection({ model }: { model: DesignerHomeVM }) {
  const { evaluations } = model;
  const title = model.isOwn ? '全部评价' : '对Ta的评价';
  if (!evaluations.length) {
    return (
      <>
        <SectionTitle style={styles.noEvaluationsTitle}>{title}</SectionTitle>
        <Nothing
          text="暂无评价"
          isLoading={model.isLoading('evaluations')}
          hasFailed={model.hasFailed('evaluations')}
          onRetry={() => model.getQueryEvaluates()}
        />
      </>
    );
  }
  return (
    <>
      <View style={styles.evaluations}>
        <View style={styles.evaluationsTitle}>
          <SectionTitle>{title}</SectionTitle>
          {model.pageType === DesignerHomePageType.worker && (
            <Text style={AppTheme.grey9914}>{evaluations.length}</Text>
          )}
        </View>
        {evaluations.slice(0, SHOWN_EVALUATIONS).map((it, index) => (
          <UserEvaluationItem key={it.id ?? `at ${index}`} evaluation={it} />
        ))}
      </View>
      <MoreRow
        title="查看全部评价"
        arrow={R.assetsImagesMineDesignerHomeArrowthemeright}
        arrowSize={w(10)}
        top={0}
        onPress={() => openAllEvaluations(model)}
      />
    </>
  );
}

/** Shown below the name of an ordinary user, whose page has no sections. */
export const NoContent = () => (
  <View style={styles.noContent}>
    <View style={styles.noContentPicture}>
      {ImageUtil.loadAssetImage(R.assetsImagesMineDesignerHomeCommomEmpty, { width: w(150), height: w(150) })}
    </View>
    <Text style={AppTheme.grey9914}>暂无内容</Text>
  </View>
);

const styles = scaledStyles(() => ({
  servicesTitle: { paddingHorizontal: w(16), paddingVertical: w(10) },
  separator: { height: w(0.5), marginLeft: w(84), backgroundColor: '#EFEFEF' },
  contentTitle: { paddingHorizontal: w(16), paddingTop: w(20) },
  grid: { marginHorizontal: w(12), marginTop: w(16), marginBottom: w(6) },
  wholeGrid: { marginBottom: w(16) },
  noEvaluationsTitle: { paddingLeft: w(16), paddingTop: w(10), paddingBottom: w(12) },
  evaluations: { padding: w(20) },
  evaluationsTitle: { flexDirection: 'row', alignItems: 'baseline', gap: w(5), marginBottom: w(12) },
  noContent: { alignItems: 'center', gap: w(10) },
  noContentPicture: { justifyContent: 'flex-end', height: w(320) },
}));
