// A phone has all code at hand. `code-ahead.web.ts` is the browser's side.
