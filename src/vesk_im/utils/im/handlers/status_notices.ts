/** The status of a service's chat group. */
export enum GroupStatus {
  open = 1,
  closed,
}

/** The status of the service itself. 0 before it begins. */
export enum ServiceStatus {
  begun = 1,
  finished,
  cancelled,
  toBeConfirmed,
}

const GROUP_NOTICES = {
  group_open_serve_chat_group: GroupStatus.open,
  group_close_serve_chat_group: GroupStatus.closed,
};

/** The new status by notice. Its type begins with "sys_" for the staff, and with "group_" or "single_" in chats. */
export const SERVICE_NOTICES = {
  serve_record_start_serve: ServiceStatus.begun,
  serve_record_finish_serve: ServiceStatus.finished,
  serve_record_cancel_serve: ServiceStatus.cancelled,
};

const find = <T>(notices: Record<string, T>, type: string) =>
  Object.hasOwn(notices, type) ? notices[type]! : null;

export const groupStatusOf = (type: string) => find(GROUP_NOTICES, type);

export const serviceStatusOf = (type: string) =>
  type.startsWith('sys_') ? find(SERVICE_NOTICES, type.slice('sys_'.length)) : null;
