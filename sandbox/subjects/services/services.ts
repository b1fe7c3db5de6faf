/*
 * Answers questions about ordered services: their lists, files, videos, history, rating and a
 * report that is opened by a token. Most endpoints get their service from the shared `ServiceBook`
 * and show it through `showService`. Files, videos and report tokens exist just for the services
 * listed in `DELIVERING`. The token that one endpoint stores on a service is what `serveReport`
 * later searches for, so it must be requested before a report can be opened.
 */
import { randomUUID } from 'node:crypto';

import { owned, ServiceBook } from '../../books/service_book';
import { fail } from '../../call';
import { DAY, dayText, timeText } from '../../china_time';
import { now } from '../../clock';
import { DELIVERED_FILES, DELIVERING, SITE_FILMS } from '../../seed/services/deliveries';
import { videoOf } from '../../seed/services/project_reports';
import type { Service } from '../../seed/services/services';
import type { World } from '../../world';

/** The ordered services, with the files and videos that they have delivered. */
export default function services({ api, openApi, store }: World) {
  const book = new ServiceBook(store);

  api.get('home/queryServeRecords', call => {
    const { id } = book.houses.toSee(call, call.int('estateId'));
    return book.services
      .filter(it => it.estateId === id && it.superType === call.int('superType'))
      .map(it => book.showService(it));
  });
  api.get('home/queryServeRecordsNew', call => {
    // The paged result is passed on with `totalRows` renamed to `totalRow`, the key that this
    // endpoint answers with.
    const { list, totalRows, ...page } = call.paged(
      book.services.filter(it => it.customerId === call.user.id),
    );
    return { ...page, totalRow: totalRows, list: list.map(it => book.showService(it)) };
  });

  api.get('home/queryReportToken/:recordId', call => {
    const service = book.service(call);
    // The token is created at the first request and then kept on the service, so links that were
    // given out earlier go on working.
    return DELIVERING.includes(service.id) ? { token: (service.reportToken ??= randomUUID()) } : null;
  });
  api.get('home/queryServeRecordFile', call => {
    const { id: recordId } = book.service(call);
    const files = DELIVERING.includes(recordId) ? DELIVERED_FILES : [];
    // Ids are assigned before the filter, so a file has the same id whichever type is asked for.
    // The third file of service 12 gets 12 * 100 + 2 = 1202; ids stay distinct between services as
    // long as there are at most 100 files.
    return files
      .map((it, index) => ({ ...it, id: recordId * 100 + index, recordId }))
      .filter(it => it.fileType === call.int('fileType'));
  });
  api.get('home/queryOperations', call => operationsOf(book.service(call)));
  api.get('home/queryRecordVideos/:recordId', call => {
    const service = book.service(call);
    if (service.superType !== 2 || !DELIVERING.includes(service.id)) return [];
    // `day` counts from the creation of the service, so the dates of the films move along with it.
    return SITE_FILMS.map(([stageName, film, day]) => ({
      stageName,
      serviceName: service.servicerNickName,
      avatar: service.servicerAvatar,
      time: dayText(service.createTime + day * DAY),
      thumbnail: videoOf(film).thumbnailUrl,
      videoFileUrl: videoOf(film).fileUrl,
    }));
  });

  // The endpoints for the web pages of a service.

  api.get('serveRecord/:recordId', call => {
    const service = book.service(call);
    return { ...book.showService(service), operations: operationsOf(service) };
  });
  api.post('serveRecord/:recordId/comment', call => {
    const service = owned(call, book.service(call));
    const rank = call.int('rank');
    // A rating needs a finished service (status 2) and can be given once. All checks run before
    // anything is stored, so a refused rating leaves no trace.
    if (service.status !== 2) fail(400, '服务完成后才能评价');
    if (service.comment) fail(400, '您已经评价过了');
    if (rank < 1 || rank > 5) fail(400, '请选择星级');
    service.comment = { id: service.id, rank };
    service.review = call.text('review', '');
  });
  openApi.post('serveReport', call => {
    const service =
      book.services.find(it => it.reportToken === call.text('token')) ?? fail(403, '报告链接已失效');
    const { goodsName, estateName, servicerNickName, statusName, stages } = book.showService(service);
    // The report shows the delivered files that have no `accessUrl` and whose name ends in .png or
    // .jpg, in upper or lower case.
    const pictures = DELIVERED_FILES.filter(it => !it.accessUrl && /\.(png|jpg)$/i.test(it.fileUrl!));
    return { goodsName, estateName, servicerNickName, statusName, stages, pictures };
  });
}

/** The history of a service, newest first, derived from its stages. */
function operationsOf({ createTime, stages, status, servicerNickName }: Service) {
  const person = servicerNickName ?? '平台';
  // The order matters, because the position of a step determines its time. The first step is
  // unconditional, so the division by `steps.length` below is never by zero.
  const steps = [
    ['平台', '订单已支付，服务单已创建。'],
    ...(servicerNickName ? [[person, '已接单，将在 24 小时内与您联系，约定上门时间。']] : []),
    ...(stages ?? []).flatMap(it => {
      if (it.status === 2)
        return [[person, `「${it.stageName}」阶段已完成，现场照片和验收记录已上传，请您查看。`]];
      return it.status === 1 ? [[person, `「${it.stageName}」阶段已开始。`]] : [];
    }),
    ...(status === 2 ? [['平台', '服务已完成，感谢您的信任。']] : []),
    ...(status === 3 ? [['平台', '服务已取消，款项已原路退回。']] : []),
  ];
  // Spreads the steps over the age of the service in whole days, plus a fixed 1,500,000 so that
  // they don't share one time of day. With four steps after ten days, 10 / 4 is rounded down to 2
  // days, and the last step is three paces after the creation. If there is less than a day per
  // step, just the fixed part remains.
  const pace = Math.floor((now() - createTime) / DAY / steps.length) * DAY + 1_500_000;
  return steps
    .map(([operatorName, description], index) => {
      const operateTime = createTime + index * pace;
      return { operatorName, description, operateTime, operateTimeFormat: timeText(operateTime) };
    })
    .reverse();
}
