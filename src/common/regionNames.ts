/** Province and city as they are read: a municipality, which is both, is named once. */
export const provinceAndCity = <Name>(province: Name, city: Name) => [...new Set([province, city])]
