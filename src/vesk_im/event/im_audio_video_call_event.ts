/** The call server tells what has become of a call. */
export class ImAudioVideoCallEvent {
  constructor(
    readonly action: number,
    readonly isC2C: boolean,
    readonly roomId: number,
  ) {}
}
