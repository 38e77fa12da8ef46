/** The channels of the live area. */
export const streamChannels = [
  create('liamontes', 'Lía Montes', 'UCquorvelLiaMontes000001', ['Ranked', 'Español'], 300, true),
  create('nightshard', 'NightShard', 'UCquorvelNightShard00002', ['Tips'], 200),
  create('gordopro', 'El Gordo Pro', 'UCquorvelGordoPro0000003', ['Humor', 'Español'], 150),
  create('bia_arena', 'Bia na Arena', 'UCquorvelBiaArena0000004', ['Português'], 100),
  create('shardfalltv', 'Shardfall TV', 'UCquorvelShardfallTv0005', ['Torneos', '24/7'], 90),
  create('old_drone', 'Old Drone', 'UCquorvelOldDrone0000006', [], 10),
];

/**
 * A function declaration is hoisted, which lets the list above call it while the module loads. An
 * arrow function in a constant would throw there.
 */
function create(
  id: string,
  display_name: string,
  youtube_channel_id: string,
  tags_display: readonly string[],
  sort_order: number,
  featured = false,
) {
  return {
    id,
    handle: `@${id}`,
    display_name,
    youtube_channel_id,
    avatar_url: `https://media.quorvel.example/channels/${id}.webp`,
    tags_display,
    tags: tags_display,
    featured,
    always_on: id === 'shardfalltv',
    enabled: true,
    sort_order,
  };
}
