import { MessageEntity } from '@/easy_im/entity/message_entity';
import { TextUtils } from '@/vesk_base/utils/text_utils';
import { ToastUtil } from '@/vesk_base/utils/toast_util';

import { UuidUtil } from '@/vesk_base/utils/uuid_util';
import { ChatQuotationUrlType } from '../config/vesk_im_config';
import { imContext } from '../im_context';
import { DateUtils } from './date_utils';
import { ImFilePathUtil } from './files/im_file_path_util';
import { ImImagePathUtil, ThumbnailType } from './files/im_image_path_util';
import { ImDateUtil } from './im_date_util';
import { UrlUtil } from './url_util';

const NOW = new Date(2024, 5, 15, 12, 0, 0);
const at = (...date: [number, number, number, number, number]) => new Date(...date).getTime();
beforeEach(() => jest.useFakeTimers({ now: NOW }));

test.each([
  [at(2024, 5, 15, 9, 5), '09:05'],
  [at(2024, 5, 14, 9, 5), '昨天 09:05'],
  [at(2024, 0, 2, 9, 5), '01-02 09:05'],
  [at(2020, 2, 7, 9, 5), '2020-03-07 09:05'],
])(
  'labels a message from %i with "%s", unless the previous one is less than 5 minutes older',
  (time, label) => {
    expect(ImDateUtil.getImShowDateTime(time / 1000)).toBe(label);
    expect(ImDateUtil.getImShowDateTime(time / 1000, time / 1000 - 299)).toBeNull();
    expect(ImDateUtil.getImShowDateTime(time / 1000, time / 1000 - 300)).toBe(label);
  },
);

test.each([
  [59_000, '刚刚'],
  [-5000, '刚刚'],
  [5 * 60_000, '5分钟前'],
  [3 * 3_600_000, '3小时前'],
  [29 * 86_400_000, '29天前'],
  [40 * 86_400_000, '5月6日'],
  [366 * 86_400_000, '2023年6月15日'],
])('dates a comment from %i ms ago as "%s"', (age, label) =>
  expect(ImDateUtil.getCommentShowDateTime(NOW.getTime() - age)).toBe(label),
);

test('formats prices and durations, parses integers, and makes unique ids', () => {
  expect([12, 12.5, 12.345, 0.1, 4.35 * 100].map(TextUtils.formatNum)).toEqual([
    '12.00',
    '12.50',
    '12.34',
    '0.10',
    '435.00',
  ]);
  expect(['12', '-3', '12abc', '1.5', 'null', '', null].map(TextUtils.getIntByStr)).toEqual([
    ...[12, -3],
    ...Array(5).fill(null),
  ]);
  expect(TextUtils.breakWord('a😀')).toBe('a\u200B😀\u200B');
  expect([75, 3661, 0].map(DateUtils.seconds2HMS)).toEqual(['01:15', '01:01:01', '00:00']);
  expect([DateUtils.compareDate(0, 120_000, 120), DateUtils.compareDate(0, 120_001, 120)]).toEqual([
    false,
    true,
  ]);
  expect(UuidUtil.getUUid()).toMatch(/^[\da-f]{8}-[\da-f]{4}-1[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/);
  expect(UuidUtil.getUUid()).not.toBe(UuidUtil.getUUid());
});

const sent = (fileName: string | null) => {
  const data = JSON.stringify({ type: 'file_message', fileName });
  return MessageEntity.fromJson({ userID: 'brask_1', seq: 7, elemType: 2, node: { nodeType: 2, data } });
};

test.each([
  ['Offer.v2.pdf', 'x.PDF', 'Offer.v2_7.pdf'],
  ['../../a/b.pdf', 'x.pdf', 'b_7.pdf'],
  ['a\\..\\b.pdf', 'x/../../evil', 'b_7.evil'],
  ['...', 'a./..', 'c2c_brask_1_7.'],
  ['a\u0000\n.pdf', '.', 'a_7.'],
  ['合同\u202Efdp.apk', 'x.\u2066apk', '合同fdp_7.apk'],
  [null, 'voice.WAV', 'c2c_brask_1_7.wav'],
])(
  'the received file %j with the extension of %j is saved as %j, and never in another folder',
  (fileName, name, local) =>
    expect(ImFilePathUtil.getFileNameByMessageEntity(sent(fileName), name)).toBe(local),
);

test.each([
  [
    'http://storage:81/a.png?v=1',
    'http://storage:81/a.png?v=1?x-oss-process=image/resize,m_lfit,h_192,w_192',
  ],
  [
    'https://b.oss-cn.aliyuncs.com/a.png',
    'https://b.oss-cn.aliyuncs.com/a.png?x-oss-process=image/resize,m_lfit,h_192,w_192',
  ],
  ['https://im.example/a.png', 'https://im.example/a.png?imageView2/2/w/192/h/192'],
  ['', null],
])('the thumbnail of %s has the URL %s', (url, small) => {
  imContext.mediaHost = 'storage:81';
  expect(ImImagePathUtil.getThumbnailUrl(ThumbnailType.Thumbnail_LIST, url)).toBe(small);
  expect(ImImagePathUtil.getOriginalImage(url)).toBe(url.replace('?v=1', ''));
});

test('opens the quotation page only with a session and a worker', () => {
  const toast = jest.spyOn(ToastUtil, 'showNegativeToast').mockImplementation();
  imContext.newH5Url = 'http://h5/';
  const urlFor = (token: string, workerId: number | null) =>
    UrlUtil.getQuotationUrl(1, token, ChatQuotationUrlType.action_new, workerId);
  expect([urlFor('', 2), urlFor('t', null), urlFor('t', 2)]).toEqual([
    null,
    null,
    'http://h5/app-pages/quotation/edit.html?customerId=1&workerId=2&type=2',
  ]);
  expect(toast.mock.calls.flat()).toEqual(['报价单功能异常', '创建报价单异常']);
});
