import { MyHouseApi } from '../../api/houses/estate_apis';
import { QueryRoomInfoByEstateIdApi } from '../../api/houses/room_apis';
import { EstateEntity } from '../../entity/houses/estate_entity';
import { DigitalHomeRoomEntity } from '../../entity/houses/room_entity';

// Data for the example arguments in `routes.tsx`.

export const firstHouse = async () => (await new MyHouseApi().start()).result?.[0] ?? new EstateEntity();

export const firstHouseId = async () => (await firstHouse()).id ?? 0;

export async function firstRoom() {
  const { result } = await new QueryRoomInfoByEstateIdApi().start({ estateId: await firstHouseId() });
  return result?.[0] ?? new DigitalHomeRoomEntity();
}
