using Engine;
using Game.Runtime.Data;

namespace Game.Runtime.Core;

/// <summary>The entry object through which the engine drives the game. The scene holds exactly one.</summary>
public sealed class GameCore : Component, IEntry
{
    Systems _gameCoreSystems = null!;

    public void Initialize() => _gameCoreSystems.Initialize();

    public void Execute() => _gameCoreSystems.Execute();

    public void Cleanup() => _gameCoreSystems.Cleanup();

    public void TearDown() => _gameCoreSystems.TearDown();

    public string? SourceOf(Exception error) => error.FailingSystem();

    protected override void OnCreated()
    {
        // The profile comes first: whether this is a first launch is decided before anybody writes a key.
        StorageData.Install();
        Time.ResetAll();
        _gameCoreSystems = new GameCoreSystems(Contexts.sharedInstance);
    }
}
