/*
 * Takes a designer's application from the first form through a refusal by the app, a rejection by
 * the reviewer and the stages up to acceptance. fillIn enters values that the form has to clean
 * up, and one that it has to refuse, so the first submission fails on purpose. The request that is
 * sent after the correction shows what became of the raw input. The sandbox then plays the
 * reviewer, and each answer is read on the same page.
 */
import assert from 'node:assert/strict';

import { button, gone } from './finders';
import { journey } from './harness';
import type { Phone } from './phone';

const APPLY = '/app/designerApply/apply';

const field = (phone: Phone, name: string) => phone.page.getByRole('textbox', { name, exact: true });

/**
 * Waits until the sheet's cancel button is gone, as the next tap could otherwise hit the closing
 * sheet.
 */
async function choose(phone: Phone, row: string, option: string) {
  await phone.tap(row);
  await phone.tap(option);
  await gone(phone, '取消');
}

async function fillIn(anna: Phone) {
  // Typed with a space at the end; the request is expected to hold "An Na" without it.
  await field(anna, '姓名').pressSequentially('An Na ');
  await anna.tap('女');
  await anna.tap('所在地区');
  for (const place of ['杭州市', '西湖区']) await anna.tap(place);
  await gone(anna, '请选择所在地区');
  // A space and a Chinese character make this name invalid, which causes the refusal of the first
  // submission.
  await field(anna, '微信号').fill('an 娜_a');
  await anna.tap('出生日期');
  await anna.tap('确认');
  await gone(anna, '确认');
  await choose(anna, '学历', '专科');
  await field(anna, '毕业院校').fill('江南美术学院😀');
  // Long enough to wrap if the clear button took up space only while the field has the focus.
  await field(anna, '专业').fill('环境设计'.repeat(7));
  await anna.tap('否');
  // Three digits go in, and the request is expected to hold "12".
  await field(anna, '从事设计行业年限').fill('123');
  await choose(anna, '目前工作状况', '其他');
  await field(anna, '其他').fill('自由职业');
  await choose(anna, '目前工作状况', '自己开公司');
  // The text typed for the previous choice must not move into the field that takes its place.
  assert.equal(await field(anna, '公司名称').inputValue(), '');
  await field(anna, '公司名称').fill('安娜设计');
  await field(anna, '目前职位').fill('主案');
  // insertText goes to whatever has the focus, so this also checks that clearing leaves the cursor
  // in the field.
  await button(anna, '清除').tap();
  await anna.page.keyboard.insertText('主案设计师');
  await anna.tap('擅长设计方向');
  // Ticked in the reverse of the order shown below: the summary and the sent list [5, 0] do not
  // follow the order of the taps.
  for (const name of ['其他', '民宿设计']) await anna.page.getByRole('checkbox', { name }).tap();
  await anna.tap('确定');
  await anna.see('民宿设计/其他');
  // Fills the optional field and empties it again; an empty value has to be accepted.
  for (const name of ['林屿', '']) await field(anna, '推荐人').fill(name);
}

async function submit(anna: Phone, answer: string) {
  await button(anna, '提交申请').tap();
  await anna.see(answer);
}

journey("a designer's application is refused, corrected and accepted", { user: 'anna' }, async anna => {
  await anna.open();
  await anna.page.getByRole('tab', { name: /我的/ }).tap();
  await button(anna, '成为设计师').tap();
  await anna.page.frameLocator('iframe').getByText('立即申请').tap();
  await fillIn(anna);
  await submit(anna, '请输入正确的微信号');
  await field(anna, '微信号').fill('anna_design');
  await anna.outlastTapGuard();
  await submit(anna, '提交成功');
  await anna.page.evaluate(() => history.back());
  await anna.tap('返回');

  const sent = (await anna.requests(APPLY)).map(it => it.body as Record<string, unknown>);
  // One request in all, so the refused submission was stopped in the app and did not reach the
  // server.
  assert.equal(sent.length, 1);
  const { name, phone, areaId, birthDate, graduateSchool, designYear, position, designDirectionList } =
    sent[0]!;
  // The birth date is midnight in China, which kept summer time in 1990 and was then at +09:00.
  // The emoji of the school's name is gone.
  assert.deepEqual(
    [name, phone, areaId, birthDate, graduateSchool, designYear, position, designDirectionList],
    [
      'An Na',
      '13800001001',
      '330106',
      Date.parse('1990-06-15T00:00+09:00'),
      '江南美术学院',
      '12',
      '主案设计师',
      [5, 0],
    ],
  );

  await anna.sandbox('review', { user: 'anna', reason: '请填写真实姓名' });
  await button(anna, '成为设计师，有新进展').tap();
  await anna.see('未通过原因：请填写真实姓名');
  assert.equal(await field(anna, '推荐人').inputValue(), '');
  await field(anna, '姓名').fill('安娜');
  // Leaving a changed form asks first. Cancelling the question keeps the form and the corrected
  // name, so it can be submitted at once.
  await button(anna, '返回').tap();
  await anna.see('是否确认取消入驻？');
  await anna.tap('取消');
  await submit(anna, '提交成功');
  await anna.tap('返回');
  await button(anna, '成为设计师').waitFor();

  // A review without a reason moves the application one stage on. No stage may offer a text box,
  // since there is nothing left to fill in.
  for (const text of ['初审通过', '云设计师闯关', '已成功入驻']) {
    await anna.sandbox('review', { user: 'anna' });
    await button(anna, '成为设计师，有新进展').tap();
    await anna.see(text);
    assert.equal(await anna.page.getByRole('textbox').count(), 0);
    await button(anna, '返回').tap();
    await button(anna, '成为设计师').waitFor();
  }
});
