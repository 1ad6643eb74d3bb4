namespace Ecs;

public interface ISystem;

public interface IInitializeSystem : ISystem
{
    void Initialize();
}

public interface IExecuteSystem : ISystem
{
    void Execute();
}

public interface ICleanupSystem : ISystem
{
    void Cleanup();
}

public interface ITearDownSystem : ISystem
{
    void TearDown();
}

/// <summary>
/// An ordered list of systems. Each step runs, in the order of adding, the members that have it; a nested list
/// runs its own members at its place. An error ends the step, and <see cref="SystemFault.FailingSystem"/> tells
/// whoever catches it which system it came from.
/// </summary>
public class Systems : IInitializeSystem, IExecuteSystem, ICleanupSystem, ITearDownSystem
{
    IInitializeSystem[] initializeSystems = [];
    IExecuteSystem[] executeSystems = [];
    ICleanupSystem[] cleanupSystems = [];
    ITearDownSystem[] tearDownSystems = [];

    // Bound once: an interface call that meets hundreds of classes at one place has to look its method up every time.
    Action[] executeSteps = [];

    public Systems Add(ISystem system)
    {
        if (system is IInitializeSystem initialize)
            initializeSystems = [.. initializeSystems, initialize];
        if (system is IExecuteSystem execute)
        {
            executeSystems = [.. executeSystems, execute];
            executeSteps = [.. executeSteps, execute.Execute];
        }
        if (system is ICleanupSystem cleanup)
            cleanupSystems = [.. cleanupSystems, cleanup];
        if (system is ITearDownSystem tearDown)
            tearDownSystems = [.. tearDownSystems, tearDown];
        return this;
    }

    public void Initialize() => Run(initializeSystems, static system => system.Initialize());

    public void Execute()
    {
        if (SystemTimings.Current != null)
        {
            Run(executeSystems, static system => SystemTimings.Current!.Execute(system));
            return;
        }
        var steps = executeSteps;
        var i = 0;
        try
        {
            for (; i < steps.Length; i++)
                steps[i]();
        }
        catch (Exception error) when (error.Blame(executeSystems[i])) { }
    }

    public void Cleanup() => Run(cleanupSystems, static system => system.Cleanup());

    public void TearDown() => Run(tearDownSystems, static system => system.TearDown());

    static void Run<TSystem>(TSystem[] systems, Action<TSystem> step) where TSystem : class, ISystem
    {
        var i = 0;
        try
        {
            for (; i < systems.Length; i++)
                step(systems[i]);
        }
        catch (Exception error) when (error.Blame(systems[i])) { }
    }
}

/// <summary>The list of a feature's systems: its table of contents.</summary>
public class Feature : Systems;
