using System.Runtime.InteropServices;
using System.Runtime.Versioning;

namespace Desktop.Shell;

/// <summary>On Windows the program has no console of its own. What it prints goes to the one that it was called from.</summary>
[SupportedOSPlatform("windows")]
static partial class CallersConsole
{
    const uint Caller = uint.MaxValue;

    /// <summary>Call before anything is printed. Output that goes to a file or another program stays as it is.</summary>
    public static void Join()
    {
        if (Console.OpenStandardOutput() == Stream.Null) Attach(Caller);
    }

    [LibraryImport("kernel32.dll", EntryPoint = "AttachConsole")]
    private static partial int Attach(uint process);
}
