namespace Engine;

/// <summary>A running motion.</summary>
public class Tween;
