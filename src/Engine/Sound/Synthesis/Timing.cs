namespace Engine.Sound.Synthesis;

/// <summary>When the steps of a song fall, in seconds, with its lilt.</summary>
public sealed class Timing
{
    readonly Song song;
    readonly double[] starts;

    public Timing(Song song, int steps)
    {
        this.song = song;
        starts = new double[steps + 1];
        if (!song.Loop) starts[0] = 0.03; // room for a hand that comes early
        for (var i = 0; i < steps; i++) starts[i + 1] = starts[i] + 60 / song.Tempo.At(i / (double)song.Steps) / song.Beat;
    }

    public double End => starts[^1];

    public double At(double step)
    {
        var whole = Math.Min((int)step, starts.Length - 2);
        var late = step == whole ? song.Lilt[whole % song.Steps] : 0;
        return starts[whole] + (step - whole + late) * (starts[whole + 1] - starts[whole]);
    }
}
