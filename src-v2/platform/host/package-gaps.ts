/** The packages are made for phones and need no help there. */
export const fillPackageGaps = () => undefined;
