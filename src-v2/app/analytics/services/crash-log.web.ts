/** The browser has no crash reports. */
export function sendLogToCrashReports() {}
