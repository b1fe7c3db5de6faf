/** The phone is connected again, or the platform answers again after it did not. */
export class NetworkReturnedEvent {}
