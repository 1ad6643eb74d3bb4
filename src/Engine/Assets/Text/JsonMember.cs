using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text;
using System.Text.Json.Serialization;

namespace Engine;

/// <summary>
/// A field or property that stands in the text: public ones that can be set, and others marked <c>[JsonInclude]</c>;
/// not those marked <c>[JsonIgnore]</c>.
/// </summary>
sealed class JsonMember
{
    readonly FieldInfo? own;
    readonly PropertyInfo? property;
    readonly bool acceptsNull;
    JsonFormat? format;

    JsonMember(MemberInfo member)
    {
        own = member as FieldInfo;
        property = member as PropertyInfo;
        Name = member.Name;
        Utf8Name = Encoding.UTF8.GetBytes(Name);
        Rules = member.GetCustomAttributes<RuleAttribute>().ToArray();
        IsRequired = Array.Exists(Rules, rule => rule is RequiredAttribute) || member.IsDefined(typeof(RequiredMemberAttribute));
        acceptsNull = !Type.IsValueType || Nullable.GetUnderlyingType(Type) != null;
    }

    public string Name { get; }
    public byte[] Utf8Name { get; }
    public RuleAttribute[] Rules { get; }
    public bool IsRequired { get; }
    public JsonFormat Format => format ??= JsonFormat.Of(Type);

    /// <summary>A saved record may have gaps anywhere, authored data only where the declaration allows for one.</summary>
    public bool MayBeNull(bool isAuthored) => acceptsNull && (!isAuthored || Nullability.WriteState != NullabilityState.NotNull);

    NullabilityInfo Nullability => own != null ? new NullabilityInfoContext().Create(own) : new NullabilityInfoContext().Create(property!);

    Type Type => own?.FieldType ?? property!.PropertyType;

    public object? Get(object owner) => own != null ? own.GetValue(owner) : property!.GetValue(owner);

    public void Set(object owner, object? value)
    {
        if (own != null) own.SetValue(owner, value);
        else property!.SetValue(owner, value);
    }

    public bool Fits(ParameterInfo parameter) => Name.Equals(parameter.Name, StringComparison.OrdinalIgnoreCase);

    /// <summary>Base classes first, each in the order of declaration.</summary>
    public static JsonMember[] Of(Type type, ConstructorInfo? constructor)
    {
        var members = new List<JsonMember>();
        var line = new Stack<Type>();
        for (var at = type; at != null && at != typeof(object) && at != typeof(ValueType); at = at.BaseType) line.Push(at);
        var parameters = constructor?.GetParameters() ?? [];

        const BindingFlags declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        foreach (var part in line)
        {
            foreach (var field in part.GetFields(declared))
                if (Takes(field, field.IsPublic)) members.Add(new(field));
            foreach (var property in part.GetProperties(declared))
            {
                var isParameter = Array.Exists(parameters, p => property.Name.Equals(p.Name, StringComparison.OrdinalIgnoreCase));
                var isOpen = property.GetMethod is { IsPublic: true } && (isParameter || property.SetMethod is { IsPublic: true });
                if (property.GetIndexParameters().Length == 0 && Takes(property, isOpen)) members.Add(new(property));
            }
        }
        return [.. members];

        // Attributes are not inherited: a derived class may read a member that its base class ignores.
        static bool Takes(MemberInfo member, bool open) => open
            ? !member.IsDefined(typeof(JsonIgnoreAttribute), inherit: false)
            : member.IsDefined(typeof(JsonIncludeAttribute), inherit: false);
    }
}
