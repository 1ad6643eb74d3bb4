/*
 * Fills a store, flushes it and prints a line to tell the waiting test that a complete file
 * exists. Then it renews the time without end, until it is killed.
 */
namespace Engine.Tests;

/// <summary>What tests start as a program of its own, to kill it.</summary>
static class Program
{
    public const string WritePreferences = "--write-preferences";
    public const string WithoutPause = "--without-pause";
    public const int FillerKeys = 500;

    static void Main(string[] arguments)
    {
        // Anything but these three arguments ends the program without touching a folder.
        if (arguments is not [WritePreferences, var folder, var pace]) return;
        var store = new PreferenceStore(folder);
        for (var i = 0; i < FillerKeys; i++) store.SetInt($"filler{i}", i);
        store.SetString("time", DateTime.UtcNow.ToString("O"));
        store.Flush();
        Console.WriteLine("writing");
        while (true)
        {
            store.SetString("time", DateTime.UtcNow.ToString("O"));
            if (pace == WithoutPause) store.Flush();
            else Thread.Sleep(1);
        }
    }
}
