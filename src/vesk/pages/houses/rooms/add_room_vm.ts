import { ask } from '@/vesk_base/api/ask';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { ViewStateModel } from '@/vesk_base/view_model/view_state_model';

import { BatchInsertRoomApi, QueryRoomInfoByEstateIdApi } from '../../../api/houses/room_apis';
import { RegExpUtils } from '../../../utils/regexp_utils';

const PRESETS = '主卧 次卧 儿童房 书房 客厅 阳台 卫生间 厨房 餐厅 玄关 走廊 衣帽间'.split(' ');

type RoomNames = readonly (string | null)[];

const countOf = (name: string, names: RoomNames) => names.filter(it => it === name).length;

export class AddRoomVM extends ViewStateModel {
  readonly choices = [...PRESETS];
  /** Names of the rooms to add, in the order of selection. */
  selection: readonly string[] = [];

  constructor(
    private readonly estateId: number,
    /** Names of the rooms that the user has seen; null if they have not been loaded yet. */
    private before: RoomNames | null = null,
  ) {
    super();
  }

  select(names: readonly string[]) {
    this.selection = names;
    this.notifyListeners();
  }

  /** Adds and selects a custom name, or shows why it is refused. Returns false if the user has to correct the name. */
  addCustomName(text: string): boolean {
    if (!text.trim()) {
      ToastUtil.showNegativeToast('房间名称不正确');
      return false;
    }
    if (this.choices.includes(text)) {
      ToastUtil.showNegativeToast('房间名称已经存在');
      return true;
    }
    if (!RegExpUtils.isAddroomRegExp(text)) {
      ToastUtil.showNegativeToast('房间名称输入不正确(限中文,英文,数字)');
      return false;
    }
    this.choices.push(text);
    this.select([...this.selection, text]);
    return true;
  }

  /**
   * Adds the selected rooms, except those that the house has got since the user saw its list: an earlier request may have
   * created them although its reply got lost.
   */
  async postBatchInroom(): Promise<boolean> {
    const { estateId } = this;
    const now = await this.loadNames();
    if (!now) return false;
    const before = (this.before ??= now);
    const names = this.selection.filter(it => countOf(it, now) <= countOf(it, before));
    if (!names.length) return true;
    const estateRooms = names.map(name => ({ estateId, name }));
    return (await ask(new BatchInsertRoomApi(), { estateRooms })).success;
  }

  private async loadNames(): Promise<RoomNames | null> {
    const { success, result } = await ask(new QueryRoomInfoByEstateIdApi(), { estateId: this.estateId });
    return success ? (result ?? []).map(it => it.name) : null;
  }
}
