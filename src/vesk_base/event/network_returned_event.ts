/** The phone is online again, or the server replies again after an outage. */
export class NetworkReturnedEvent {}
