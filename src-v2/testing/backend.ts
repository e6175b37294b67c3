import { wait } from '@/app/async/wait';
import { replaceExchange } from '@/app/http/exchange';
import { mockExchange } from '@/devtools/mock-backend/mock-exchange';

/** A request that the app has made. */
export interface Sent {
  /** Method and path: "POST /rideBooking/b-1/cancel". */
  call: string;
  query: Record<string, string>;
  headers: Headers;
  /** Parsed where it is JSON. */
  // biome-ignore lint/suspicious/noExplicitAny: tests reach into bodies of every kind
  body: any;
}

type Reply = object | Response;
/** Data, a `Response`, or a function that makes one of them. */
type Answer = Reply | ((sent: Sent) => Reply | Promise<Reply>);

/** A request that waits until the test answers it. */
interface Held extends Sent {
  answer(reply: Reply): void;
}

/** An answer: the backend refuses. */
export const refusal = (status = 400, errorCode?: string, errorMessage?: string) =>
  new Response(JSON.stringify({ errorCode, errorMessage }), { status });

/** An answer: the request doesn't get through. */
export const noNetwork = (): never => {
  throw new TypeError('Network request failed');
};

let requests: Sent[] = [];
let ownAnswers: { pattern: string; answers: Answer[] }[] = [];
let delays: { pattern: string; ms: number }[] = [];
let reword: ((json: unknown) => unknown) | undefined;

/** In "GET /ride/:id/status" a segment after a colon stands for any; "*" stands for every call. */
function matches(pattern: string, { call }: Sent) {
  const [wanted, given] = [pattern.split('/'), call.split('/')];
  const isSame = (segment: string, i: number) => segment.startsWith(':') || segment === given[i];
  return pattern === '*' || (wanted.length === given.length && wanted.every(isSame));
}

async function read(request: Request): Promise<Sent> {
  const { pathname, searchParams } = new URL(request.url);
  const text = await request.clone().text();
  const isJson = /^[{[]/.test(text);
  return {
    call: `${request.method} ${pathname}`,
    query: Object.fromEntries(searchParams),
    headers: request.headers,
    body: isJson ? JSON.parse(text) : text || undefined,
  };
}

/** The mock's answer as another backend would give it. */
async function reworded(response: Response): Promise<Response> {
  const text = reword && response.ok ? await response.clone().text() : '';
  if (!reword || !/^[{[]/.test(text)) return response;
  return new Response(JSON.stringify(reword(JSON.parse(text))), { headers: response.headers });
}

async function respond(request: Request): Promise<Response> {
  const sent = await read(request);
  requests.push(sent);
  const { answers = [] } = ownAnswers.findLast(({ pattern }) => matches(pattern, sent)) ?? {};
  const answer = answers.length > 1 ? answers.shift() : answers[0];
  const delay = delays.findLast(({ pattern }) => matches(pattern, sent));
  if (delay) await wait(delay.ms);
  if (!answer) return reworded(await mockExchange(request));
  const reply = typeof answer === 'function' ? await answer(sent) : answer;
  return reply instanceof Response ? reply.clone() : new Response(JSON.stringify(reply));
}

/** The mock backend as a test sees it. It answers every call for which the test has no answer of its own. */
export const backend = {
  /**
   * Answers a call in the mock's place. Several answers are given in turn, the last one to all further
   * requests. Without any, the mock answers the call again.
   */
  answer: (pattern: string, ...answers: Answer[]) => void ownAnswers.push({ pattern, answers }),
  /** Makes the answers to a call take longer. */
  delay: (pattern: string, ms: number) => void delays.push({ pattern, ms }),
  /** Changes all that the mock answers. */
  reword(change: typeof reword) {
    reword = change;
  },
  /**
   * Keeps a call's requests waiting, for tests of what arrives late or out of
   * order. The list grows as they come.
   */
  hold(pattern: string): readonly Held[] {
    const held: Held[] = [];
    backend.answer(pattern, sent => new Promise<Reply>(answer => held.push({ ...sent, answer })));
    return held;
  },

  sent: (pattern = '*') => requests.filter(sent => matches(pattern, sent)),
  calls: (pattern = '*') => backend.sent(pattern).map(({ call }) => call),
  bodies: (pattern = '*') => backend.sent(pattern).map(({ body }) => body),
  forgetSent() {
    requests = [];
  },
};

/** Sends the app's calls here, with nothing left of an earlier test. */
export function connectBackend() {
  requests = [];
  ownAnswers = [];
  delays = [];
  reword = undefined;
  replaceExchange(respond);
}
