/*
 * Takes a user's application from submission through review and challenge to the designer role.
 * The app's endpoints submit it and read it, while `/_test/review` plays the platform's part and
 * moves it along the transitions in `STEPS`. All of them change the same stored objects in place.
 * A decision marks the application as unseen and notifies the applicant, and reading its details
 * clears the mark.
 */
import { MessageElemTypeEnum as NodeType } from '@/easy_im/entity/message_node';
import {
  ApplyStatus,
  DesignerApplyEntity,
  DesignerApplyStatusEntity,
  NEW_APPLICATION,
} from '@/vesk/entity/settle/designer_apply_entities';
import type { Json } from '@/vesk_base/entity/record';

import type { Account } from '../../accounts';
import { fail } from '../../call';
import type { World } from '../../world';

interface Application extends Json<DesignerApplyEntity> {
  id: number;
  userId: number;
  status: ApplyStatus;
  /** The applicant has not seen the current status yet. */
  isUnseen: boolean;
}

/** The next status of an application, and the types of the notifications that the applicant gets. */
type Outcome = [next: ApplyStatus, ...notices: string[]];

/**
 * A status without an entry is final for the reviewer, and one without `refused` can only be
 * accepted. Any other decision is answered with 409.
 */
const STEPS: Partial<Record<ApplyStatus, { accepted: Outcome; refused?: Outcome }>> = {
  [ApplyStatus.submitted]: {
    accepted: [ApplyStatus.reviewPassed, 'sys_preliminary_apply_success'],
    refused: [ApplyStatus.reviewFailed, 'sys_preliminary_apply_fail'],
  },
  [ApplyStatus.reviewPassed]: {
    accepted: [ApplyStatus.challengePassed, 'sys_interview_success'],
    refused: [ApplyStatus.challengeFailed, 'sys_interview_fail'],
  },
  [ApplyStatus.challengePassed]: {
    accepted: [ApplyStatus.settledIn, 'sys_settle_in_trv_success', 'sys_open_account'],
  },
};

const DESIGNER_ROLE = { acceptStatus: 1, id: 2, name: '设计师', type: 1 };

const REQUIRED = [
  'name',
  'sex',
  'cityId',
  'phone',
  'wx',
  'birthDate',
  'education',
  'graduateSchool',
  'major',
  'overseas',
  'designYear',
  'workStatus',
  'position',
];

/** Applications to become a designer. Each user has at most one. */
export default function designerApplications({ api, accounts, im, server, store }: World) {
  const all = store.open('designer_applications', (): Application[] => []);
  // For null the comparison is with undefined, which matches no application.
  const applicationOf = (user: Account | null) => all.find(it => it.userId === user?.id);

  const statusOf = (user: Account) => {
    const it = applicationOf(user);
    // Reading the status leaves `isUnseen` as it is, so `isUpdate` stays 1 until the details are
    // opened.
    const status = it
      ? { id: it.id, isUpdate: Number(it.isUnseen), status: it.status }
      : new DesignerApplyStatusEntity().toJson();
    return { ...status, jumpUrl: '{platform}static/designer-apply/index.html' };
  };

  api.get('designerApply/getStatus', ({ user }) => statusOf(user));

  api.get('designerApply/info/:id', call => {
    const it = applicationOf(call.user);
    // Users reach only their own application. `NEW_APPLICATION` is accepted as well, and yields an
    // empty object if they have none.
    if (![NEW_APPLICATION, it?.id].includes(call.int('id'))) fail(404, '申请不存在');
    if (!it) return {};
    it.isUnseen = false;
    return DesignerApplyEntity.fromJson(it).toJson();
  });

  api.post('designerApply/apply', call => {
    const earlier = applicationOf(call.user);
    // Only a failed review allows another attempt. After a failed challenge the application stays
    // closed.
    if (earlier && earlier.status !== ApplyStatus.reviewFailed) fail(409, '您已提交过申请，请勿重复提交');
    if (REQUIRED.some(name => call.text(name, '') === '')) fail(400, '请完善申请信息');
    // The fields after the spread replace whatever the body contains under the same names, so a
    // client cannot choose its id, owner or status. A second attempt keeps its id, and the first
    // application of all gets 0 + 1 = 1.
    const application: Application = {
      ...DesignerApplyEntity.fromJson(call.body).toJson(),
      id: earlier?.id ?? all.length + 1,
      userId: call.user.id,
      actualDesignYear: call.int('designYear'),
      status: ApplyStatus.submitted,
      reason: null,
      isUnseen: false,
    };
    // Overwrites the stored object instead of adding another, which keeps one application per user
    // and clears the old reason.
    if (earlier) Object.assign(earlier, application);
    else all.push(application);
    return statusOf(call.user);
  });

  /** Refuses the application of `user` if a `reason` is given. Otherwise moves it on to the next status. */
  server.post<{ Body: { user: string; reason?: string } }>('/_test/review', async ({ body }, reply) => {
    const user = accounts.named(body.user);
    const it = applicationOf(user);
    // A reason given for `challengePassed` finds no `refused` outcome and ends in the 409 below.
    const outcome = it && STEPS[it.status]?.[body.reason ? 'refused' : 'accepted'];
    if (!user || !it || !outcome)
      return reply.code(409).send({ message: 'This user has no application that waits for a decision' });

    const [status, ...notices] = outcome;
    Object.assign(it, { status, reason: body.reason ?? null, isUnseen: true });
    // The role is added only at the last step, and roles that the user already has are kept.
    if (status === ApplyStatus.settledIn) user.roleVOList = [...(user.roleVOList ?? []), DESIGNER_ROLE];
    // Settling in sends two notifications, in the order of `STEPS`. Each refusal sends one.
    for (const type of notices) {
      const data = JSON.stringify({ type, params: { applyId: it.id } });
      im.send('administrator', { receiver: user.tid, node: { nodeType: NodeType.Custom, data } });
    }
    return { status };
  });
}
