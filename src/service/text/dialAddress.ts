/** The address of a link that dials the number. */
export const dialAddress = (phone: string | undefined) => `tel:${phone?.replace(/[^\d+,-]/g, '') ?? ''}`
