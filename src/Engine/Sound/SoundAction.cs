using System.Text.Json.Serialization;
using Engine.Sound.Synthesis;

namespace Engine.Sound;

public enum SoundActionKind { Play, Stop, Music, Dim, Heat }

/// <summary>
/// One thing that a sound event does: "play hum -3 after 0.2 for 8" (dB, seconds), "stop charge" (a sound or a class),
/// "music battle over 2" (a playlist or off), "dim 9" (the music, in dB), "heat 0.1" (the battle gets wilder).
/// </summary>
[JsonConverter(typeof(WrittenConverter<SoundAction>))]
public sealed record SoundAction(SoundActionKind Kind, string Name, float Value, float Seconds, float Longest = 0) : IWritten<SoundAction>
{
    public static SoundAction Parse(string text)
    {
        var words = Numbers.Words(text);
        if (words.Length < 2 || !Enum.TryParse<SoundActionKind>(words[0], ignoreCase: true, out var kind))
            throw new FormatException($"'{text}': expected play, stop, music, dim or heat, and a name or number");
        var numeric = kind is SoundActionKind.Dim or SoundActionKind.Heat;
        var value = numeric ? (float)Numbers.Number(words[1]) : 0;
        var seconds = kind switch { SoundActionKind.Stop => 0.15f, SoundActionKind.Music => 1.5f, _ => 0 };
        var longest = 0f;
        for (var i = 2; i < words.Length; i++)
        {
            if (kind == SoundActionKind.Play && words[i][0] is '+' or '-') value = (float)Numbers.Number(words[i]);
            else if (words[i] == (kind == SoundActionKind.Play ? "after" : "over") && i + 1 < words.Length) seconds = (float)Numbers.Number(words[++i]);
            else if (kind == SoundActionKind.Play && words[i] == "for" && i + 1 < words.Length) longest = (float)Numbers.Number(words[++i]);
            else throw new FormatException($"'{text}': '{words[i]}' is not understood");
        }
        return new SoundAction(kind, numeric ? "" : words[1], value, seconds, longest);
    }
}
