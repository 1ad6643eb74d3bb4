/*
 * Runs one graph scan at a time as a routine on the latest created view, and shows its progress
 * through the static IsScanning, which ScanProcessSystem polls.
 */
using Engine;

namespace Game.Runtime.Features.GameFeatures.NavigationFeature;

/// <summary>Scans the island's navigation graph, spread over frames.</summary>
public sealed class PathfinderView : Component
{
    static PathfinderView? current;

    public static bool IsScanning { get; private set; }

    public static void ScanAsync()
    {
        if (IsScanning || !current.Exists() || current.GetComponent<NavigationGraph>() is not { } graph) return;
        current.StartRoutine(Scan(graph));
    }

    static IEnumerator<IWait?> Scan(NavigationGraph graph)
    {
        IsScanning = true;
        foreach (var _ in graph.ScanSteps()) yield return null;
        IsScanning = false;
    }

    protected override void OnCreated()
    {
        current = this;
        // Static state outlives a view: a scan cut short would otherwise block later ones.
        IsScanning = false;
    }
}
