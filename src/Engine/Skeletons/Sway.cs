namespace Engine;

/// <summary>How far cloaks, plumes and flags lag behind when their figure starts, stops or turns. Steady motion leaves them alone.</summary>
struct Sway
{
    const float DegreesForSpeed = 7, Most = 32, Stiffness = 90, Damping = 8, Settling = 3.5f;

    float steady, speed;

    /// <summary>In degrees; a hanging thing swings back by this much.</summary>
    public float Angle { get; private set; }

    /// <param name="way">What the figure has moved in the direction it faces.</param>
    public void Feel(float way, float seconds)
    {
        var now = way / seconds;
        steady += (now - steady) * MathF.Min(Settling * seconds, 1);
        if (Angle == 0 && speed == 0 && MathF.Abs(now - steady) < .01f) return;
        var wanted = Math.Clamp((now - steady) * DegreesForSpeed, -Most, Most);
        speed += ((wanted - Angle) * Stiffness - speed * Damping) * seconds;
        Angle = Math.Clamp(Angle + speed * seconds, -Most, Most);
        if (MathF.Abs(Angle) + MathF.Abs(speed) < .05f) (Angle, speed) = (0, 0);
    }
}
