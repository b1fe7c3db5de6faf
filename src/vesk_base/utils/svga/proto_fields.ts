const NO_BYTES: Uint8Array = new Uint8Array();

/** One field of a protobuf message. A reader takes the form it expects and finds the other one at its default. */
interface ProtoField {
  no: number;
  number: number;
  bytes: Uint8Array;
}

/** Walks through the fields of a message in the order in which they were written. */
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
        if (at + length > message.length) throw new RangeError('A field reaches beyond its message');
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
