using Content;
using Desktop.Art;
using Desktop.Audio;
using Desktop.Effects;
using Desktop.Figures;
using Desktop.Graphics;
using Desktop.Interface;
using Desktop.World;
using Engine;
using Engine.Sound;
using Game.Runtime.Data;

namespace Desktop.Shell;

/// <summary>Runs the game in its window from start to end.</summary>
sealed class Player : IDisposable
{
    readonly Options options;
    readonly Window window;
    readonly TextureUploads textures = new();
    readonly PictureBook pictures;
    readonly Task<PartAtlas> figures;
    readonly InterfaceRenderer painter;
    readonly PointerState pointer = new();
    readonly PreferenceStore preferences;
    readonly Loop loop;
    WorldRenderer? world;
    AudioOutput? sound;
    bool hasFailed;

    public Player(Options options)
    {
        this.options = options;
        Log.Written += (level, _) => hasFailed |= level == LogLevel.Error;
        if (options.Seed is { } seed)
        {
            RandomSource.Shared.Seed(seed);
            RandomSource.Shuffles.Seed(seed);
        }

        StartTimes.Mark("program");
        var opening = Task.Run(PictureBook.Load);
        figures = Task.Run(static () => PartAtlas.Load(Skeletons.Names));
        preferences = new(options.Profile ?? UserFolders.Data("skerryhold"));
        var (width, height) = options.Size ?? ((int)Screen.Width, (int)Screen.Height);
        window = new(width, height, "Skerryhold");
        StartTimes.Mark("window");
        pictures = opening.GetAwaiter().GetResult();
        painter = new(pictures, textures);
        StartTimes.Mark("pictures");

        InlineIcons.Install();
        loop = new(Scene.Current, new CoveredInput(Touches(Scene.Current), Touches(Scene.Cover)));

        MouseTouches Touches(Scene scene) => new(pointer, scene.Create("Pointer").AddComponent<PointerEvents>());
    }

    /// <returns>0 unless a scripted run went wrong.</returns>
    public int Run()
    {
        if (options.Gallery != null) return RunGallery(options.Gallery);
        var steps = options.Pilot is { } script ? PilotScript.Read(script) : null;
        BeginGame();
        if (steps == null) RunForPerson();
        else RunPilot(steps);
        return steps != null && hasFailed ? 1 : 0;
    }

    public void Dispose()
    {
        loop.End();
        preferences.Dispose();
        sound?.Dispose();
        world?.Dispose();
        painter.Dispose();
        textures.Dispose();
        window.Dispose();
    }

    /// <summary>Everything beyond the first picture; that one stays until the game shows something itself.</summary>
    void BeginGame()
    {
        var audio = Task.Run(static () => new AudioService(new(ContentFolder.Root)));
        var title = TitleScreen.Show();
        ShowFrame(0);
        StartTimes.Mark("first picture");
        window.SetIcon(pictures.Draw("island", 64), 64);
        world = OpenWorld();
        StartTimes.Mark("world");
        StorageData.Preferences = preferences;
        var recordings = audio.GetAwaiter().GetResult();
        AudioService.Current = recordings;
        sound = new(recordings);
        StartTimes.Mark("sound");
        loop.Begin(StartScene.Build(Scene.Current, title));
        StartTimes.Mark("game");
        if (options.Timings) StartTimes.Print();
    }

    WorldRenderer OpenWorld()
    {
        var opened = new WorldRenderer();
        opened.Add(new FigurePass(figures.GetAwaiter().GetResult(), pictures));
        opened.Add(new EffectPass(pictures));
        return opened;
    }

    void RunForPerson()
    {
        var pacer = new FramePacer();
        while (!window.IsClosing)
        {
            var passed = pacer.Next();
            PointerReader.Read(window, pointer);
            ShowFrame(passed);
        }
    }

    void RunPilot(IReadOnlyList<PilotStep> steps)
    {
        var pilot = new Pilot(steps, options.Shots, Scene.Current, pointer);
        while (!window.IsClosing && pilot.Advance()) ShowFrame(Pilot.FrameTime, pilot.Picture);
    }

    int RunGallery(string wanted)
    {
        Gallery.Collect(typeof(Gallery).Assembly, typeof(Player).Assembly);
        // Nobody moves the game's clock here.
        loop.Motion += static _ => Tweens.Update(Clock.Delta, Clock.UnscaledDelta);
        if (wanted == "all")
        {
            world = OpenWorld();
            foreach (var exhibit in Gallery.Exhibits) TakePicture(exhibit);
            return hasFailed ? 1 : 0;
        }
        if (Gallery.Find(wanted) is not { } chosen)
        {
            Console.WriteLine(string.Join('\n', Gallery.Exhibits.Select(exhibit => exhibit.Name)));
            return wanted == "list" ? 0 : 2;
        }
        world = OpenWorld();
        chosen.Show();
        if (options.Pilot is { } script) RunPilot(PilotScript.Read(script));
        else RunForPerson();
        return hasFailed ? 1 : 0;
    }

    void TakePicture(Exhibit exhibit)
    {
        var before = Scene.Current.Roots.ToArray();
        try
        {
            exhibit.Show();
            for (var left = exhibit.Seconds; left > 0; left -= Pilot.FrameTime) ShowFrame(Pilot.FrameTime);
            ShowFrame(Pilot.FrameTime, Path.Combine(options.Shots, exhibit.Name + ".png"));
        }
        catch (Exception error)
        {
            Log.Error($"Exhibit {exhibit.Name}", error);
        }
        foreach (var made in Scene.Current.Roots.Except(before).ToArray()) made.Destroy();
        Tweens.Clear();
    }

    void ShowFrame(float seconds, string? picture = null)
    {
        loop.RunFrame(seconds);
        window.BeginFrame();
        // A picture that is kept may take its time.
        if (world != null) world.FixedQuality = picture != null ? WorldQuality.Steps[0] : null;
        world?.Draw(Scene.Current, 0, window.View.X, window.BottomOfView, window.View.Width, window.View.Height, (float)Clock.Now);
        painter.Draw(Scene.Current, Scene.Cover);
        if (picture != null && !window.Save(picture)) Log.Error($"Nothing is to be seen on {picture}");
        window.EndFrame();
    }
}
