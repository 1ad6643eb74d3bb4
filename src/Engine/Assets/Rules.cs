using System.Collections;

namespace Engine;

/// <summary>A rule that the value of a configuration field has to keep. Own rules derive from it.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public abstract class RuleAttribute : Attribute
{
    /// <summary>What was expected and found instead, or nothing if the value is right.</summary>
    public abstract string? Explain(object? value);
}

/// <summary>The field must be written, with something in it.</summary>
public sealed class RequiredAttribute : RuleAttribute
{
    public override string? Explain(object? value) => value is null or "" ? "expected a value, found none" : null;
}

/// <summary>How many entries a list needs.</summary>
public sealed class CountAttribute(int from, int to = int.MaxValue) : RuleAttribute
{
    public override string? Explain(object? value)
    {
        var count = value is ICollection list ? list.Count : 0;
        if (count >= from && count <= to) return null;
        return $"expected {(from == to ? from : to == int.MaxValue ? $"at least {from}" : $"{from} to {to}")} entries, found {count}";
    }
}

/// <summary>A rule for a number, or for each number of a list.</summary>
public abstract class NumberRuleAttribute : RuleAttribute
{
    protected abstract string Expected { get; }

    protected abstract bool Allows(double number);

    public sealed override string? Explain(object? value)
    {
        if (value is IEnumerable list and not string)
        {
            foreach (var item in list)
                if (Explain(item) is { } broken) return broken;
            return null;
        }
        // A float's digits count, not the nearest double that its bits stand for: 0.1 is no more than 0.1.
        var number = value switch
        {
            float single => double.Parse(single.ToString(null, null)),
            IConvertible other and not string => other.ToDouble(null),
            _ => double.NaN,
        };
        return double.IsNaN(number) || Allows(number) ? null : FormattableString.Invariant($"expected {Expected}, found {value}");
    }
}

/// <summary>Both limits are allowed values.</summary>
public sealed class RangeAttribute(double from, double to = double.PositiveInfinity) : NumberRuleAttribute
{
    protected override string Expected => double.IsPositiveInfinity(to)
        ? FormattableString.Invariant($"at least {from}")
        : FormattableString.Invariant($"{from} to {to}");

    protected override bool Allows(double number) => number >= from && number <= to;
}

/// <summary>More than 0: for divisors, durations and sizes.</summary>
public sealed class PositiveAttribute : NumberRuleAttribute
{
    protected override string Expected => "more than 0";

    protected override bool Allows(double number) => number > 0;
}
