using System.Globalization;
using System.Runtime.CompilerServices;
using System.Text.Json.Serialization;

namespace Engine;

/// <summary>
/// Authored data with a name. Other assets refer to it by that name, and all of them hold the same object; written out in
/// place of the name, it belongs to that one place and has none.
/// </summary>
public abstract class ConfigurationAsset
{
    /// <summary>The last part of the name it was loaded by.</summary>
    [JsonIgnore]
    public string Name { get; set; } = "";

    /// <summary>Where it is written, for rules that look at many assets; nowhere if the program made it.</summary>
    [JsonIgnore]
    public AssetReport? Place { get; internal set; }

    public override string ToString() => Name.Length > 0 ? Name : GetType().Name;
}

/// <summary>Rules between several fields or several assets, asked when everything that belongs together is loaded.</summary>
public interface IValidated
{
    void Validate(AssetReport report);
}

/// <summary>Takes what an asset finds wrong with itself and adds file and line.</summary>
public sealed class AssetReport
{
    readonly JsonSource source;
    readonly long place;

    internal AssetReport(JsonSource source, long place) => (this.source, this.place) = (source, place);

    /// <summary>States what was expected; with a field's name the message points to its line.</summary>
    public void Error(string expected, string? field = null) =>
        source.Report(field == null ? place : source.Find(field, place), field, expected);

    public void Expect(bool right, string expected, string? field = null)
    {
        if (!right) Error(expected, field);
    }

    /// <summary>The same with a message that is put together only when it is needed.</summary>
    public void Expect(bool right, [InterpolatedStringHandlerArgument(nameof(right))] ref Expectation expected, string? field = null)
    {
        if (!right) Error(expected.ToString(), field);
    }

    [InterpolatedStringHandler]
    public ref struct Expectation
    {
        DefaultInterpolatedStringHandler text;

        public Expectation(int literalLength, int formattedCount, bool right, out bool isNeeded)
        {
            isNeeded = !right;
            if (isNeeded) text = new(literalLength, formattedCount, CultureInfo.InvariantCulture);
        }

        public void AppendLiteral(string value) => text.AppendLiteral(value);

        public void AppendFormatted<T>(T value) => text.AppendFormatted(value);

        public override string ToString() => text.ToStringAndClear();
    }
}
