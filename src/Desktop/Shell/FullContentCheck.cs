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
        if (findings.Count == 0) findings.AddRange(IslandViews.Check());
        if (findings.Count == 0) findings.AddRange(Render());
        findings.AddRange(CompileShaders());
        foreach (var finding in findings) Console.WriteLine(finding);
        if (findings.Count == 0) Console.WriteLine("No mistakes found");
        return findings.Count > 0 ? 1 : 0;
    }

    static IEnumerable<string> Render()
    {
        var sounds = new SoundLibrary(new(ContentFolder.Root));
        List<(string Name, Action Render)> jobs =
        [
            ("content/art/ui", static () => PictureBook.Load()),
            ("content/art/figures", static () => PartAtlas.Load(Skeletons.Names, AtlasKind.Usual)),
            .. sounds.Cues.Select(cue => ($"the sound \"{cue.Name}\"", (Action)(() => sounds.Wait(cue)))),
        ];
        foreach (var (name, render) in jobs)
        {
            if (Attempt(render) is not { } failure) continue;
            // Recordings of one song are rendered together: the others would wait for ever.
            return [$"{name} cannot be rendered: {failure}"];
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
