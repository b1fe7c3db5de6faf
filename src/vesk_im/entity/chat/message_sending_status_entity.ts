export enum MessageSendingType {
  FILE = 'MessageSendingType.FILE',
  VIDEO = 'MessageSendingType.VIDEO',
  IMAGE = 'MessageSendingType.IMAGE',
}

type Known<K extends keyof MessageSendingStatusEntity> = Partial<Pick<MessageSendingStatusEntity, K>>;

/** A file that the user has picked to send. */
export class MessageSendingStatusEntity {
  filePath: string | null = null;
  width: number | null = null;
  height: number | null = null;
  /** Whole seconds. */
  duration: number | null = null;
  fileName: string | null = null;
  fileSize: number | null = null;

  private constructor(readonly sendingType: MessageSendingType) {}

  static image(known: Known<'filePath' | 'width' | 'height' | 'fileSize'>): MessageSendingStatusEntity {
    return Object.assign(new MessageSendingStatusEntity(MessageSendingType.IMAGE), known);
  }

  static video(
    known: Known<'filePath' | 'width' | 'height' | 'duration' | 'fileSize'>,
  ): MessageSendingStatusEntity {
    return Object.assign(new MessageSendingStatusEntity(MessageSendingType.VIDEO), known);
  }

  /** Describes a picked file. Some pickers return a path with double slashes, which are replaced. */
  static file(known: Known<'filePath' | 'fileName' | 'fileSize'>): MessageSendingStatusEntity {
    const filePath = known.filePath?.replaceAll('//', '/') ?? null;
    return Object.assign(new MessageSendingStatusEntity(MessageSendingType.FILE), known, { filePath });
  }
}
