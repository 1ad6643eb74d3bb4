namespace Engine;

/// <param name="Line">0 where the whole file is meant.</param>
public sealed record AssetProblem(string File, int Line, string Message)
{
    public override string ToString() => Line == 0 ? $"{File}: {Message}" : $"{File}:{Line}: {Message}";
}

/// <summary>Authored data that cannot be used, with every mistake that was found in it.</summary>
public sealed class AssetException(IReadOnlyList<AssetProblem> problems) : Exception(string.Join('\n', problems))
{
    public IReadOnlyList<AssetProblem> Problems { get; } = problems;
}
