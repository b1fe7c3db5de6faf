/** The category of products that are sold for a house. */
export const FOR_A_HOUSE = 10;

/** Whether products of a category are sent to a delivery address. */
export const isDelivered = (categoryTypeId: number) => categoryTypeId >= 1 && categoryTypeId <= 4;
