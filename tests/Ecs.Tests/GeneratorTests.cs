/*
 * Runs the Ecs source generator in memory on small sources and checks its errors, its caching and
 * its text. Compile builds a compilation from strings, Driver wraps the generator, and Generated
 * joins the two to return the lines of one generated file. Tests of the output pick the telling
 * lines out of that text and compare them in order. Every compilation includes Tags, which
 * declares the two contexts.
 */
using Ecs.Generator;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;

namespace Ecs.Tests;

public sealed class GeneratorTests
{
    /// <summary>
    /// Kept as a source of its own, so it does not shift positions in the source under test.
    /// </summary>
    const string Tags = """
        using Ecs;
        public sealed class SeaAttribute() : ContextAttribute("Sea");
        public sealed class ShoreAttribute() : ContextAttribute("Shore");
        """;

    /// <summary>
    /// The assemblies of the running test process, which gives the compiled sources both the
    /// platform and the Ecs types they use.
    /// </summary>
    static readonly MetadataReference[] References =
        [.. ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator).Select(path => MetadataReference.CreateFromFile(path))];

    /// <summary>
    /// Each string becomes a separate syntax tree. A library needs no entry point.
    /// </summary>
    static CSharpCompilation Compile(params string[] sources) => CSharpCompilation.Create("world",
        sources.Select(source => CSharpSyntaxTree.ParseText(source, new CSharpParseOptions(LanguageVersion.Preview))),
        References,
        new CSharpCompilationOptions(OutputKind.DynamicallyLinkedLibrary));

    /// <summary>
    /// The language version has to match that of Compile, since Roslyn refuses a compilation with
    /// mixed versions. Step tracking is switched on because the caching test reads the reasons of
    /// the output steps.
    /// </summary>
    static GeneratorDriver Driver() => CSharpGeneratorDriver.Create([new EcsGenerator().AsSourceGenerator()],
        parseOptions: new CSharpParseOptions(LanguageVersion.Preview),
        driverOptions: new GeneratorDriverOptions(IncrementalGeneratorOutputKind.None, trackIncrementalGeneratorSteps: true));

    /// <summary>
    /// Each row gives the error's id, the exact text it must point at, and the declaration. ECS003
    /// stands for several shapes: not public, a constructor with a parameter, nested in a class, a
    /// record. In ECS007 Cargo and CargoComponent meet in one name once the suffix is dropped, and
    /// the later one is blamed. In ECS012 the two Cargo components differ in shape: one has a
    /// value, the other has none.
    /// </summary>
    [Theory]
    [InlineData("ECS001", "Cargo", "public sealed class Cargo : IComponent;")]
    [InlineData("ECS002", "Cargo", "[Sea] public sealed class Cargo;")]
    [InlineData("ECS003", "Cargo", "[Sea] sealed class Cargo : IComponent;")]
    [InlineData("ECS003", "Cargo", "[Sea] public sealed class Cargo(int weight) : IComponent { public int weight = weight; }")]
    [InlineData("ECS003", "Cargo", "public class Ship { [Sea] public sealed class Cargo : IComponent; }")]
    [InlineData("ECS003", "Cargo", "[Sea] public sealed record Cargo : IComponent;")]
    [InlineData("ECS004", "weight", "[Sea] public sealed class Cargo : IComponent { public int value; int weight; }")]
    [InlineData("ECS004", "weight", "[Sea] public sealed class Cargo : IComponent { public int weight { get; set; } }")]
    [InlineData("ECS005", "Cargo", "[Sea, Event(EventKind.Removed)] public sealed class Cargo : IComponent { public int value; }")]
    [InlineData("ECS006", "Cargo", "[Sea, Event<ShoreAttribute>] public sealed class Cargo : IComponent;")]
    [InlineData("ECS007", "CargoComponent", "[Sea] public sealed class Cargo : IComponent; namespace Deep { [Sea, Shore] public sealed class CargoComponent : IComponent; }")]
    [InlineData("ECS008", "SkyAttribute", "public sealed class SkyAttribute() : ContextAttribute(\"Air\");")]
    [InlineData("ECS009", "EnabledComponent", "[Sea] public sealed class EnabledComponent : IComponent;")]
    [InlineData("ECS010", "Cargo", "[Sea, Event, Event<SeaAttribute>] public sealed class Cargo : IComponent;")]
    [InlineData("ECS011", "\"Cargo\"", "[assembly: CleanupOrder(\"Sea\", \"Cargo\")] [Sea] public sealed class Cargo : IComponent;")]
    [InlineData("ECS012", "CopyComponents(\"Shore\", \"Sea\", \"Plans\")", "[assembly: CopyComponents(\"Shore\", \"Sea\", \"Plans\")] [Sea] public sealed class Cargo : IComponent; namespace Plans { [Shore] public sealed class CargoComponent : IComponent { public int value; } }")]
    public void A_wrong_declaration_is_an_error_where_it_stands(string id, string culprit, string declaration)
    {
        // The two line breaks put the declaration on the third line, which is 2 when counted from
        // zero as below.
        var source = "using Ecs;\n\n" + declaration;
        Driver().RunGeneratorsAndUpdateCompilation(Compile(Tags, source), out var output, out var errors);

        var error = Assert.Single(errors);
        Assert.Equal(id, error.Id);
        Assert.Equal(2, error.Location.GetLineSpan().StartLinePosition.Line);
        Assert.Equal(culprit, source.Substring(error.Location.SourceSpan.Start, error.Location.SourceSpan.Length));
        // The compilation now includes the generated code, so the one mistake must not bring
        // compiler errors with it.
        Assert.DoesNotContain(output.GetDiagnostics(), other => other.Severity == DiagnosticSeverity.Error);
    }

    /// <summary>
    /// The edits change a method body, push the declaration down by a remark, and change a field's
    /// type. Each search text occurs in just one of the sources, so a single place is edited.
    /// </summary>
    [Theory]
    [InlineData("{ }", "{ var loaded = 1; }", false)]
    [InlineData("[Sea", "// A remark moves the declaration.\n[Sea", false)]
    [InlineData("int value", "float value", true)]
    public void Only_a_changed_declaration_generates_anew(string before, string after, bool generates)
    {
        string[] sources =
        [
            Tags,
            "using Ecs;\n[Sea, Event] public sealed class Cargo : IComponent { public int value; }",
            "using Ecs;\npublic sealed class LoadSystem : IExecuteSystem { public void Execute() { } }",
        ];
        var first = Compile(sources);
        var edited = Compile([.. sources.Select(source => source.Replace(before, after))]);
        // The second run continues from the driver returned by the first. A new driver would have
        // nothing cached, and every output would count as new.
        var driver = Driver().RunGenerators(first).RunGenerators(edited);

        var reasons = driver.GetRunResult().Results.Single().TrackedOutputSteps
            .SelectMany(step => step.Value).SelectMany(step => step.Outputs).Select(output => output.Reason).ToArray();
        // Without this, the rows expecting no generation would pass on an empty list.
        Assert.NotEmpty(reasons);
        Assert.Equal(generates, reasons.Any(reason => reason is IncrementalStepRunReason.New or IncrementalStepRunReason.Modified));
    }

    [Fact]
    public void Components_are_numbered_by_full_name_without_regard_to_case()
    {
        // The names are chosen to catch a comparison that heeds case: by character code
        // "ActivateEvent" would come before "Activated", and "StatsDPS" before "StatsDescription".
        const string Components = """
            using Ecs;
            namespace Harbour.Parts
            {
                [Sea] public sealed class StatsDPSComponent : IComponent;
                [Sea] public sealed class StatsDescriptionComponent : IComponent;
                [Sea] public sealed class ActivateEventComponent : IComponent;
                [Sea] public sealed class ActivatedComponent : IComponent;
                [Sea, Event] public sealed class CargoComponent : IComponent;
                [Sea, Event] public sealed class RudderComponent : IComponent;
            }
            namespace Harbour { [Sea] public sealed class PartsList : IComponent; }
            """;
        // Cuts each constant down to "Name = number;".
        var names = Generated("SeaContext", Components).Where(line => line.Contains("const int")).Select(line => line.Trim()["public const int ".Length..]);
        // Namespaces count: everything in Harbour.Parts precedes Harbour.PartsList, as a dot sorts
        // before a letter. The generated listeners are sorted without a namespace, so
        // CargoListener comes before Harbour and RudderListener after it.
        Assert.Equal([
            "CargoListener = 0;", "Activated = 1;", "ActivateEvent = 2;", "Cargo = 3;", "Rudder = 4;", "StatsDescription = 5;", "StatsDPS = 6;",
            "PartsList = 7;", "RudderListener = 8;", "TotalComponents = 9;"], names);
    }

    [Fact]
    public void Cleanup_follows_the_given_order_then_the_names_and_destroys_last()
    {
        // Sink is listed first but destroys its entity, so it still goes last. Wave and Flash
        // follow the list; Bell and Echo are not in it and come by name, although Echo is declared
        // first.
        const string Components = """
            using Ecs;
            [assembly: CleanupOrder("Sea", "Sink", "Wave", "Flash")]
            [Sea, Cleanup(CleanupMode.RemoveComponent)] public sealed class EchoComponent : IComponent;
            [Sea, Cleanup(CleanupMode.RemoveComponent)] public sealed class FlashComponent : IComponent;
            [Sea, Cleanup(CleanupMode.RemoveComponent)] public sealed class BellComponent : IComponent;
            [Sea, Cleanup(CleanupMode.DestroyEntity)] public sealed class SinkComponent : IComponent;
            [Sea, Cleanup(CleanupMode.RemoveComponent)] public sealed class WaveComponent : IComponent;
            """;
        var list = Generated("SeaCleanup", Components).Where(line => line.Contains("Add(")).Select(line => line.Trim());
        // The last line is left out because it begins with Destroy and would not fit the slicing.
        Assert.Equal(["Wave", "Flash", "Bell", "Echo"], list.SkipLast(1).Select(line => line["Add(new Remove".Length..line.IndexOf("SeaSystem")]));
        Assert.Equal("Add(new DestroySinkSeaSystem(contexts));", list.Last());
    }

    [Fact]
    public void What_a_plan_declares_is_copied_if_the_ship_knows_it()
    {
        // Cargo matches by component name although the fields are called planned and weight. Price
        // has no counterpart in Sea, and Bell is in both contexts but outside Plans, so neither is
        // copied.
        const string Components = """
            using Ecs;
            [assembly: CopyComponents("Shore", "Sea", "Plans")]
            [Sea] public sealed class CargoComponent : IComponent { public int weight; }
            [Sea] public sealed class WaveComponent : IComponent;
            [Sea, Shore] public sealed class BellComponent : IComponent;
            namespace Plans
            {
                [Shore] public sealed class CargoComponent : IComponent { public int planned; }
                [Shore, Sea] public sealed class RudderComponent : IComponent;
                [Shore] public sealed class PriceComponent : IComponent { public int value; }
            }
            """;
        var copied = Generated("ShoreToSea", Components).Where(line => line.Contains("target.")).Select(line => line[line.IndexOf("target.")..]);
        // A component with a value is replaced by the source's value, a flag is set.
        Assert.Equal(["target.ReplaceCargo(source.cargo.planned);", "target.isRudder = true;"], copied);
    }

    /// <summary>
    /// Single makes the test fail if no generated file, or more than one, ends with the given name.
    /// </summary>
    static string[] Generated(string file, string components) => Driver().RunGenerators(Compile(Tags, components)).GetRunResult().GeneratedTrees
        .Single(tree => tree.FilePath.EndsWith(file + ".g.cs")).ToString().Split('\n');
}
