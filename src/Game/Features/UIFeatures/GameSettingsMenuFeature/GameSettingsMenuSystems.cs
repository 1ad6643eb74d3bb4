/*
 * Moves the sound, music and vibration settings between the stored preferences, the audio service
 * and the toggles. A tap on a toggle flips the value in the service and then requests the matching
 * look, which SelfSetButtonActiveSystem applies. Closing the menu creates a save request, and the
 * start of the main screen or of a battle's loading reads the stored values back into the service
 * and all toggles.
 */
using Engine.Sound;
using Game.Runtime.Data;
using Game.Runtime.Features.UIFeatures.UserInterfaceFeature;
using static UiMatcher;

namespace Game.Runtime.Features.UIFeatures.GameSettingsMenuFeature;

/// <summary>
/// The settings menu, and the toggles wherever they stand. The settings live in the audio service; they are stored when a
/// menu closes, and read again whenever the main screen or a battle begins.
/// </summary>
public sealed class GameSettingsMenuSystems : Feature
{
    public GameSettingsMenuSystems(Contexts contexts)
    {
        // Saving stands before reading. If the menu closes just as a new state begins, the other
        // order would overwrite the changed settings with the old stored ones.
        Add(new SaveSettingsSystem(contexts));
        Add(new InitializeSystem(contexts));
        Add(new DisplayEventsCleanupSystem(contexts, GameSettingsMenu));
        Add(new DisplaySystem(contexts));
        // Clears the toggles' state events of the last pass before the systems below can raise new
        // ones.
        Add(new CleanupButtonEventsSystem(contexts));
        Add(new SelfMusicToggleSystem(contexts));
        Add(new SelfSoundToggleSystem(contexts));
        Add(new SelfVibrationToggleSystem(contexts));
        // Comes last, so that requests from the reading and from the three toggle systems can be
        // served in the same pass.
        Add(new SelfSetButtonActiveSystem(contexts));
    }
}

public sealed class SaveSettingsSystem(Contexts contexts) : RequestSystem<UiEntity>(contexts.ui, RequestGameSettingsMenuSaveSettings)
{
    protected override void Serve(UiEntity request)
    {
        var audio = AudioService.Current;
        StorageData.Preferences.SetFloat(StorageData.LocalSoundVolume, audio.EffectsVolume);
        StorageData.Preferences.SetFloat(StorageData.LocalMusicVolume, audio.MusicVolume);
        // Vibration is stored as a number, 1 for on and 0 for off, and read back as on when above
        // 0.
        StorageData.Preferences.SetInt(StorageData.LocalHapticEnabled, audio.Haptics.Enabled ? 1 : 0);
    }
}

public sealed class InitializeSystem(Contexts contexts) : IExecuteSystem
{
    readonly IGroup<AppStateEntity> starting = contexts.appState.GetStarting(AppStateMatcher.AppStateMain, AppStateMatcher.AppStateGameLoading);
    readonly IGroup<UiEntity> toggles = contexts.ui.AllOf(GameSettingsMenuToggleButton);

    public void Execute()
    {
        if (starting.IsEmpty) return;
        var audio = AudioService.Current;
        // Without a stored value the default of 1 applies, here and below, so a new player begins
        // with everything on.
        audio.MusicVolume = StorageData.Preferences.GetFloat(StorageData.LocalMusicVolume, 1);
        audio.EffectsVolume = StorageData.Preferences.GetFloat(StorageData.LocalSoundVolume, 1);
        audio.Haptics.Enabled = StorageData.Preferences.GetInt(StorageData.LocalHapticEnabled, 1) > 0;
        foreach (var toggle in toggles)
        {
            // A toggle knows only on and off: a volume of .4 shows as on, and only 0 as off.
            if (toggle.isGameSettingsMenuMusicButton) toggle.ReplaceRequestSelfSetActiveState(audio.MusicVolume > 0);
            if (toggle.isGameSettingsMenuSoundButton) toggle.ReplaceRequestSelfSetActiveState(audio.EffectsVolume > 0);
            if (toggle.isGameSettingsMenuVibrationButton) toggle.ReplaceRequestSelfSetActiveState(audio.Haptics.Enabled);
        }
    }
}

public sealed class DisplaySystem(Contexts contexts)
    : DisplayOnRequestSystem(contexts, GameSettingsMenu, RequestGameSettingsMenuShow, RequestGameSettingsMenuHide)
{
    readonly UiContext context = contexts.ui;

    protected override void OnSwitched(UiEntity menu)
    {
        menu.isSelectActionConfirmedEvent = true;
        // Both showing and hiding lead here. A menu that is not open now has just been closed, and
        // only then is there something to store.
        if (!menu.isOpenedState) context.CreateEntity().isRequestGameSettingsMenuSaveSettings = true;
    }
}

public sealed class CleanupButtonEventsSystem(Contexts contexts)
    : ClearComponentsSystem<UiEntity>(contexts.ui, [ActiveStateEvent, InactiveStateEvent], owner: GameSettingsMenuToggleButton);

/// <summary>
/// Flips one setting. The derived classes supply the request they answer to and the access to their
/// value in the audio service.
/// </summary>
public abstract class SelfToggleSystem(Contexts contexts, Matcher<UiEntity> request)
    : SelfRequestSystem<UiEntity>(contexts.ui, request, GameSettingsMenuToggleButton)
{
    protected abstract bool IsOn { get; set; }

    protected override void Serve(UiEntity toggle)
    {
        IsOn = !IsOn;
        // Reads the value back from the service instead of reusing the one just written, so the
        // toggle shows what really holds there.
        toggle.ReplaceRequestSelfSetActiveState(IsOn);
        toggle.isSelectActionConfirmedEvent = true;
    }
}

public sealed class SelfMusicToggleSystem(Contexts contexts) : SelfToggleSystem(contexts, RequestSelfMusicToggle)
{
    protected override bool IsOn
    {
        get => AudioService.Current.MusicVolume > 0;
        // Switching off does not keep the old volume: .4 goes to 0 and comes back as 1.
        set => AudioService.Current.MusicVolume = value ? 1 : 0;
    }
}

public sealed class SelfSoundToggleSystem(Contexts contexts) : SelfToggleSystem(contexts, RequestSelfSoundToggle)
{
    protected override bool IsOn
    {
        get => AudioService.Current.EffectsVolume > 0;
        set => AudioService.Current.EffectsVolume = value ? 1 : 0;
    }
}

public sealed class SelfVibrationToggleSystem(Contexts contexts) : SelfToggleSystem(contexts, RequestSelfVibrationToggle)
{
    protected override bool IsOn
    {
        get => AudioService.Current.Haptics.Enabled;
        // Haptics has a switch of its own, so no volume is involved here.
        set => AudioService.Current.Haptics.Enabled = value;
    }
}

public sealed class SelfSetButtonActiveSystem(Contexts contexts)
    : SelfRequestSystem<UiEntity>(contexts.ui, RequestSelfSetActiveState, GameSettingsMenuToggleButton)
{
    protected override void Serve(UiEntity toggle) => toggle.SetActive(toggle.requestSelfSetActiveState.value);
}
