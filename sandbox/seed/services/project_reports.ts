import type { Items, MediaList } from '@/vesk/entity/progress/ol_watcher_progress_detail_entity';
import type { Types } from '@/vesk/entity/progress/online_watcher_progress_entity';
import type { Json } from '@/vesk_base/entity/record';

import { DAY } from '../../china_time';
import { now } from '../../clock';

interface Stage extends Omit<Json<Types>, 'items'> {
  items: Json<Items>[];
}

interface ProjectReport {
  /** The id of the service that the report is about. */
  recordId: number;
  /** The ids of the users who may read the report. Reports on public building sites are open to all users. */
  readers: number[];
  stages: Stage[];
}

/** Milliseconds from midnight UTC to 9:07 in China. */
const MORNING = 4_020_000;
/** The pictures of stages that have a video too. */
const FILMED = ['sites/walls', 'sites/pipes', 'sites/tiles'];

/** The name, planned days, picture and check items of each stage. */
const PLAN: [name: string, days: number, picture: string, ...items: string[]][] = [
  ['开工交底', 2, 'sites/bare', '现场核对图纸与尺寸', '弹水平线与垂直线', '门窗及公共区域成品保护'],
  ['拆改工程', 6, 'sites/walls', '非承重墙体拆除', '新建墙体植筋挂网', '建筑垃圾装袋清运'],
  [
    '水电改造',
    10,
    'sites/pipes',
    '开关插座点位确认',
    '墙面开槽',
    '强弱电分管布线',
    '给水管打压试验',
    '管线走向拍照存档',
  ],
  ['防水工程', 4, 'sites/sealing', '基层清理与管根加固', '防水涂料涂刷两遍', '48小时闭水试验'],
  ['泥瓦工程', 14, 'sites/tiles', '地面找平', '厨卫墙砖铺贴', '客餐厅地砖铺贴', '空鼓与坡度检查'],
  ['养护期', 3, 'sites/tiles', '地面洒水养护', '新铺地砖覆盖保护'],
  ['木作工程', 9, 'sites/wood', '吊顶龙骨安装', '石膏板封板', '现场柜体制作'],
  ['油漆工程', 12, 'sites/paint', '腻子批刮与打磨', '底漆一遍', '面漆两遍'],
  ['橱柜安装', 3, 'cases/kitchen_modern_wide', '柜体与台面安装', '烟机灶具调试'],
  ['洁具灯具', 3, 'cases/bathroom_modern_wide', '卫浴洁具安装', '灯具与面板安装'],
  ['开荒保洁', 2, 'cases/tv_wall_nordic_wide', '全屋除尘除胶'],
  ['竣工验收', 1, 'cases/living_room_japandi_wide', '业主逐项验收', '交付钥匙与保修卡'],
];

const DESCRIPTIONS = [
  '工长与管家到场，按图纸逐项核对，尺寸误差均在三毫米以内。材料的品牌、型号与合同一致，已拍照留存。收工前清扫了现场，关闭水电总阀，下一道工序可以按计划进场。',
  '已按工艺标准完成，管家现场复核合格。',
  '当天两人施工，完成后用靠尺和水平仪复测，结果符合验收标准。',
];

const VIOLATIONS: Record<string, string | undefined> = {
  墙面开槽: '次卧横向开槽超过50厘米，不符合工艺标准。\n已要求工长当天整改并复检。',
  建筑垃圾装袋清运: '垃圾未在当天清运',
};

export const photoOf = (picture: string) => `{storage}${picture}.webp`;
export const videoOf = (picture: string) => ({
  fileUrl: `{storage}${picture}.mp4`,
  thumbnailUrl: photoOf(picture),
});

/** The photos of a check item. If its stage has a video, the video comes first for an even `place`, else second. */
function mediaOf(picture: string, place: number, time: number): Json<MediaList>[] {
  const photos = [picture, 'sites/bare', picture].slice(0, 3 - (place % 3));
  const media: Json<MediaList>[] = photos.map(it => ({ fileType: 1, fileUrl: photoOf(it) }));
  if (FILMED.includes(picture)) media.splice(place % 2, 0, { fileType: 2, ...videoOf(picture) });
  return media.map((it, index) => ({ ...it, fid: `${time}-${index}`, uploadTime: time + index * 1_620_000 }));
}

/** A report whose first `done` stages are finished. The next one started yesterday. */
function report(recordId: number, done: number, readers: number[] = []): ProjectReport {
  const startOf = (stage: number) => PLAN.slice(0, stage).reduce((sum, [, days]) => sum + days, 0) * DAY;
  const begin = Math.floor(now() / DAY) * DAY + MORNING - DAY - startOf(done);
  const stages = PLAN.map(([name, workTime, picture, ...contents], index): Stage => {
    const id = recordId * 100 + index + 1;
    const startDate = begin + startOf(index);
    const items = contents.map((content, place): Json<Items> => {
      const finish = index < done || (index === done && place === 0);
      const item = { id: id * 10 + place, reportId: recordId, content, finish, show: true };
      if (!finish) return item;
      return {
        ...item,
        description: DESCRIPTIONS[place % DESCRIPTIONS.length],
        peopleNumber: 2 + (place % 2),
        violation: content in VIOLATIONS,
        violationDescription: VIOLATIONS[content],
        mediaList: mediaOf(picture, place, startDate + (place * DAY) / 16),
      };
    });
    const stage = { id, name, workTime, items, finish: index < done, startDate: 0, finishDate: 0 };
    if (index > done) return stage;
    return {
      ...stage,
      startDate,
      finishDate: index < done ? begin + startOf(index + 1) - DAY : 0,
      pictureUrl: photoOf(picture),
      video: FILMED.includes(picture) ? videoOf(picture) : null,
    };
  });
  return { recordId, readers, stages };
}

/** The reports on Anna's flat, which Ben may read too, and on the public building sites. */
export const projectReportSeed = (): ProjectReport[] => [
  report(5001, 9, [1001, 1002]),
  ...[4, 7, 1, 2, 12, 6, 3, 1].map((done, index) => report(5101 + index, done)),
];

/** A report without the details of its items. */
export function summaryOf({ recordId, stages }: ProjectReport) {
  return {
    id: recordId,
    name: '全屋施工',
    workTime: stages.reduce((sum, it) => sum + (it.workTime ?? 0), 0),
    progressRate: Math.round((stages.filter(it => it.finish).length / stages.length) * 100),
    types: stages.map(stage => ({
      ...stage,
      items: stage.items.map(({ id, content, finish, violation = false, mediaList }) => ({
        id,
        content,
        finish,
        violation,
        pictureNumber: mediaList?.length ?? 0,
      })),
    })),
  };
}
