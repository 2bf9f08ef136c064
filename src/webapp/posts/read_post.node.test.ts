import { expect, test } from 'vitest';
import { readPosts } from './read_post';

test('a field of the wrong type counts as missing, and the rest of its post stays', () => {
  const canvas_json = { objects: [] };
  const damaged = {
    post_id: 'post.1',
    version: 3,
    short_code: 5,
    owner: { person_id: 'person.1', display_name: {} },
    in_response_to_post: { post_id: 'post.2', main_content: { name: [] } },
    main_content: {
      name: 'Beans',
      text: {},
      num_pages: 1e10,
      pages: { objects: [null, { video_url: 5, canvas_json }] },
    },
  };
  expect(readPosts({ objects: [null, { post_id: 7 }, damaged] })).toEqual([
    {
      post_id: 'post.1',
      version: 3,
      owner: { person_id: 'person.1' },
      in_response_to_post: {
        post_id: 'post.2',
        main_content: { num_pages: 0, pages: { objects: [] } },
      },
      main_content: { name: 'Beans', num_pages: 1, pages: { objects: [{ canvas_json }] } },
    },
  ]);
});
