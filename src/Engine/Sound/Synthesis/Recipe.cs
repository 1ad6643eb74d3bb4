using System.Text.Json.Serialization;

namespace Engine.Sound.Synthesis;

/// <summary>How an effect is made: layers that sound together, in a room, at the loudness of its class.</summary>
public sealed class Recipe
{
    public string Class = "";
    /// <summary>dB away from the loudness of the class.</summary>
    public double Level;
    public int Variants = 1;
    public Vary Vary = new();
    public string Room = "";
    /// <summary>dB of the room's answer against the sound itself.</summary>
    public double Wet = -14;
    public Filter[] Chain = [];
    /// <summary>Seconds of a seamless loop; 0 plays once.</summary>
    public double Loop;
    public bool Stereo;
    /// <summary>Semitones by which plays in quick succession climb, for what adds up: coins, mana.</summary>
    public Numbers Streak = new(0);
    public Layer[] Layers = [];
}

/// <summary>One part of a sound: something that vibrates, how it starts and fades, and what it passes through.</summary>
public sealed class Layer
{
    /// <summary>sine, triangle, saw, pulse, tone (a list of harmonics), white, pink, brown, crackle, or a material that is struck.</summary>
    public string Source = "sine";
    /// <summary>Seconds after the start of the sound.</summary>
    public double At;
    public Curve Pitch = 440;
    /// <summary>dB of the loudest moment. Layers are levelled first, so that numbers compare.</summary>
    public double Gain;
    public double Attack = 0.001, Hold;
    /// <summary>Seconds to fall by 60 dB.</summary>
    public double Decay = 0.2;
    /// <summary>An extra level line, 0 to 1.</summary>
    public Curve? Shape;
    public Filter[] Chain = [];
    public Wobble? Vibrato, Tremolo;
    public Wander? Wander;
    public Modulation? Fm;
    public Repeat? Repeat;
    public double Pan;
    /// <summary>For tone: levels of the harmonics in dB.</summary>
    public Numbers Harmonics = new(0);
    /// <summary>For tone: how much duller the soft moments are.</summary>
    public double Bright = 0.3;
    /// <summary>For pulse: the part of a turn that is up.</summary>
    public double Width = 0.5;
    /// <summary>For crackle: grains a second.</summary>
    public Curve Density = 60;
    /// <summary>For struck materials: the frequency at which the striker stops giving energy.</summary>
    public double Hard = 6000;
    /// <summary>In instruments: sounds as long as the note is held.</summary>
    public bool Sustain;
    /// <summary>In loops: sounds all the way round.</summary>
    public bool Steady;
}

/// <summary>Vibrato in semitones or tremolo in dB, that many turns a second, growing after a delay.</summary>
public sealed class Wobble
{
    public double Rate = 5, Depth = 0.2, Delay;
}

/// <summary>Slow random drift: semitones of pitch and dB of level, with about Rate turns a second.</summary>
public sealed class Wander
{
    public double Rate = 2, Pitch, Level;
}

/// <summary>A second sine at Ratio times the pitch that bends the first.</summary>
public sealed class Modulation
{
    public double Ratio = 1;
    public Curve Depth = 1;
}

/// <summary>More strikes of the same layer. Every is the gap, Pace multiplies it each time, Steps are semitones in turn.</summary>
public sealed class Repeat
{
    public int Count = 2;
    public double Every = 0.1, Pace = 1;
    /// <summary>How far each strike may lie off: parts of the gap, semitones, and left or right.</summary>
    public double Loose, Scatter, Wide;
    /// <summary>dB added with every strike.</summary>
    public double Fade;
    public Numbers Steps = new(0);
}

/// <summary>How far two variants may lie apart: semitones, dB, and parts of one for time and filters.</summary>
public sealed class Vary
{
    public double Pitch = 0.3, Gain = 0.8, Time = 0.04, Tone = 0.06;
}

/// <summary>Size 1 is a courtyard. Decay is the time to fall by 60 dB, Tone and Low where the room turns dark and thin.</summary>
public sealed class Room
{
    public double Size = 1, Decay = 0.5, Tone = 4000, Gap = 0.008, Low = 180;
}

/// <summary>What a struck body is made of: its modes "ratio:dB", or a string with harmonics.</summary>
public sealed class Material
{
    public string Modes = "";
    public int Harmonics;
    /// <summary>For strings: where they are plucked, how fast harmonics weaken, how much their stiffness sharpens them.</summary>
    public double Pick = 0.2, Slope = 1, Stiff;
    /// <summary>How much faster high modes fade.</summary>
    public double Damp = 0.6;
    /// <summary>Cents between the two halves of a mode.</summary>
    public double Beat;
    /// <summary>The most dB by which each mode of each strike varies at random.</summary>
    public double Uneven;
}

/// <summary>How loud a class of sounds is, and how it behaves in a crowd.</summary>
public sealed class SoundClass
{
    /// <summary>The name under which the class is written.</summary>
    [JsonIgnore]
    public string Name = "";
    /// <summary>Loudness of the loudest 400 ms of an effect, or of the whole of a loop or piece of music.</summary>
    public double Lufs;
    /// <summary>How many sound at once; the oldest gives way.</summary>
    public int Voices = 4;
    /// <summary>Seconds before the same sound may start again, and the share of them by which that may be longer at random.</summary>
    public double Gap, Loose;
    /// <summary>dB that music and sea step back meanwhile.</summary>
    public double Duck;
    /// <summary>dB that all effects step back meanwhile, but for the near ones. Of several such sounds only the newest stays in front.</summary>
    public double Hush;
    /// <summary>No song and no warning begins while it sounds.</summary>
    public bool Solo;
    /// <summary>Heard equally from everywhere, and clear while the low-pass muffles the rest.</summary>
    public bool Near;
    /// <summary>Falls silent and waits while the mixer is paused.</summary>
    public bool Pauses;
}

/// <summary>What all recipes share.</summary>
public sealed class SoundStyle
{
    public Dictionary<string, SoundClass> Classes = [];
    public Dictionary<string, Room> Rooms = [];
    public Dictionary<string, Material> Materials = [];
}
