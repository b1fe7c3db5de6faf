/*
 * Loads the profile and starts a private conversation with the person. The request runs between
 * `setBusy` and `setIdle`, and its outcome is stored before the latter, so the page finds `detail`
 * and `hasFailed` already in agreement.
 */
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { GetGroupMemberInfoApi } from '../../api/group_member_apis';
import type { GroupMemberInfoResEntity } from '../../entity/group_member_entities';
import { VeskIM } from '../../vesk_im';
import type { PersonalArg } from './routes';

/** The profile of one person. */
export class PersonalPageViewModel extends ViewStateModel {
  detail: GroupMemberInfoResEntity | null = null;
  hasFailed = false;

  constructor(private readonly arg: PersonalArg) {
    super();
  }

  get isCustomerRole() {
    return this.detail?.customerRole ?? false;
  }

  get isEmployeeRole() {
    return this.detail?.employeeRole ?? false;
  }

  /**
   * Serves the first load and each retry; a failure also drops a profile loaded earlier. The
   * default turns only an undefined group into null.
   */
  async getGroupMemberInfo() {
    const { groupId = null, userId } = this.arg;
    this.setBusy();
    const { success, result } = await this.ask(new GetGroupMemberInfoApi(), { groupId, userId });
    this.detail = success ? result : null;
    this.hasFailed = !success;
    this.setIdle();
  }

  /**
   * An empty id, which `openMember` passes for a member without a `tid`, ends in a toast. The
   * nickname is empty if the profile has not loaded.
   */
  async sendMessage() {
    const { userId } = this.arg;
    if (!userId) return ToastUtil.show('无法发送私聊消息，请在群里反馈给服务人员');
    await VeskIM.instance.enterC2CConversation(userId, this.detail?.nickName ?? '', { c2cReplyApi: true });
  }
}
