/** True in the browser window that only shows the phone's window. */
export const isDesk = false;
