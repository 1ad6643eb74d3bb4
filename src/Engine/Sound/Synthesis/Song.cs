namespace Engine.Sound.Synthesis;

/// <summary>A piece of music: chords and parts in the notation that <see cref="Score"/> reads.</summary>
public sealed class Song
{
    public string Title = "", Key = "", Class = "music";
    public double Level;
    /// <summary>Beats a minute; the points of a moving tempo are bars.</summary>
    public Curve Tempo = 60;
    /// <summary>Steps (columns of the notation) in a bar and in a beat.</summary>
    public int Steps = 6, Beat = 3;
    public bool Loop;
    /// <summary>Steps that come late, in parts of a step, and steps that are softer, in dB.</summary>
    public Numbers Lilt = new(0), Accents = new(0);
    public string Room = "hall";
    public Filter[] Chain = [];
    /// <summary>The sections in the order in which they are played.</summary>
    public string Arrange = "";
    /// <summary>Bars with a name, to be used in any part.</summary>
    public Dictionary<string, string> Patterns = [];
    public Dictionary<string, Part> Band = [];
    /// <summary>For each section its chords and what each part plays.</summary>
    public Dictionary<string, Dictionary<string, string>> Sections = [];
    /// <summary>Recordings to make, each of some of the parts; without any, the song is one recording of every part.</summary>
    public Dictionary<string, Mix> Mixes = [];
}

/// <summary>One musician: an instrument, its place in the room, and the hand that plays it.</summary>
public sealed class Part
{
    public string Plays = "";
    public double Gain, Pan, Wet = -12;
    /// <summary>Where the voices of the chords lie, and how many there are.</summary>
    public string Range = "D3 A4";
    public int Voices = 4;
    /// <summary>Octaves above what is written.</summary>
    public int Octave;
    /// <summary>Milliseconds of human timing, dB of human touch, milliseconds between the strings of a chord.</summary>
    public double Loose = 7, Touch = 1.2, Strum = 14;
}

public sealed class Mix
{
    public double Level;
    /// <summary>Names of the parts, each perhaps with dB: "lute bass:-3".</summary>
    public string Parts = "";
}

/// <summary>The same layers as an effect has, with pitches as multiples of the note, or a kit of strokes by letter.</summary>
public sealed class Instrument
{
    public Layer[] Layers = [];
    /// <summary>Notes without a rest between them are one breath.</summary>
    public bool Legato;
    /// <summary>Seconds in which a string is damped at the end of its note; 0 lets it ring.</summary>
    public double Damp;
    public Filter[] Chain = [];
    public Dictionary<string, Layer[]> Kit = [];
}
