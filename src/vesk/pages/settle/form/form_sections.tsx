import { StyleSheet, Text, View } from 'react-native';

import { scaledStyles, sp, w } from '@/platform/screen';
import { AppColors } from '@/vesk_base/res/app_colors';
import { FontWeightExt } from '@/vesk_base/res/font_weight_ext';
import { allowOnly, limitLength } from '@/vesk_base/utils/text_formatters';

import { Band } from '../band';
import { SettleColors } from '../settle_colors';
import { useForm, useFormValue } from '../use_form';
import {
  DesignerDropDownWidget,
  DesignerInputWidget,
  DesignerSingleChoiceWidget,
  PhoneRow,
} from './form_rows';

/** Opens the pickers for the rows that are not text fields. The page implements this. */
export interface Choosers {
  chooseRegion(): void;
  chooseBirthDate(): void;
  chooseOne(field: 'education' | 'workStatus'): void;
  chooseDirections(): void;
}

interface Props {
  choosers: Choosers;
}

/** Chinese, Latin letters, digits and common punctuation; no emoji. */
const plainText = allowOnly(
  /^[\u0020-\u007E\u0080-\u00BE\u2000-\u201F\u2E80-\uA4CF\uF900-\uFAFF\uFE30-\uFE4F\uFF00-\uFFEF\r\n]$/,
);

export const FormSections = (props: Props) => (
  <>
    <SectionTitle title="基本信息" isCompact={useForm().isOnlyShowForm} />
    <DesignerPersonalWidget {...props} />
    <Band />
    <SectionTitle title="学历信息" />
    <DesignerEducationWidget {...props} />
    <Band />
    <SectionTitle title="工作信息" />
    <DesignerJobWidget {...props} />
    <Band />
    <SectionTitle title="服务信息" />
    <DesignerServiceWidget {...props} />
  </>
);

const DesignerPersonalWidget = ({ choosers }: Props) => (
  <>
    <DesignerInputWidget field="name" label="姓名" hint="请输入你的姓名" formatters={[limitLength(12)]} />
    <DesignerSingleChoiceWidget field="sex" label="性别" />
    <DesignerDropDownWidget
      label="所在地区"
      hint="请输入所在的地区"
      pick={it => it.cityName}
      onTap={() => choosers.chooseRegion()}
    />
    <PhoneRow />
    <DesignerInputWidget field="wx" label="微信号" hint="请输入微信号" formatters={[allowOnly(/[\w-]/)]} />
    <DesignerDropDownWidget
      label="出生日期"
      hint="请选择"
      pick={it => it.birthDate}
      onTap={() => choosers.chooseBirthDate()}
    />
  </>
);

const DesignerEducationWidget = ({ choosers }: Props) => (
  <>
    <DesignerDropDownWidget
      label="学历"
      hint="请选择学历"
      pick={it => it.labelOf('education')}
      onTap={() => choosers.chooseOne('education')}
    />
    <DesignerInputWidget
      field="graduateSchool"
      label="毕业院校"
      hint="请输入毕业院校"
      formatters={[limitLength(20), plainText]}
    />
    <DesignerInputWidget
      field="major"
      label="专业"
      hint="请输入专业"
      formatters={[limitLength(30), plainText]}
    />
    <DesignerSingleChoiceWidget field="overseas" label="是否有海外留学经验" />
  </>
);

const DesignerJobWidget = ({ choosers }: Props) => (
  <>
    <DesignerInputWidget
      field="designYear"
      label="从事设计行业年限"
      hint="请输入年限"
      keyboardType="number-pad"
      formatters={[limitLength(2), allowOnly(/\d/)]}
    />
    <DesignerDropDownWidget
      label="目前工作状况"
      hint="请选择目前工作状况"
      pick={it => it.labelOf('workStatus')}
      onTap={() => choosers.chooseOne('workStatus')}
    />
    <CompanyRow />
    <DesignerInputWidget
      field="position"
      label="目前职位"
      hint="请输入目前的职位"
      formatters={[plainText, limitLength(10)]}
    />
  </>
);

/** The field for the company. Each choice of a work status mounts it again, which clears it. */
function CompanyRow() {
  const workChoices = useFormValue(it => it.workChoices);
  const row = useForm().companyRow;
  return (
    row && (
      <DesignerInputWidget
        key={workChoices}
        field="company"
        label={row.label}
        hint={row.hint}
        formatters={[limitLength(row.limit), plainText]}
      />
    )
  );
}

const DesignerServiceWidget = ({ choosers }: Props) => (
  <>
    <DesignerDropDownWidget
      label="擅长设计方向"
      hint="请选择您擅长的设计方向"
      pick={it => it.designDirectionTitle}
      onTap={() => choosers.chooseDirections()}
    />
    <DesignerInputWidget
      field="recommender"
      label="推荐人"
      hint="请输入推荐人"
      isMust={false}
      readOnlyText={useForm().recommend}
      formatters={[limitLength(12), plainText]}
    />
  </>
);

const SectionTitle = ({ title, isCompact = false }: { title: string; isCompact?: boolean }) => (
  <View style={[styles.titleRow, isCompact && styles.compact]}>
    <View style={styles.accent} />
    <Text accessibilityRole="header" style={styles.title}>
      {title}
    </Text>
  </View>
);

const styles = scaledStyles(() => ({
  titleRow: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: w(8),
    height: w(56),
    paddingLeft: w(16),
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: SettleColors.band,
  },
  compact: { height: w(40), paddingBottom: w(17) },
  accent: { width: w(3), height: w(14), backgroundColor: AppColors.theme },
  title: { color: AppColors.black11, fontSize: sp(16), fontWeight: FontWeightExt.medium, lineHeight: sp(22) },
}));
