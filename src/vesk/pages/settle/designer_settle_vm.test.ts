import { SpUtil } from '@/vesk_base/utils/sp_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { VeskBase } from '@/vesk_base/vesk_base';

import { withSandbox } from '../../../../sandbox/testing';
import { Global } from '../../config/global';
import { Result } from '../../entity/houses/region';
import { DesignerApplyEntity, NEW_APPLICATION } from '../../entity/settle/designer_apply_entities';
import { DesignerCategoryEntity } from './designer_category_entity';
import { DesignerSettleVM } from './designer_settle_vm';

const COMPLETE = {
  name: '安小娜',
  sex: 2,
  provinceId: '330000',
  cityId: '330100',
  areaId: '330106',
  province: '浙江省',
  city: '杭州市',
  area: '西湖区',
  wx: 'anna_design',
  birthDate: 645379200000,
  education: 0,
  graduateSchool: '江南美术学院',
  major: '环境设计',
  overseas: 0,
  designYear: '5',
  workStatus: 0,
  company: '自由职业',
  position: '主案',
  designDirectionList: [5, 0],
  recommender: '',
};

const formOf = (json: object) => new DesignerCategoryEntity(DesignerApplyEntity.fromJson(json), () => {});

describe('the form', () => {
  test('can be sent only if all required fields are filled', () => {
    const needed = Object.keys(COMPLETE).filter(
      it => !formOf({ ...COMPLETE, [it]: null }).submitButtonEnable,
    );
    const optional = ['provinceId', 'cityId', 'areaId', 'province', 'area', 'recommender'];
    expect(needed).toEqual(Object.keys(COMPLETE).filter(it => !optional.includes(it)));
    expect(formOf({ ...COMPLETE, workStatus: 1, company: '' }).submitButtonEnable).toBe(true);
  });

  test.each([
    [null, true, true],
    [-1, false, true],
    [0, true, false],
    [1, true, true],
    [2, true, false],
    [3, false, false],
    [5, false, false],
  ])('with the status %s, the form is visible: %s, and can be sent: %s', (status, shows, canBeSent) => {
    const form = formOf({ ...COMPLETE, status });
    expect([form.isShowForm, form.submitButtonEnable]).toEqual([shows, canBeSent]);
  });

  const refused = { ...COMPLETE, status: 1 };
  test.each<[string, object, (form: DesignerCategoryEntity) => unknown, boolean]>([
    ['typing spaces', {}, it => it.updateText('name', '  '), false],
    ['typing a name', {}, it => it.updateText('name', '安'), true],
    ['erasing the recommender', {}, it => it.updateText('recommender', ''), false],
    ['choosing a work status without a company', {}, it => it.updateChoice('workStatus', '其他'), false],
    [
      'choosing the same directions',
      refused,
      it => it.updateEntityDesignDirection(['其他', '民宿设计']),
      false,
    ],
    ['choosing fewer directions', refused, it => it.updateEntityDesignDirection(['其他']), true],
    [
      'choosing the same work status, which clears the company',
      refused,
      it => it.updateChoice('workStatus', '其他'),
      true,
    ],
    ['no change during the review', { ...COMPLETE, status: 0 }, () => {}, false],
  ])('asks before leaving the form only if input would be lost; tried after %s', (_, json, edit, asks) => {
    const form = formOf(json);
    edit(form);
    expect(form.isShowBackDialog).toBe(asks);
  });

  test('stores the choice of a whole city without a district', () => {
    const form = formOf(COMPLETE);
    const region = { provinceName: '江苏省', cityName: '南京市', areaName: '全部', areaId: '-2' };
    form.updateEntityCity(Object.assign(new Result(), region));
    expect([form.cityName, form.applyEntity.areaId]).toEqual(['江苏省南京市', '0']);
  });

  test('shows nothing for unknown codes', () => {
    const form = formOf({ sex: 0, workStatus: 9, designDirectionList: [7, 5], birthDate: 0 });
    const shown = [form.labelOf('sex'), form.companyRow, form.designDirectionTitle, form.birthDate];
    expect(shown).toEqual(['', null, '民宿设计', '']);
  });
});

describe('sending', () => {
  const sandbox = withSandbox();
  const refusal = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
  const APPLY = '/app/designerApply/apply';

  async function open(id = NEW_APPLICATION, answers: object = COMPLETE) {
    const model = new DesignerSettleVM(id);
    await model.initData();
    if (model.idle) Object.assign(model.categoryEntity.applyEntity, answers);
    return model;
  }

  beforeAll(() => SpUtil.getInstance());
  beforeEach(async () => {
    refusal.mockClear();
    await Global.saveUserAccount(await sandbox.signIn('anna'));
  });

  test.each([
    [{ name: '安' }, '请输入正确的姓名'],
    [{ name: '安·娜', wx: 'a' }, '请输入正确的姓名'],
    [{ wx: 'anna5' }, '请输入正确的微信号'],
  ])('the input %j leads to the error "%s"', async (answers, complaint) => {
    const model = await open(NEW_APPLICATION, { ...COMPLETE, ...answers });
    expect([model.validateInput(), refusal.mock.calls]).toEqual([false, [[complaint]]]);
  });

  test('two taps send one application, and other users cannot open it', async () => {
    const model = await open();
    expect(await Promise.all([model.designerApply(), model.designerApply()])).toEqual([true, false]);
    await model.designerApply();
    expect(await sandbox.requests(APPLY)).toHaveLength(1);

    const { applyEntity } = (await open(1, {})).categoryEntity;
    expect(applyEntity).toMatchObject({ ...COMPLETE, phone: '13800001001', braskId: null, status: 0 });
    await sandbox.signIn('ben');
    expect((await open(1)).error).toBe(true);
  });

  test('the error report about a failure has no personal data, and the form can be sent again', async () => {
    VeskBase.dingTalkAccessToken = 'robot';
    const model = await open();
    await sandbox.spoil({ path: APPLY, status: 503, times: 1 });
    expect([await model.designerApply(), await model.designerApply()]).toEqual([false, true]);

    let reports = await sandbox.requests('/robot/send');
    while (!reports.length) reports = await sandbox.requests('/robot/send');
    const report = JSON.stringify(reports[0]!.body);
    expect(report).toContain('designerApply/apply');
    expect(report).not.toMatch(/安小娜|13800001001|anna_design|645379200000|西湖区|330106/);
  });
});
