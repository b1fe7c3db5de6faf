import type { ServiceResEntity } from '../../entity/services/service_res_entity';

export enum ServeType {
  WorkType = 'ServeType.WorkType',
  Material = 'ServeType.Material',
  DesignType = 'ServeType.DesignType',
}

const WORKER_SERVICE = 14;
const MATERIAL_SERVICE = 16;
/** The server sends this instead of a count if the service has no stages. */
const NO_COUNT = -1;

/** A bought service, with the values that its card shows. */
export class MineServeBean {
  constructor(
    readonly serveType: ServeType,
    readonly entity: ServiceResEntity,
  ) {}

  get isWorkerService() {
    return this.entity.type === WORKER_SERVICE;
  }

  get isMaterialService() {
    return this.entity.type === MATERIAL_SERVICE;
  }

  get isFinished() {
    return this.entity.status === 2;
  }

  get hasHelp() {
    return !!this.entity.helpUrl;
  }

  get hasHelpIcon() {
    return !!this.entity.helpIcon;
  }

  get hasStage() {
    return !!this.entity.stages?.length;
  }

  get getServiceId() {
    return String(this.entity.servicerId ?? '');
  }

  get hasServicer() {
    return !!this.entity.servicerId;
  }

  get isGroupServed() {
    return this.entity.serveChatGroup?.status === 1;
  }

  get imGroupId() {
    return this.entity.serveChatGroup?.imGroupId ?? '';
  }

  get getServeName() {
    if (!this.isWorkerService) return this.entity.goodsName ?? '';
    const trades = this.entity.workerTypeName?.join('、');
    return trades ? `工人服务（${trades}）` : '工人服务';
  }

  get communicationText() {
    if (!this.isServed) return '联系客服';
    return this.isMaterialService ? '联系材料顾问' : '沟通';
  }

  get responsibleHeader() {
    return (this.isServed ? this.entity.servicerAvatar : this.entity.butlerAvatar) ?? '';
  }

  /** Percentage of the completed stages; null for a service without stages. */
  get percent(): number | null {
    const { extra } = this.entity;
    if (!extra || extra.stageTotal === NO_COUNT || extra.stageCompleteTotal === NO_COUNT) return null;
    // Multiply first: due to rounding, 29 / 50 * 100 is slightly less than 58.
    return extra.stageTotal ? Math.floor(((extra.stageCompleteTotal ?? 0) * 100) / extra.stageTotal) : 0;
  }

  /** Whether the contact is the service's own staff; otherwise it is the butler. */
  private get isServed() {
    return this.isWorkerService || this.isMaterialService ? this.hasServicer : this.isGroupServed;
  }
}
