namespace Engine.Sound;

/// <summary>Music for a place or a moment.</summary>
/// <param name="Songs">Take turns, also from one visit to the next.</param>
/// <param name="Bed">What lies under the music and belongs to the effects: the sea.</param>
public sealed record Playlist(PlaylistSong[] Songs, Cue? Bed);

/// <param name="Fierce">The same bars for wilder moments, or none: it takes over as the heat rises.</param>
public sealed record PlaylistSong(Cue Calm, Cue? Fierce = null);
