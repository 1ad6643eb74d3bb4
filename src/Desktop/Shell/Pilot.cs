namespace Desktop.Shell;

/// <summary>Plays by a script, a frame at a time.</summary>
public sealed class Pilot(IReadOnlyList<PilotStep> steps, string shots)
{
    /// <summary>Every frame of a script takes this long in the game, however long it takes to draw.</summary>
    public const float FrameTime = 1f / 60;

    int next;
    int framesToWait;

    /// <summary>The picture that the script wants of the frame just drawn.</summary>
    public string? Picture { get; private set; }

    /// <summary>Goes on to the next frame; false when the script is over.</summary>
    public bool Advance()
    {
        Picture = null;
        if (framesToWait > 0 && --framesToWait > 0) return true;
        while (next < steps.Count)
        {
            var step = steps[next++];
            switch (step.Word)
            {
                case "wait":
                    framesToWait = (int)MathF.Ceiling(step.Number(0) / FrameTime);
                    return true;
                case "shot":
                    Picture = Path.Combine(shots, step.Values[0] + ".png");
                    return true;
            }
        }
        return false;
    }
}
