using Content;
using Desktop.Art;
using Desktop.Figures;
using Desktop.Graphics;
using Engine;
using Engine.Sound;
using Game.Runtime.Configs;

namespace Desktop.Shell;

/// <summary>
/// --check-content: holds the rules, looks at every island through the battle's camera, then renders every drawing and sound and
/// compiles every shader as the game would.
/// </summary>
static class FullContentCheck
{
    public static int Run()
    {
        AuthoredTemplates.Install();
        var findings = ContentCheck.Run(ContentFolder.Root).Select(static finding => finding.ToString()).ToList();
        if (findings.Count == 0) findings.AddRange(Play());
        if (findings.Count == 0) findings.AddRange(Render());
        findings.AddRange(CompileShaders());
        foreach (var finding in findings) Console.WriteLine(finding);
        if (findings.Count == 0) Console.WriteLine("No mistakes found");
        return findings.Count > 0 ? 1 : 0;
    }

    /// <summary>Screens only log what they miss, such as a picture.</summary>
    static List<string> Play()
    {
        var findings = new List<string>();
        Log.Written += Hear;
        var failure = Attempt(() => findings.AddRange(IslandViews.Check()));
        Log.Written -= Hear;
        if (failure != null && findings.Count == 0) findings.Add($"content/config: the game cannot be played: {failure}");
        return findings;

        void Hear(LogLevel level, string text)
        {
            if (level >= LogLevel.Warning) findings.Add(text);
        }
    }

    static IEnumerable<string> Render()
    {
        if (Attempt(static () => PictureBook.Load()) is { } picture) return [$"content/art/ui: this cannot be rendered: {picture}"];
        if (Attempt(static () => PartAtlas.Load(Skeletons.Names, AtlasKind.Usual)) is { } figure)
            return [$"content/art/figures: this cannot be rendered: {figure}"];

        var sources = new SoundSources(ContentFolder.Root);
        var sounds = new SoundLibrary(sources);
        foreach (var cue in sounds.Cues)
        {
            if (Attempt(() => sounds.Wait(cue)) is not { } failure) continue;
            // Recordings of one song are rendered together: the others would wait for ever.
            return [sources.Mistake(cue.Name, $"this cannot be rendered: {failure}").Message];
        }
        return [];
    }

    /// <summary>Only a graphics driver can judge a shader, and only a window has one.</summary>
    static string[] CompileShaders()
    {
        Window? window = null;
        if (Attempt(() => window = new(null, isHidden: true)) is { } failure)
        {
            Log.Warning($"The shaders are not checked. {failure}");
            return [];
        }
        using (window)
            return [.. ShaderLibrary.Names.Select(static name => Attempt(() => ShaderLibrary.Get(name))).OfType<string>().Distinct()];
    }

    static string? Attempt(Action render)
    {
        try
        {
            render();
            return null;
        }
        catch (Exception error)
        {
            return error.GetBaseException().Message;
        }
    }
}
