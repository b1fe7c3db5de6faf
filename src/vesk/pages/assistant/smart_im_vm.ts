import { LogUtil } from '@/platform/log_util';
import { ask } from '@/vesk_base/api/ask';
import { CustomMessageFileStatus } from '@/vesk_base/entity/custom_message_file_entity';
import { VeskUploaderUtil } from '@/vesk_base/file/vesk_uploader_util';
import { ToastUtil } from '@/vesk_base/utils/toast_util';
import { UuidUtil } from '@/vesk_base/utils/uuid_util';
import { SingleViewStateModel } from '@/vesk_base/view_model/single_view_state_model';

import {
  CreateIntentionApi,
  FIRST_PAGE,
  type IntentionParams,
  MatchWorkerApi,
} from '../../api/assistant/intention_apis';
import { MarkWorkerApi } from '../../api/assistant/mark_worker_api';
import { WorkerTypeApi } from '../../api/assistant/worker_type_apis';
import { MyHouseApi } from '../../api/houses/estate_apis';
import type { Workers } from '../../entity/assistant/intention_entities';
import {
  type SelectConstructionItemOrWorkerTypeArg,
  WorkChoiceType,
  type WorkerTypeEntity,
} from '../../entity/assistant/worker_type_entities';
import type { EstateEntity } from '../../entity/houses/estate_entity';
import type { IntentionCard } from '../people/routes';
import { type Answer, ConversationType, isText, SmartImEntity, type WorkContent } from './smart_im_entity';

export const NO_MORE = '暂时没有了';

type Lists = [houses: EstateEntity[] | null, workerTypes: WorkerTypeEntity[]];

/**
 * The conversation with the construction assistant, from the first question to the matched workers. An answer is
 * ignored unless its question is the last step, so a double tap or a late result cannot answer the next one.
 */
export class SmartImVM extends SingleViewStateModel<Lists> {
  readonly chatList = [ConversationType.Contract, ConversationType.Greet, ConversationType.Address].map(
    type => new SmartImEntity(type),
  );
  /** Each increase of this number scrolls the conversation to its end. */
  scrollRequests = 0;

  selectedHouse: EstateEntity | null = null;
  /** True once the houses have loaded, null while they load, false after a failure: then there may still be some. */
  knowsHouses: boolean | null = null;
  workerTypeList: WorkerTypeEntity[] = [];
  /** Index of the worker type that is open in the sheet to change the recommended work. */
  selectedWorkerTypeIndex = 0;
  recommendText = '';
  recommendIcon = '';
  /** The text that the user has typed as requirements; it is kept for editing them again. */
  needText = '';
  isTypingNeed = false;

  /** True once answers can no longer be changed: from the last one on, unless creating the intention sheet fails. */
  intentionCreated = false;
  matchTitle = '根据您的需求为您推荐以下工人';
  /** The visible page of workers. */
  matchedWorkers: Workers[] = [];
  isMatching = false;
  hasMatchFailed = false;

  private startDate: Date | null = null;
  private intention: { id: number; detailUrl: string | null } | null = null;
  private prePageLastRecordId = FIRST_PAGE;
  /** Counts reloads of the houses and choices by the user. A reload selects a house only if neither came after it. */
  private houseRun = 0;

  /** True from the last answer until the first workers have loaded, and while another page of them loads. */
  get isSearching() {
    return this.isMatching || !this.intention;
  }

  get lastStep() {
    return this.chatList.at(-1)!;
  }

  stepOf(type: ConversationType) {
    return this.chatList.find(it => it.conversationType === type);
  }

  protected override loadData() {
    return Promise.all([this.loadHouses(), this.loadWorkerTypes()]);
  }

  protected override onCompleted([houses, workerTypes]: Lists) {
    this.knowsHouses = !!houses;
    this.selectedHouse = houses?.[0] ?? null;
    this.workerTypeList = workerTypes;
  }

  // House.

  choseHouse(house: EstateEntity | null) {
    if (!this.isAsking(ConversationType.Address)) return;
    this.houseRun++;
    this.selectedHouse = house;
    this.notifyListeners();
  }

  /** Reloads the user's houses. Keeps the chosen one, or selects the first if the chosen one is no longer listed. */
  async refreshHouseList() {
    const run = ++this.houseRun;
    if (!this.knowsHouses) this.noteHouses(null);
    const houses = await this.loadHouses();
    if (houses || !this.knowsHouses) this.noteHouses(!!houses);
    if (!houses || run !== this.houseRun) return;
    this.choseHouse(houses.find(it => it.id === this.selectedHouse?.id) ?? houses[0] ?? null);
  }

  private noteHouses(areKnown: boolean | null) {
    this.knowsHouses = areKnown;
    this.notifyListeners();
  }

  addHouse() {
    if (!this.selectedHouse || !this.isAsking(ConversationType.Address)) return;
    const { area, housingEstate, address } = this.selectedHouse;
    this.houseRun++;
    this.lastStep.answers = [[area?.replaceAll('-', ' '), housingEstate, address].filter(Boolean).join(' ')];
    this.queryNext(ConversationType.Date);
  }

  // Date.

  /** Whether the date is before today. */
  isBeforeDate(date: Date) {
    return midnightOf(date) < midnightOf(new Date());
  }

  /** Stores when the work shall begin. Without a date, the answer is "not sure yet". */
  addDate(date?: Date) {
    if (!this.isAsking(ConversationType.Date)) return;
    this.startDate = date ? midnightOf(date) : null;
    this.lastStep.answers = [
      date ? `${date.getFullYear()}.${date.getMonth() + 1}.${date.getDate()}` : '不确定',
    ];
    this.queryNext(ConversationType.WorkerType);
  }

  // Work.

  /** Stores the chosen work. For a construction item, the assistant then recommends a worker type. */
  addBuildContent({ type, workerConstructionList: items }: SelectConstructionItemOrWorkerTypeArg) {
    if (!this.isAsking(ConversationType.WorkerType)) return;
    const [first] = items;
    if (!first || first.workerType === null) return ToastUtil.showNegativeToast('施工项或工种缺失');
    LogUtil.v(`type---${items.length}`);
    const [name, typeName] = [first.name ?? '', first.workerTypeName ?? ''];
    const step = this.lastStep;
    step.workContent = { workerType: first.workerType, itemIds: items.flatMap(it => it.id ?? []) };
    if (type === WorkChoiceType.constructionItem) {
      step.answers = [name];
      this.recommendText = `根据您的需求，我们给您推荐了${typeName}(${name})`;
      this.recommendIcon = first.icon ?? '';
      this.chatList.push(new SmartImEntity(ConversationType.Recommend));
    } else step.answers = [`您选择了 ${typeName}`];
    this.queryNext(ConversationType.Need);
  }

  /** Reloads the worker types after the first load has failed. */
  async refreshWorkerTypes() {
    const types = await this.loadWorkerTypes();
    if (types.length) this.workerTypeList = types;
    this.notifyListeners();
  }

  switchSelectedWorkerType(index: number) {
    this.selectedWorkerTypeIndex = index;
    this.notifyListeners();
  }

  /** Replaces the recommended work with the user's own choice, and asks for the requirements again. */
  addModifyCard(workContent: WorkContent | null) {
    const step = this.stepOf(ConversationType.Recommend);
    if (!step || !this.deleteAfterEditEntityInfo(step)) return;
    step.workContent = workContent;
    const items = this.workerTypeOf(step)?.items;
    if (items) LogUtil.v(`work types len --- ${items.length}`);
    this.queryNext(ConversationType.Need);
  }

  /** The worker type that was chosen in a step. */
  workerTypeOf({ workContent }: SmartImEntity) {
    return this.workerTypeList.find(it => it.workerType === workContent?.workerType);
  }

  // Changing earlier answers.

  /** Returns whether answers can still be changed. Tells the user if not, since the intention sheet exists already. */
  mayModify() {
    if (this.intentionCreated) ToastUtil.showNegativeToast('意向单已创建，无法修改');
    return !this.intentionCreated;
  }

  /** Reopens a step and drops the steps after it. Returns whether that was possible. */
  deleteAfterEditEntityInfo(step: SmartImEntity) {
    if (!this.chatList.includes(step) || !this.mayModify()) return false;
    this.chatList.length = this.chatList.indexOf(step) + 1;
    step.answers = [];
    this.isTypingNeed = false;
    this.notifyListeners();
    return true;
  }

  // Requirements.

  setTypingNeed(isTyping: boolean) {
    if (isTyping === this.isTypingNeed) return;
    this.isTypingNeed = isTyping;
    this.notifyListeners();
  }

  /** Does not notify listeners, so that the conversation is not redrawn at each letter. */
  keepNeedText(text: string) {
    this.needText = text;
  }

  showWorkNeedText(text: string) {
    this.isTypingNeed = false;
    this.addNeed(text);
  }

  /** Uploads a photo and adds it to the requirements, unless the user has completed them meanwhile. */
  async uploadImg(path: string) {
    const { fileStatus, fileUrl: url } = await VeskUploaderUtil.sendFileOfImg(path, UuidUtil.getUUid());
    if (this.disposed) return;
    const isAdded = fileStatus === CustomMessageFileStatus.success && !!url && this.addNeed({ path, url });
    if (!isAdded) ToastUtil.showNegativeToast('图片上传失败');
  }

  /** Completes the requirements, creates the intention sheet and loads workers. A failure reopens the requirements. */
  async addWorkNeed() {
    const needs = this.lastStep;
    if (!this.addNeed(NO_MORE)) return;
    this.intentionCreated = true;
    this.queryNext(ConversationType.Search);

    const { success, result } = await this.ask(new CreateIntentionApi(), this.generateIntentionParams(needs));
    if (result && result.id !== null) {
      this.intention = { id: result.id, detailUrl: result.detailUrl };
      return this.changeWorkers();
    }
    if (success) ToastUtil.showNegativeToast('意向单创建失败，请重试');
    this.chatList.pop();
    needs.answers.pop();
    this.intentionCreated = false;
    this.scrollToBottom();
  }

  // Workers.

  /** Shows the next page of matched workers, and the first one again after the last. */
  async changeWorkers(): Promise<void> {
    if (!this.intention || this.isMatching) return;
    this.isMatching = true;
    this.notifyListeners();
    const { success, result } = await this.ask(new MatchWorkerApi(), {
      intentionSheetId: this.intention.id,
      prePageLastRecordId: this.prePageLastRecordId,
    });
    this.isMatching = false;
    this.hasMatchFailed = !success;
    // The workers of a later page may have become unavailable meanwhile.
    if (success && !result?.workers?.length && this.prePageLastRecordId !== FIRST_PAGE) {
      this.prePageLastRecordId = FIRST_PAGE;
      return this.changeWorkers();
    }
    if (success) {
      this.matchedWorkers = result?.workers ?? [];
      this.prePageLastRecordId = (result?.hasNext ? this.matchedWorkers.at(-1)?.id : null) ?? FIRST_PAGE;
      if (!this.matchedWorkers.length) this.matchTitle = '当前城市暂无工人';
    }
    this.scrollToBottom();
  }

  /** Tells the server that the user contacts a worker. A failure is ignored: the chat opens anyway. */
  async markWorker(workerId: number) {
    if (this.intention)
      await ask(new MarkWorkerApi(), { intentionSheetId: this.intention.id, workerId }, { quiet: true });
  }

  markLocalWorkerCommunicated(workerId: number) {
    const worker = this.matchedWorkers.find(it => it.id === workerId);
    if (worker) worker.communicated = true;
  }

  /** The chat message that contains the intention sheet; undefined until the sheet exists. */
  generateIm2WorkerParams(): IntentionCard | undefined {
    if (!this.intention) return undefined;
    const { id, detailUrl } = this.intention;
    const card: IntentionCard = {
      params: { intentionSheetId: id, url: detailUrl },
      type: 'single_intention_card',
    };
    LogUtil.v(`IM-意向单消息体：${JSON.stringify(card)}`);
    return card;
  }

  private isAsking(type: ConversationType) {
    return this.lastStep.conversationType === type;
  }

  private queryNext(type: ConversationType) {
    this.chatList.push(new SmartImEntity(type));
    this.scrollToBottom();
  }

  private scrollToBottom() {
    this.scrollRequests++;
    this.notifyListeners();
  }

  private addNeed(answer: Answer) {
    if (!this.isAsking(ConversationType.Need)) return false;
    this.lastStep.answers.push(answer);
    this.scrollToBottom();
    return true;
  }

  private generateIntentionParams({ answers }: SmartImEntity): IntentionParams {
    const changed = this.stepOf(ConversationType.Recommend)?.workContent;
    if (changed) LogUtil.v(`推荐施工的数据----${JSON.stringify(changed)}`);
    const work = changed ?? this.stepOf(ConversationType.WorkerType)?.workContent;
    const remarkImages = answers.flatMap(it => (isText(it) ? [] : it.url));
    const remarks = answers.find(isText) ?? '';
    return {
      houseId: this.selectedHouse?.id ?? null,
      type: 1,
      constructionContent: work?.itemIds ?? [],
      workerType: work?.workerType ?? null,
      ...(remarkImages.length > 0 && { remarkImages }),
      ...(remarks !== NO_MORE && { remarks }),
      ...(this.startDate && { projectStartTime: this.startDate.getTime() }),
    };
  }

  /** Returns null after a failure. */
  private async loadHouses() {
    const { success, result } = await this.ask(new MyHouseApi(), { isNeedRelative: false });
    return success ? (result ?? []) : null;
  }

  private async loadWorkerTypes() {
    return (await this.ask(new WorkerTypeApi())).result ?? [];
  }
}

const midnightOf = (date: Date) => new Date(date.getFullYear(), date.getMonth(), date.getDate());
