namespace Engine.Sound;

/// <summary>Music for a place or a moment.</summary>
/// <param name="Calm">What plays, round and round.</param>
/// <param name="Fierce">The same bars for wilder moments, or none: it takes over as the heat rises.</param>
/// <param name="Bed">What lies under the music and belongs to the effects: the sea.</param>
public sealed record Playlist(string Name, Cue? Calm, Cue? Fierce, Cue? Bed);
