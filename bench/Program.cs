using System.Reflection;

// A measurement is a class named "...Bench" with a static Run. Arguments choose some of them by the beginning of their names.
var all = Assembly.GetExecutingAssembly().GetTypes().Where(type => type.Name.EndsWith("Bench")).OrderBy(type => type.Name);
foreach (var bench in all)
{
    if (args.Length > 0 && !args.Any(name => bench.Name.StartsWith(name, StringComparison.OrdinalIgnoreCase))) continue;
    bench.GetMethod("Run", BindingFlags.Static | BindingFlags.Public)!.Invoke(null, null);
}
Bench.Measure.End();
