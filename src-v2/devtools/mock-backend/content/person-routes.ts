/*
 * Keeps what each person did with the content, under the id from the `x-person-id` header, and
 * answers questions about it. Reads fall back to an empty person, while acts without that header
 * are refused. An act passes the check for repeats, then its `change` returns only the fields that
 * differ, and these are stored together with the act's id.
 */
import { fieldsOf } from '@/api/codec/decoder';
import { createRoute, type MockRequest, refused } from '../mock-routes';
import { storedRecord } from '../stored-record';

/**
 * This one object stands in for everybody without a record. A `change` must return new lists and
 * objects, since altering these in place would reach all those people.
 */
const newPerson = {
  views: {} as Record<string, number>,
  /** Lists, so that an act that arrived twice would show. */
  likes: [] as string[],
  answers: [] as [mediaId: string, optionId: string][],
  closedPopups: [] as string[],
  tags: {} as object,
  channels: { sms: true, push: true, whatsapp: false, email: true } as object,
  actIds: [] as string[],
};
type Person = typeof newPerson;

/**
 * Beyond this the oldest id drops out, so an act repeated after 100 newer ones would count again.
 */
const REMEMBERED_ACTS = 100;

export const contentPeople = storedRecord<Record<string, Person>>('content_people', {});

const personIdOf = ({ headers }: MockRequest) => headers.get('x-person-id') ?? '';
export const personOf = (request: MockRequest) => contentPeople.get()[personIdOf(request)] ?? newPerson;

/** A route for something that a person did. An act whose id has been here before changes nothing. */
function actRoute(
  method: string,
  path: string,
  change: (person: Person, request: MockRequest) => Partial<Person>,
) {
  return createRoute(method, `/api/v2/${path}`, request => {
    if (!personIdOf(request)) return refused(400, 'NO_PERSON', 'The header x-person-id is missing');
    // The act's id is taken out of the body, or it would be stored among the channels, which merge
    // the whole body.
    const { actId, ...body } = request.body;
    const person = personOf(request);
    if (person.actIds.includes(String(actId))) return {};
    const actIds = [...person.actIds, String(actId)].slice(-REMEMBERED_ACTS);
    contentPeople.update({
      [personIdOf(request)]: { ...person, ...change(person, { ...request, body }), actIds },
    });
    return {};
  });
}

/**
 * For acts that are accepted without keeping their content. Their ids are still remembered.
 */
const unkept = () => ({});

export const personRoutes = [
  createRoute('GET', '/api/v2/person/channels', request => personOf(request).channels),
  createRoute('GET', '/api/v2/person/answers', request => Object.fromEntries(personOf(request).answers)),
  createRoute('GET', '/api/v2/person/media', request => {
    // Only the ids of viewed posts go out; the counts stay here for the panel's readout.
    const { views, likes } = personOf(request);
    return { viewed: Object.keys(views), liked: likes };
  }),
  actRoute('PUT', 'person/channels', ({ channels }, { body }) => ({ channels: { ...channels, ...body } })),
  actRoute('PUT', 'person/tags', ({ tags }, { body }) => ({ tags: { ...tags, ...fieldsOf(body.tags) } })),
  actRoute('PUT', 'person/device', unkept),
  actRoute('PUT', 'person/location', unkept),
  actRoute('POST', 'events', unkept),
  actRoute('POST', 'media/:id/view', ({ views }, { params: { id = '' } }) => ({
    views: { ...views, [id]: (views[id] ?? 0) + 1 },
  })),
  actRoute('PUT', 'media/:id/like', ({ likes }, { params: { id = '' } }) => ({ likes: [...likes, id] })),
  actRoute('PUT', 'media/:id/answer', ({ answers }, { params: { id = '' }, body }) => ({
    answers: [...answers, [id, String(body.optionIds)]],
  })),
  actRoute('PUT', 'popup/:id/viewed', ({ closedPopups }, { params: { id = '' } }) => ({
    closedPopups: [...closedPopups, id],
  })),
];
