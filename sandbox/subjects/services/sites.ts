/*
 * Shows building sites with their cameras, films and progress, and gives access to progress
 * reports. Sites, reports and cameras are separate store lists: a site refers to its report by
 * `serveRecordId` and to its cameras by serial number, and the helpers at the top join them. The
 * report endpoints search only what `readBy` lets the caller see.
 */
import { fail } from '../../call';
import { cameraSeed } from '../../seed/services/cameras';
import { videoOf, photoOf, projectReportSeed, summaryOf } from '../../seed/services/project_reports';
import { type Site, siteSeed } from '../../seed/services/sites';
import type { World } from '../../world';

/** The building sites that every user may watch, and the progress reports of all constructions. */
export default function sites({ api, store }: World) {
  const all = store.open('sites', siteSeed);
  const reports = store.open('project_reports', projectReportSeed);
  const cameras = store.open('cameras', cameraSeed);

  // Each site needs a report with its `serveRecordId`; without one, the list would fail as a whole
  // when it reads the stages.
  const reportOf = (site: Site) => reports.find(it => it.recordId === site.serveRecordId)!;
  // A report is open to its listed readers, and to everybody if it belongs to one of the sites.
  const readBy = (userId: number) =>
    reports.filter(it => it.readers.includes(userId) || all.some(site => site.serveRecordId === it.recordId));
  // The index counts the site's cameras in store order, so the second camera of site 3 gets the id
  // 31. Ids of different sites stay apart while a site has at most ten cameras.
  const equipmentsOf = (site: Site) =>
    cameras
      .filter(it => site.cameras.includes(it.serialNo))
      .map(({ serialNo, token, picture, isOnline }, index) => ({
        equipmentId: site.id * 10 + index,
        serialNo,
        liveToken: token,
        lastPhoto: picture,
        status: Number(isOnline),
      }));

  api.get('constructLive/list', call =>
    call.paged(all).list.map(site => {
      // The current stage is the first unfinished one, or the last one when all are finished.
      const { stages } = reportOf(site);
      return {
        id: site.id,
        hot: site.hot,
        status: site.cameras.length ? 1 : 2,
        thumbnail: photoOf(site.picture),
        projectStageName: (stages.find(it => !it.finish) ?? stages.at(-1))?.name,
        estateVO: site.estateVO,
        equipments: equipmentsOf(site),
      };
    }),
  );
  api.get('constructLive/:id', call => {
    const site = all.find(it => it.id === call.int('id')) ?? fail(404, '工地不存在');
    return {
      hot: site.hot,
      serveRecordId: site.serveRecordId,
      estateVO: site.estateVO,
      equipments: equipmentsOf(site),
      videos: site.films.map(videoOf),
      projectReport: summaryOf(reportOf(site)),
    };
  });

  api.get('projectReport/:recordId', call =>
    summaryOf(
      readBy(call.user.id).find(it => it.recordId === call.int('recordId')) ?? fail(404, '暂无施工进度'),
    ),
  );
  api.get('projectReport/type/:id', call => {
    // The stages of all readable reports are searched together, so a stage id has to be unique
    // across reports, not just within one.
    const stages = readBy(call.user.id).flatMap(it => it.stages);
    const { id, name, items } = stages.find(it => it.id === call.int('id')) ?? fail(404, '施工阶段不存在');
    return { id, name, items };
  });
}
