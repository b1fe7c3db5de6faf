const NO_BYTES: Uint8Array = new Uint8Array();

/** One field of a protobuf message. Its wire type decides whether `number` or `bytes` is set. */
interface ProtoField {
  no: number;
  number: number;
  bytes: Uint8Array;
}

/** Reads the fields of a protobuf message one after the other. Throws if the message is malformed. */
export function* protoFields(message: Uint8Array): Generator<ProtoField> {
  const view = new DataView(message.buffer, message.byteOffset, message.byteLength);
  let at = 0;

  const readVarint = () => {
    let value = 0;
    for (let factor = 1; ; factor *= 128) {
      const byte = view.getUint8(at++);
      value += (byte & 127) * factor;
      if (byte < 128) return value;
    }
  };

  while (at < message.length) {
    const tag = readVarint();
    const field: ProtoField = { no: Math.floor(tag / 8), number: 0, bytes: NO_BYTES };
    switch (tag % 8) {
      case 0:
        field.number = readVarint();
        break;
      case 1:
        field.number = view.getFloat64(at, true);
        at += 8;
        break;
      case 2: {
        const length = readVarint();
        if (at + length > message.length)
          throw new RangeError('A field is longer than the rest of its message');
        field.bytes = message.subarray(at, at + length);
        at += length;
        break;
      }
      case 5:
        field.number = view.getFloat32(at, true);
        at += 4;
        break;
      default:
        throw new TypeError(`Unknown wire type ${tag % 8}`);
    }
    yield field;
  }
}
