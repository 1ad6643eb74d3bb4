namespace Engine;

sealed class LocalAppServices(LocalServiceSettings settings, Errands errands) : IAppServices
{
    public object? DefaultInstance { get; private set; }

    public void CheckDependencies(Action<DependencyStatus> answered) => errands.After(settings.StartSeconds, () =>
    {
        var missing = settings.Fails(ServiceFaults.AppDependencies);
        if (!missing) DefaultInstance = this;
        answered(missing ? DependencyStatus.Missing : DependencyStatus.Available);
    });

    public void Initialize(string environment, Action succeeded, Action<string> failed) => errands.After(settings.StartSeconds, () =>
    {
        if (settings.Fails(ServiceFaults.AppStart)) failed($"The environment \"{environment}\" does not answer");
        else succeeded();
    });
}
