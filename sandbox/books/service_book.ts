/*
 * Looks up services and devices for a caller and converts them for the app. `service` and `device`
 * take the id from the call and search through `seen`, which applies the right of access;
 * `showService` and `showDevice` then add data from houses, chat groups, reports and cameras. The
 * two show methods check no rights themselves, so the record has to come from a checked lookup.
 * `owned` is the stricter test, for the buyer alone.
 */
import { type Call, fail } from '../call';
import { chatGroupSeed } from '../seed/chat/chat_groups';
import { cameraSeed } from '../seed/services/cameras';
import { type Device, deviceSeed } from '../seed/services/devices';
import { projectReportSeed } from '../seed/services/project_reports';
import { type Service, serviceSeed, STATUS_NAMES } from '../seed/services/services';
import type { Store } from '../store';
import { Houses } from './houses';

/** The ordered services and their cameras. Users who may see a house also see its services and cameras. */
export class ServiceBook {
  readonly services;
  readonly devices;
  readonly cameras;
  readonly houses;
  private readonly groups;
  private readonly reports;

  constructor(store: Store) {
    this.services = store.open('bought_services', serviceSeed);
    this.devices = store.open('devices', deviceSeed);
    this.cameras = store.open('cameras', cameraSeed);
    this.houses = new Houses(store);
    this.groups = store.open('chat_groups', chatGroupSeed);
    this.reports = store.open('project_reports', projectReportSeed);
  }

  /**
   * A service that the caller may not see is answered like one that does not exist, so the reply
   * does not reveal which it is.
   */
  service(call: Call): Service {
    return this.seen(call, this.services, call.int('recordId')) ?? fail(404, '服务不存在');
  }

  device(call: Call): Device {
    return this.seen(call, this.devices, call.int('id')) ?? fail(404, '设备不存在');
  }

  /**
   * Only a device in status 15 is matched to a camera, by serial number. In any other status
   * `showDevice` reports equipment status 0, no picture and no token.
   */
  cameraOf({ status, serialNo }: Device) {
    return status === 15 ? this.cameras.find(it => it.serialNo === serialNo) : undefined;
  }

  /** Converts a service to the format in which the app gets it. */
  showService({ superType: _, reportToken: __, ...service }: Service) {
    const group = this.groups.find(it => it.businessType === 1 && it.businessId === service.id);
    // Progress counted from the report's stages takes precedence over the service's own `extra`:
    // four stages, three of them finished, give a total of 4 and 3 complete.
    const stages = this.reports.find(it => it.recordId === service.id)?.stages;
    return {
      ...service,
      statusName: STATUS_NAMES[service.status],
      estateName: this.estateName(service.estateId),
      serveChatGroup: group && {
        id: group.id,
        imGroupId: group.imGroupId,
        name: group.name,
        status: group.status,
      },
      extra: stages
        ? { stageTotal: stages.length, stageCompleteTotal: stages.filter(it => it.finish).length }
        : service.extra,
      equipments: this.devices.filter(it => it.serviceId === service.id).map(it => this.showDevice(it)),
    };
  }

  showDevice(device: Device) {
    const { serviceId: _, voices: __, ...fields } = device;
    const camera = this.cameraOf(device);
    return {
      ...fields,
      equipmentId: 8000 + device.id,
      estateName: this.estateName(device.estateId),
      equipmentStatus: Number(camera?.isOnline ?? false),
      equipmentPhoto: camera?.isOnline ? camera.picture : null,
      liveAccessToken: camera?.token,
    };
  }

  /**
   * Searches all houses, not just those the caller may see, because a buyer can see a service by
   * having bought it, without access to the house.
   */
  private estateName(estateId: number) {
    return this.houses.all.find(it => it.id === estateId)?.housingEstate;
  }

  /**
   * Either having bought the record or seeing its house is enough, so relatives added by the owner
   * pass too. Returns undefined otherwise and leaves the refusal to the caller.
   */
  private seen<T extends { id: number; customerId: number; estateId: number }>(
    { user }: Call,
    all: T[],
    id: number,
  ) {
    const houses = this.houses.seenBy(user.id);
    return all.find(
      it => it.id === id && (it.customerId === user.id || houses.some(house => house.id === it.estateId)),
    );
  }
}

/** Refuses the call unless the caller has bought the service or the device. */
export const owned = <T extends { customerId: number }>({ user }: Call, it: T): T =>
  it.customerId === user.id ? it : fail(403, '仅有业主能操作');
