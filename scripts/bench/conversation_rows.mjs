/*
 * Bundles the join of groups and conversations for the browser, loads it into a blank page and
 * times it there on made-up data. One page serves all the rounds, and the figures are medians over
 * pairs of runs, the second with twice as many groups. Dividing the join's time by that of parsing
 * the same groups makes the result depend less on the speed of the machine.
 */
import { join } from 'node:path';

import { build } from 'esbuild';

import { root } from '../setup.mjs';

const GROUPS = 5000;
const PAIRS = 5;
const MOST_COST = 5;
/**
 * When the input doubles, a linear join takes about 2 times as long and a quadratic one about 4
 * times, so 3 tells them apart.
 */
const MOST_GROWTH = 3;

/** Measures the time to match a user's groups with their conversations, compared to parsing the groups. */
export async function benchConversationRows(page) {
  await page.goto('about:blank');
  await page.addScriptTag({ content: await bundle() });
  await page.evaluate(measure, GROUPS); // warms up
  const pairs = [];
  for (let round = 0; round < PAIRS; round++)
    pairs.push({ one: await page.evaluate(measure, GROUPS), two: await page.evaluate(measure, GROUPS * 2) });
  const median = pick => pairs.map(pick).sort((a, b) => a - b)[PAIRS >> 1];
  return {
    'joining 5,000 groups, ms': median(({ one }) => one.join),
    'times the parsing of the groups': [median(({ one }) => one.join / one.read), MOST_COST],
    '10,000 groups, times the 5,000': [median(({ one, two }) => two.join / one.join), MOST_GROWTH],
  };
}

/** Bundles only the measured code and its entities, not the whole message module. */
async function bundle() {
  // The script tag runs this bundle as a classic script, so globalName makes its exports available
  // as window.im, where measure looks for them.
  const { outputFiles } = await build({
    stdin: {
      contents: `export * from './conversation_rows'; export * from './entity/chat/chat_group_entities';
        export * from '@/easy_im/entity/conversation_entity'; export * from '@/easy_im/entity/group_entity';`,
      resolveDir: join(root, 'src/vesk_im'),
    },
    bundle: true,
    write: false,
    globalName: 'im',
    plugins: [
      {
        name: 'only the join',
        setup(builder) {
          // Imports ending in /vesk_im resolve to an empty VeskIM object, so esbuild does not
          // follow them any further.
          builder.onResolve({ filter: /\/vesk_im$/ }, () => ({ path: 'vesk_im', namespace: 'stub' }));
          builder.onLoad({ filter: /./, namespace: 'stub' }, () => ({
            contents: 'export const VeskIM = {};',
          }));
        },
      },
    ],
  });
  return outputFiles[0].text;
}

/** Runs in the page. Returns milliseconds of one of the fastest rounds, which no garbage collection has interrupted. */
function measure(count) {
  // Playwright passes this function to the page as source text, so it can use its argument and the
  // page's globals, but no constant or import from here.
  const { im } = window;
  const ids = Array.from({ length: count }, (_, i) => `trv_${i}_1_6`);
  const people = Array.from({ length: count / 10 }, (_, i) => `brask_${i}`);
  const reply = JSON.stringify({
    chatGroupBusinessDTOList: ids.map((imGroupId, id) => ({
      id,
      imGroupId,
      name: `House ${id}`,
      introduction: 'Anna',
      notification: 'From eight to six',
      businessType: 1,
      businessId: id,
      status: 1,
      serveStatus: 1,
      unWorked: false,
      currentTime: 1_700_000_000_000,
      faceUrl: 'http://127.0.0.1/face.webp',
      userId: 1001,
    })),
  });
  const chats = [
    ...ids.map(groupID => ({ conversationID: `group_${groupID}`, type: 2, groupID, unreadCount: 1 })),
    ...people.map(userID => ({ conversationID: `c2c_${userID}`, type: 1, userID, unreadCount: 1 })),
  ];
  const sdk = {
    conversations: im.ConversationEntity.listFrom(chats.reverse()),
    joinedGroups: im.GroupInfoEntity.listFrom(ids.map(groupID => ({ groupID }))),
  };
  const times = { read: [], join: [] };
  for (let round = 0; round < 20; round++) {
    const start = performance.now();
    const groups = im.ConversationResEntity.fromJson(JSON.parse(reply));
    const read = performance.now();
    const rows = im.customerRows(groups, sdk);
    const joined = performance.now();
    // Each chat has one unread message, so 5,000 groups and 500 people must add up to 5,500. A
    // join that loses chats fails here instead of looking fast.
    if (im.countUnread(rows) !== chats.length) throw new Error('Not all chats have found their rows');
    times.read.push(read - start);
    times.join.push(joined - read);
  }
  for (const rounds of Object.values(times)) rounds.sort((a, b) => a - b);
  // The fourth fastest of 20 rounds. Both lists are sorted on their own, so the two times may come
  // from different rounds.
  return { read: times.read[3], join: times.join[3] };
}
