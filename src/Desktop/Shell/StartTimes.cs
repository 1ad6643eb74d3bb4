using System.Diagnostics;

namespace Desktop.Shell;

/// <summary>What happened when between the start of the process and the first picture.</summary>
static class StartTimes
{
    static readonly DateTime Began = Process.GetCurrentProcess().StartTime;
    static readonly List<(double Seconds, string What)> Marks = [];

    public static void Mark(string what)
    {
        lock (Marks) Marks.Add(((DateTime.Now - Began).TotalSeconds, what));
    }

    public static void Print()
    {
        lock (Marks)
            foreach (var (seconds, what) in Marks) Console.WriteLine(FormattableString.Invariant($"{seconds * 1000,6:0} ms  {what}"));
    }
}
