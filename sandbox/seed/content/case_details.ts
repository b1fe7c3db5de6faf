import { readdirSync } from 'node:fs';
import { join } from 'node:path';

import { homeProducts } from '../shop/home_products';
import { type Case, partsOf, ROOMS, STYLES } from './home_cases';

const MOST_ROOMS = 5;

export const NOTES: Record<string, string> = {
  living_room: '沙发不靠窗，留出一条完整的过道；主灯换成了三组低位的光源。',
  tv_wall: '柜体离地二十公分，扫地机可以直接进去，线都藏在背板后面。',
  bedroom: '床头只做半墙，灯光压到三千色温以下，睡前不会刺眼。',
  dining_room: '吊灯下沿离桌面七十五公分，照亮饭菜，又不挡住对面的人。',
  kitchen: '按洗、切、炒的顺序排台面，水槽区比灶台高八公分，不用弯腰。',
  bathroom: '台盆悬空、龙头入墙，没有卫生死角，地面一拖就干。',
  study: '书桌侧对着窗，屏幕不反光；常用的书都在伸手够得到的三层。',
  childrens_room: '家具全部靠墙，中间留给孩子玩，长大后换一张床就够了。',
  dressing_room: '长衣区一米四、短衣区九十五公分，能挂的都不叠。',
};

/** The rooms that a case's own page shows: first the one on the cover, then others in the same style. */
export function roomsOf({ imageUrl }: Case) {
  const cover = /(\w+)\.webp$/.exec(imageUrl)![1]!;
  const others = readdirSync(join(__dirname, '../../media/cases'))
    .map(it => it.replace('.webp', ''))
    .filter(it => it !== cover && partsOf(it).style === partsOf(cover).style);
  return [cover, ...others.reverse()].slice(0, MOST_ROOMS).map(picture => {
    const { room, style } = partsOf(picture);
    const url = `{storage}cases/${picture}.webp`;
    return { title: ROOMS[room]!.name, style: STYLES[style]!, note: NOTES[room]!, url };
  });
}

/** The fields of a case that only its own page shows. */
export function detailsOf(it: Case) {
  const rooms = roomsOf(it);
  const sections = rooms
    .slice(0, 2)
    .map(({ title, note, url }) => `<h3>${title}</h3><p>${note}</p><img src="${url}" alt="${title}" />`);
  const opening = `<p>屋主想要一个<b>${rooms[0]!.style}</b>的家：好打理，东西有处放，住十年也不过时。</p>`;
  return {
    attachFiles: rooms.map(({ url }, index) => ({ id: it.id * 10 + index, fileUrl: url })),
    content: `${opening}<custom_tag>${sections.join('')}</custom_tag>`,
  };
}

/** The products that were used in a case; every fifth case names none. */
export const goodsOf = ({ id }: Case) =>
  Array.from({ length: id % 5 && 2 + (id % 3) }, (_, index) => {
    const product = homeProducts[(id + index * 3) % homeProducts.length]!;
    return {
      id: product.id,
      name: product.fullName,
      imageUrl: product.imageUrl,
      price: product.price,
      convertedPrice: (product.price! / 100).toFixed(2),
      unitName: product.unitName,
      sales: (product.id! * 37) % 400,
    };
  });
