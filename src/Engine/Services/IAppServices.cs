namespace Engine;

public enum DependencyStatus { Available, Missing }

/// <summary>The platform that an app registers with.</summary>
public interface IAppServices
{
    /// <summary>The registered app; none before its dependencies were found available.</summary>
    object? DefaultInstance { get; }

    void CheckDependencies(Action<DependencyStatus> answered);

    /// <summary>Signs in to the online side, which the platform store needs; the environment keeps trial runs apart from real ones.</summary>
    void Initialize(string environment, Action succeeded, Action<string> failed);
}
