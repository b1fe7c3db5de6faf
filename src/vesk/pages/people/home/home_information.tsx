import { Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { MDivide } from '@/vesk_base/widgets/small_widgets';

import type { DesignerHomeInfo } from '../../../entity/people/designer_home_entities';
import { AppTheme } from '../../../res/theme/app_theme';
import { ExpandableText } from '../../../widgets/expandable_text';
import { CertificationBadge, RoleBadge } from '../../cases/role_badge';
import { DesignerHomePageType, type DesignerHomeVM } from './designer_home_vm';

/** Name, roles, likes, introduction and skills. */
export function HomeInformation({ model }: { model: DesignerHomeVM }) {
  const { info, roles, goodTags } = model;
  return (
    <View style={styles.block}>
      <Text style={[AppTheme.black1121Med, styles.name]}>{info?.nickName}</Text>
      {info && roles.length > 0 && (
        <>
          <Chips info={info} />
          {model.pageType === DesignerHomePageType.designer && (
            <View style={styles.counters}>
              <Counter value={info.serverLikeCount} label="同行点赞" />
              <Counter value={info.customerLikeCount} label="业主点赞" />
              <Counter value={info.collectCount} label="被收藏" />
            </View>
          )}
          <View style={styles.intro}>
            <ExpandableText
              text={info.intro === '' ? '这个人很懒,什么都没写' : info.intro}
              maxLines={3}
              style={AppTheme.grey6613Height16}
              themeToggle={false}
            />
          </View>
        </>
      )}
      {goodTags.length > 0 && (
        <>
          <MDivide color="#EDEDED" />
          <View style={styles.skills}>
            <Text style={[AppTheme.grey9912, styles.skillsTitle]}>{'擅长:  '}</Text>
            <View style={[styles.wrap, styles.tags]}>
              {goodTags.map((tag, index) => (
                <Text key={index} style={[AppTheme.grey6612, styles.tag]}>
                  {tag}
                </Text>
              ))}
            </View>
          </View>
        </>
      )}
    </View>
  );
}

const Chips = ({ info: { roles, platformCertification, praiseRate } }: { info: DesignerHomeInfo }) => (
  <View style={styles.wrap}>
    {roles?.map(({ type, typeName }, index) => (
      <RoleBadge key={index} type={type} typeName={typeName} isLarge />
    ))}
    {platformCertification !== '' && <CertificationBadge text={platformCertification ?? 'Terravo合伙人'} />}
    {!!praiseRate && <Text style={styles.praise}>好评率 {praiseRate}</Text>}
  </View>
);

const Counter = ({ value, label }: { value: number | null; label: string }) => (
  <Text style={AppTheme.grey9912}>
    <Text style={AppTheme.black1116Med}>{value ?? 0}</Text> {label}
  </Text>
);

const styles = scaledStyles(() => ({
  block: { paddingHorizontal: w(16), paddingBottom: w(16) },
  name: { marginBottom: w(6) },
  wrap: { flexDirection: 'row', flexWrap: 'wrap', gap: w(8) },
  praise: {
    paddingHorizontal: w(6),
    borderRadius: w(3),
    overflow: 'hidden',
    backgroundColor: '#FFF3E6',
    color: '#F08A24',
    fontSize: sp(11),
    fontWeight: FontWeightExt.medium,
    lineHeight: w(18),
  },
  counters: { flexDirection: 'row', flexWrap: 'wrap', columnGap: w(20), rowGap: w(4), marginTop: w(14) },
  intro: { marginTop: w(10), marginBottom: w(10) },
  skills: { flexDirection: 'row', marginTop: w(15) },
  skillsTitle: { lineHeight: w(22) },
  tags: { flex: 1 },
  tag: {
    paddingHorizontal: w(8),
    borderWidth: 0.5,
    borderColor: '#DDDDDD',
    borderRadius: w(3),
    lineHeight: w(21),
  },
}));
