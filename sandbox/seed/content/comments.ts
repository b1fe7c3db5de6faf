import type { Comment } from '../../books/case_book';
import { atDaytime, HOUR } from '../../china_time';
import { now } from '../../clock';
import { type Case, homeCaseSeed, partsOf } from './home_cases';

const FIRST_ID = 90_001;
/** The ids of the commenters: Ben, and designers. */
const WRITERS = [1002, 3004, 3008, 3010, 3003, 3012, 3009];
/** The numbers of comments on the first cases; all others have up to two. */
const THREADS = [13, 12, 4, 0, 3, 0, 0, 6];

/** Each comment with the reply of the case's author, and the rooms that the comment does not fit. */
const COMMENTS: [text: string, answer: string, ...unfit: string[]][] = [
  ['这个配色太舒服了，想照着装一套', '谢谢喜欢，色号可以私信我'],
  ['请问墙面用的是乳胶漆还是艺术漆？', '哑光乳胶漆，好擦洗，也好补', 'bathroom', 'kitchen'],
  ['全部装下来大概花了多少？', '硬装加软装，每平米两千出头'],
  ['收藏了，下个月开工正好用得上', '开工顺利，有问题随时来问'],
  ['灯光做得真好，晚上一定很有氛围', '都是三千色温，晚上很柔和'],
  ['层高两米七可以这样做吊顶吗？', '可以，只在四周做十公分的边吊'],
  ['家里有小孩，这种地面好打理吗？', '好打理，平时扫地机加湿拖就够了'],
  ['柜子是定制的还是木工现场打的？', '工厂定制的，现场只装了两天'],
  ['同户型，终于知道这面墙该怎么用了', '记得先量好开关的位置'],
  ['窗帘是什么面料的，遮光怎么样？', '棉麻外帘加遮光里布，遮光九成', 'bathroom', 'kitchen', 'dressing_room'],
  ['动线很顺，看得出是认真生活的人家', '屋主自己就提了很多好想法'],
  ['工期用了多久？想赶在年前入住', '从开工到入住，四个月'],
  ['落地效果和效果图几乎一样，佩服', '谢谢，现场盯得比较紧'],
];

/** More replies to a comment, after the reply of the case's author. */
const REPLIES = [
  '原来如此，正想问这个',
  '我家就是这样做的，住了一年很满意',
  '主要看预算，材料差别挺大的',
  '建议先量好尺寸再定',
  '学到了，谢谢',
  '实物比照片还好看',
];

/** Picks a comment that fits the room of the case. */
function commentOn({ imageUrl }: Case, index: number) {
  const { room } = partsOf(/(\w+)\.webp$/.exec(imageUrl)![1]!);
  const all = COMMENTS.filter(([, , ...unfit]) => !unfit.includes(room));
  return all[index % all.length]!;
}

/** Anna's question on a case of her designer, with its replies. */
const TALK_CASE = 7013;
const TALK: [userId: number, hoursAgo: number, content: string][] = [
  [1001, 30, '吊灯离餐桌多高比较合适？'],
  [3001, 26, '灯的下沿离桌面 75 公分左右，坐下来不刺眼，也不挡视线。'],
  [1002, 7, '我家装的是 70 公分，记得选能调吊线长度的。'],
];

/** Comments of a worker and of the official account on the fifth case. */
const GUESTS = [
  [4001, '这家的砖是我贴的，墙地通缝，有问题可以问我'],
  [0, '恭喜入选本周精选案例！'],
] as const;

/** On the first two cases, the newest comment has many replies and the one before it has a single one. */
export function commentSeed(): Comment[] {
  const all: Comment[] = [];
  homeCaseSeed().forEach((it, index) => {
    const { id: caseId, braskId } = it;
    const add = (it: Omit<Comment, 'id' | 'caseId'>) => {
      const id = FIRST_ID + all.length;
      all.push({ id, caseId, ...it });
      return id;
    };
    const count = THREADS[index] ?? index % 3;
    for (let age = count - 1; age >= 0; age--) {
      const time = now() - (age * 11 + 5) * HOUR;
      const [content, answer] = commentOn(it, index * 3 + age);
      const parentId = add({
        parentId: null,
        answerTo: null,
        userId: WRITERS[(index + age) % WRITERS.length]!,
        content,
        createTime: atDaytime(time),
      });
      const replies = (index < 2 ? [1 + REPLIES.length, 1] : [index % 2])[age] ?? 0;
      for (let at = 0; at < replies; at++) {
        add({
          parentId,
          // Every second reply answers the previous reply, the others answer the comment.
          answerTo: parentId + (at % 2) * at,
          userId: at === 0 ? braskId : WRITERS[(index + at) % WRITERS.length]!,
          content: at === 0 ? answer : REPLIES[at - 1]!,
          createTime: atDaytime(time + ((at + 1) * HOUR) / 2),
        });
      }
    }
  });
  const question = FIRST_ID + all.length;
  TALK.forEach(([userId, hoursAgo, content], index) => {
    const answerTo = index ? question : null;
    const createTime = atDaytime(now() - hoursAgo * HOUR);
    all.push({
      id: question + index,
      caseId: TALK_CASE,
      parentId: answerTo,
      answerTo,
      userId,
      content,
      createTime,
    });
  });
  for (const [userId, content] of GUESTS) {
    const place = { id: FIRST_ID + all.length, caseId: 7005, parentId: null, answerTo: null };
    all.push({ ...place, userId, content, createTime: atDaytime(now() - HOUR) });
  }
  return all;
}
