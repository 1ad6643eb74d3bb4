/*
 * Answers the dependency check and the start of an environment after StartSeconds, by the faults
 * set when that delay ends, not when the call was made.
 */
namespace Engine;

sealed class LocalAppServices(LocalServiceSettings settings, DelayedCalls delayed) : IAppServices
{
    public object? DefaultInstance { get; private set; }

    public void CheckDependencies(Action<DependencyStatus> answered) => delayed.After(settings.StartSeconds, () =>
    {
        var missing = settings.Fails(ServiceFaults.AppDependencies);
        // Set before the answer goes out, so the callback already finds the instance.
        if (!missing) DefaultInstance = this;
        answered(missing ? DependencyStatus.Missing : DependencyStatus.Available);
    });

    public void Initialize(string environment, Action succeeded, Action<string> failed) => delayed.After(settings.StartSeconds, () =>
    {
        if (settings.Fails(ServiceFaults.AppStart)) failed($"The environment \"{environment}\" does not answer");
        else succeeded();
    });
}
