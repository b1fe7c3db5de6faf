/** The category of products that belong to a house. */
export const FOR_A_HOUSE = 10;

/** Whether products of a category go to a delivery address. */
export const isDelivered = (categoryTypeId: number) => categoryTypeId >= 1 && categoryTypeId <= 4;
