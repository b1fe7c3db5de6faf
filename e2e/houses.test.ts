import assert from 'node:assert/strict';
import { join } from 'node:path';

import { root } from '../scripts/setup.mjs';
import { button, countOf, field, gone, pickFiles } from './finders';
import { journey } from './harness';
import type { Phone } from './phone';

const DASHBOARD = '/digitalHomeDetailPage';
const ANNA = { user: 'anna' };
const PICTURES = ['cream', 'french', 'japandi', 'nordic', 'sweet'].map(style =>
  join(root, `sandbox/media/cases/kitchen_${style}.webp`),
);

const refuseOnce = (phone: Phone, path: string) =>
  phone.spoil({ path, status: 200, body: JSON.stringify({ code: 9, message: '暂时无法保存' }), times: 1 });

/** Holds requests back until the returned function is called. */
async function hold(phone: Phone, path: string) {
  let release!: () => void;
  const released = new Promise<void>(resolve => (release = resolve));
  await phone.page.route(`**/app/${path}`, async route => {
    await released;
    await route.continue();
  });
  return release;
}

async function stepBackOverOverlay(phone: Phone) {
  await phone.see('加载中...');
  await phone.page.goBack();
  await gone(phone, '加载中...');
}

async function fillInHouse(phone: Phone) {
  await phone.tap('请选择城市');
  await phone.tap('杭州市');
  await phone.tap('全部');
  await gone(phone, '请选择所在地区');
  await field(phone, '小区名称').fill('桂花城');
  await field(phone, '房屋面积').pressSequentially('88.567');
  await phone.tap('完成');
}

journey('repeated taps on a slow network create one house and close both form pages', ANNA, async phone => {
  await phone.open('/addEditHouseInfoPage');
  await fillInHouse(phone);
  const release = await hold(phone, 'estate/addEstate');
  await phone.page.getByRole('button', { name: /下一步/ }).evaluate((it: HTMLElement) => {
    it.click();
    it.click();
  });
  await stepBackOverOverlay(phone);
  await phone.tap('下一步');
  release();
  await phone.see('创建成功');
  await phone.tap('二人世界');
  await phone.tap('完成');
  await phone.see('保存成功');
  await gone(phone, '创建房屋');
  const [created, ...more] = await phone.requests('addEstate');
  assert.deepEqual(more, []);
  assert.equal((created!.body as { insideArea: string }).insideArea, '88.56');
  assert.equal(await countOf(phone, 'updateHomeInfo'), 1);
});

journey('going back from the second step and on again corrects the new house', ANNA, async phone => {
  await phone.open('/addEditHouseInfoPage');
  await fillInHouse(phone);
  await phone.tap('下一步');
  await phone.see('二人世界');
  await phone.page.goBack();
  await field(phone, '小区名称').fill('桂雨城');
  await phone.tap('完成');
  await phone.tap('下一步');
  await phone.see('二人世界');
  assert.deepEqual([await countOf(phone, 'addEstate'), await countOf(phone, 'updateEstate')], [1, 1]);
});

journey('the dashboard of a house shows the changes that its three editors make', ANNA, async phone => {
  await phone.open(DASHBOARD);
  await phone.tap('3幢2单元1801室');
  await phone.tap('别墅');
  await button(phone, '返回').tap();
  await phone.see('确认放弃编辑？');
  await phone.tap('取消');
  await gone(phone, '确认放弃编辑？');
  await phone.tap('确定');
  await phone.see('浙江省 杭州市 西湖区 | 别墅 | 89.0m² | 3室2厅1厨2卫');

  await phone.tap('长期自住');
  await phone.tap('婚房');
  await phone.tap('完成');
  await phone.see('长期自住 | 婚房');

  await phone.tap('改造计划');
  await phone.tap('有计划');
  await phone.tap('请选择改造时间');
  await phone.tap('确认');
  await phone.tap('确定');
  await gone(phone, '编辑改造计划');
  await phone.see(/^\d{4}-\d\d-\d\d$/);
});

journey('a late reply does not close the page that the user has opened meanwhile', ANNA, async phone => {
  await phone.open(DASHBOARD);
  await phone.tap('长期自住');
  await phone.tap('养老');
  const release = await hold(phone, 'estate/updateHomeInfo');
  await phone.tap('完成');
  await stepBackOverOverlay(phone);
  await button(phone, '返回').tap();
  await gone(phone, '编辑家庭结构');
  await phone.tap('+ 添加房间');
  release();
  await phone.page.getByText('长期自住 | 养老').waitFor({ state: 'attached' });
  await phone.tap('+ 自定义');
  await phone.see('自定义房间');
});

journey('the user adds and edits a house in the page that chooses one', ANNA, async phone => {
  await phone.open('/selectHousePage');
  await phone.see('已锁定');
  await phone.tap('新增');
  await fillInHouse(phone);
  await refuseOnce(phone, '/app/estate/addEstate');
  await phone.tap('确定');
  await phone.see('暂时无法保存');
  assert.equal(await field(phone, '小区名称').inputValue(), '桂花城');
  await gone(phone, '暂时无法保存');
  await phone.tap('确定');
  await phone.tap('浙江省 杭州市 平层 /88.56 ㎡');

  await button(phone, '编辑桂花城').tap();
  await phone.tap('复式');
  await phone.tap('确定');
  await phone.page.getByRole('radio', { name: /桂花城.*复式/, checked: true }).waitFor();
  await phone.tap('确认');
  await gone(phone, '房屋信息');
});

journey('a room is added, renamed and deleted', ANNA, async phone => {
  await phone.open(DASHBOARD);
  await phone.tap('+ 添加房间');
  await phone.tap('+ 自定义');
  await field(phone, '房间名称').fill('一二三四五六七八');
  assert.equal(await phone.compose('jiushiduo', '九十多'), '一二三四五六七八jiushiduo');
  await phone.tap('确定');
  await gone(phone, '自定义房间');
  await phone.tap('确定');

  await button(phone, '编辑一二三四五六七八九十').tap();
  await phone.tap('重命名房间');
  await field(phone, '房间名称').fill(' 茶室 ');
  await phone.tap('确定');
  await button(phone, '编辑茶室').tap();
  await phone.tap('删除房间');
  await phone.see('确定删除房间吗？');
  await phone.tap('确定');
  await gone(phone, '茶室');
  assert.deepEqual((await phone.requests('updateRoom'))[0]!.body, { id: '86', name: '茶室' });
});

journey('a new room shows although the reply got lost, even after the user has left', ANNA, async phone => {
  phone.expectError(/ERR_FAILED/);
  let release = () => {};
  let released = Promise.resolve();
  await phone.page.route('**/estate/batchInsertRooms', async route => {
    await released;
    await route.fetch();
    await route.abort();
  });
  const add = async (name: string) => {
    await phone.tap('+ 添加房间');
    await phone.tap(name);
    await phone.tap('确定');
  };
  const leave = async () => {
    await button(phone, '返回').tap();
    await gone(phone, '+ 自定义');
  };
  await phone.open(DASHBOARD);
  await add('书房');
  await gone(phone, '加载中...');
  await leave();
  await button(phone, '编辑书房').waitFor();

  released = new Promise(resolve => (release = resolve));
  await add('玄关');
  await stepBackOverOverlay(phone);
  await leave();
  release();
  await button(phone, '编辑玄关').waitFor();
});

journey('two rooms of the same name can be added before the list has reloaded', ANNA, async phone => {
  await phone.open(DASHBOARD);
  const rooms = phone.page.getByRole('button', { name: '编辑卫生间' });
  await button(phone, '编辑客厅').waitFor();
  const before = await rooms.count();
  await phone.spoil({ path: '/app/estate/queryRoomInfoByEstateId/*', delay: 1500 });
  for (let count = 1; count <= 2; count++) {
    await phone.tap('+ 添加房间');
    await phone.tap('卫生间');
    await phone.tap('确定');
    await gone(phone, '+ 自定义');
  }
  await phone.until(async () => (await rooms.count()) === before + 2);
});

journey('adds photos from album and camera, retries a failed upload, and deletes all', ANNA, async phone => {
  const { page } = phone;
  const photos = page.getByRole('button', { name: /^阳台照片/ });
  const add = async (source: string, files: string[]) => {
    await button(phone, '编辑阳台').tap();
    await phone.tap('添加照片');
    await pickFiles(phone, () => phone.tap(source), files);
  };
  let uploads = 0;
  phone.expectError(/ERR_FAILED/);
  await page.route('**/storage/', route => (++uploads === 2 ? route.abort() : route.continue()));
  await page.context().grantPermissions(['camera']);
  await phone.open(DASHBOARD);
  await add('相册', PICTURES);
  await phone.see('1张照片上传失败');
  const [added] = await phone.requests('addRoomInfo');
  assert.deepEqual([uploads, (added!.body as { attachFiles: unknown[] }).attachFiles.length], [5, 4]);
  await phone.tap('重试');
  await photos.nth(4).waitFor();
  await add('相机', PICTURES.slice(0, 1));
  await photos.nth(5).waitFor();

  await button(phone, '编辑阳台').tap();
  await phone.tap('删除照片');
  await phone.tap('完成');
  await phone.see('至少选择一张照片');
  await phone.tap('全选');
  await phone.tap('完成');
  await refuseOnce(phone, '/app/estate/batchDeleteRoomInfos');
  await phone.tap('确定');
  await phone.see('暂时无法保存');
  await phone.tap('确定');
  await gone(phone, '全选');
  await phone.see('请为您的房间添加完工照片吧～');
});

journey('a guest can only view and leave a house, and can be added again', ANNA, async (anna, turnOn) => {
  const ben = await turnOn({ user: 'ben' });
  await ben.open(DASHBOARD);
  await ben.tap('+ 添加房间');
  await ben.see('仅有业主能操作');
  assert.equal(await ben.page.getByRole('button', { name: /^移除/ }).count(), 0);
  await ben.tap('退出亲友团');
  await ben.tap('确定');
  await gone(ben, '完工信息');

  await anna.open(DASHBOARD);
  await anna.tap('+ 添加亲友');
  await field(anna, '亲友手机号').fill('+86 138 0000 1002');
  await anna.tap('请选择亲友关系');
  await anna.tap('朋友');
  await anna.tap('确认添加');
  await gone(anna, '添加亲友团');
  await button(anna, '移除本杰明').waitFor();

  await ben.open(DASHBOARD);
  await ben.see('3幢2单元1801室');
  await ben.see(/^朋友$/);
});

journey('shows a house although parts of it fail to load, and one retry loads them', ANNA, async phone => {
  await refuseOnce(phone, '/app/estate/queryEstateDetail/*');
  await refuseOnce(phone, '/app/estate/queryRoomInfoByEstateId/*');
  await phone.open(DASHBOARD);
  await button(phone, '移除本杰明').waitFor();
  await phone.page.getByText('加载失败，点击重试').first().tap();
  await phone.see('三口之家 | 养宠家庭');
  await button(phone, '编辑阳台').waitFor();
});
