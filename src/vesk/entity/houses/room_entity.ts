import { int, list, optional, record, text } from '@/vesk_base/entity/record';

/** A photo of a room. */
export class AttachFiles extends record({ fileUrl: text, id: int, thumbnailUrl: text }) {}

export class DigitalHomeRoomEntity extends record({
  estateId: int,
  name: text,
  id: int,
  attachFiles: optional(list(() => AttachFiles)),
}) {
  get photos() {
    return this.attachFiles ?? [];
  }

  /** A copy that contains only these photos. */
  withPhotos(urls: readonly string[]): DigitalHomeRoomEntity {
    const attachFiles = urls.map(fileUrl => ({ fileUrl }));
    return DigitalHomeRoomEntity.fromJson({ ...this.toJson(), attachFiles });
  }
}
