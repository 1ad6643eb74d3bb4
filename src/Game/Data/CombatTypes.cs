namespace Game.Runtime.Data;

public enum DamageType { Undefined, Physical, Magical, Pure }

/// <summary>Whether a hit strikes its target only, or the opponents around it too.</summary>
public enum HitType { Single, Area }
