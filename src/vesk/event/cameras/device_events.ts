/** A camera has got another name. The argument that its pages share holds it already. */
export class DeviceRenamedEvent {}
