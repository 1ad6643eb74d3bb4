using Engine;
using Game.Runtime.Core;
using GameUtilities.Runtime;

namespace Game.Runtime.Features.FeedbackFeature;

/// <summary>The root of a pooled effect: shows and hides it, fades its materials, and hands its entity back to the pool.</summary>
public class FeedbackVFXView : FeedbackEntityLinker, IStep, IVFXResetMaterialsListener, IVFXAppearStateEventListener, IVFXDisappearStateEventListener,
    IFeedbackEnabledStateEventListener, IFeedbackDisabledStateEventListener, IVFXSimulationSpeedListener
{
    public static readonly ShaderProperty AppearProperty = "_Appear", DisappearProperty = "_Dissapear";

    public bool _canAppear = true;
    public float _appearAnimationTime = 1;
    public Ease _appearEaseType = Ease.Linear;
    public bool _canDisappear;
    public float _disappearAnimationTime = 1;
    public Ease _disappearEaseType = Ease.Linear;

    ParticleSystem[] _particles = [];
    TrailRenderer[] _trailRenderers = [];
    Renderer[] _materials = [], appearing = [], disappearing = [];
    VFXPool _pool = null!;

    // Stepped here instead of by a tween, which would be allocated anew for every play.
    Fade fade;
    float fadedSeconds;

    enum Fade { None, In, Out }

    /// <summary>Whether <see cref="_canAppear"/> makes a difference to this template.</summary>
    public bool CanAppear => appearing.Length > 0;

    /// <summary>Whether <see cref="_canDisappear"/> makes a difference to this template.</summary>
    public bool CanDisappear =>
        disappearing.Length > 0 || _trailRenderers.Length > 0 || _particles.Any(static system => system.Settings.Pose == ParticlePose.Ribbon);

    /// <summary>Collects the renderers below the view. A template calls it last.</summary>
    public FeedbackVFXView InitializeComponents()
    {
        _particles = [.. SceneObject.GetComponentsInChildren<ParticleSystem>()];
        _trailRenderers = [.. SceneObject.GetComponentsInChildren<TrailRenderer>()];
        _materials = [.. SceneObject.GetComponentsInChildren<Renderer>().Where(static renderer => renderer.Material != null)];
        appearing = [.. _materials.Where(static renderer => renderer.Material!.Has(AppearProperty))];
        disappearing = [.. _materials.Where(static renderer => renderer.Material!.Has(DisappearProperty))];
        return this;
    }

    public void Initialize(VFXPool pool, bool unscaledTime)
    {
        _pool = pool;
        linkedEntity?.isVFXUnscaledTime = unscaledTime;
    }

    public void StopVFXImmediately() => linkedEntity?.isRequestSelfDisable = true;

    public void OnEnabledStateEvent(FeedbackEntity entity) => SceneObject.SetActive(true);

    public void OnDisabledStateEvent(FeedbackEntity entity)
    {
        fade = Fade.None;
        SceneObject.SetActive(false);
        _pool.Release(entity);
    }

    public void OnVFXAppearStateEvent(FeedbackEntity entity)
    {
        if (_canAppear && CanAppear) Begin(Fade.In);
    }

    public void OnVFXDisappearStateEvent(FeedbackEntity entity)
    {
        // An effect can be stopped again while it fades, and in the very frame of its release.
        if (!entity.isEnabledState || fade == Fade.Out) return;
        if (_canDisappear && _materials.Length > 0 && IsLive) Begin(Fade.Out);
        else StopVFXImmediately();
    }

    public void OnVFXResetMaterials(FeedbackEntity entity)
    {
        foreach (var trail in _trailRenderers) trail.Clear();
        if (_canAppear) appearing.SetOwn(AppearProperty, 0);
        if (_canDisappear) disappearing.SetOwn(DisappearProperty, 0);
    }

    public void OnVFXSimulationSpeed(FeedbackEntity entity, float value)
    {
        foreach (var system in _particles) system.SimulationSpeed = value;
        foreach (var trail in _trailRenderers) trail.SimulationSpeed = value;
    }

    public void Step()
    {
        if (fade == Fade.None) return;
        fadedSeconds += linkedEntity!.isVFXUnscaledTime ? Time.deltaTimeTween : Time.deltaTimeVFX;
        var length = fade == Fade.In ? _appearAnimationTime : _disappearAnimationTime;
        var share = fadedSeconds < length ? fadedSeconds / length : 1;
        if (fade == Fade.In) appearing.SetOwn(AppearProperty, _appearEaseType.Evaluate(share));
        else disappearing.SetOwn(DisappearProperty, _disappearEaseType.Evaluate(share));
        if (share < 1) return;
        if (fade == Fade.Out) StopVFXImmediately();
        fade = Fade.None;
    }

    protected override FeedbackEntity Init(FeedbackContext context, FeedbackEntity entity)
    {
        entity.isVFX = true;
        entity.ReplaceRenderers([.. _particles]);
        foreach (var renderer in _materials) renderer.SortingOrder += entity.sortingOrderAddition.value;
        entity.AddVFXResetMaterialsListener(this);
        entity.AddVFXSimulationSpeedListener(this);
        entity.AddVFXAppearStateEventListener(this);
        entity.AddVFXDisappearStateEventListener(this);
        entity.AddFeedbackEnabledStateEventListener(this);
        entity.AddFeedbackDisabledStateEventListener(this);
        return entity;
    }

    void Begin(Fade direction) => (fade, fadedSeconds) = (direction, 0);
}

/// <summary>An effect that ends by itself.</summary>
public sealed class HitFeedbackVFXView : FeedbackVFXView
{
    /// <summary>Seconds of VFX time.</summary>
    public float _duration;

    /// <summary>Each play shows one of them.</summary>
    public Transform[] _variants = [];

    protected override FeedbackEntity Init(FeedbackContext context, FeedbackEntity entity)
    {
        base.Init(context, entity).AddVFXDuration(_duration);
        return entity;
    }

    protected override void OnEnabled()
    {
        var shown = RandomSource.Looks.Range(0, _variants.Length);
        for (var i = 0; i < _variants.Length; i++) _variants[i].SceneObject.SetActive(i == shown);
    }
}

/// <summary>An effect that runs until a stop name, the loss of its target or the end of the battle ends it.</summary>
public sealed class EndlessFeedbackVFXView : FeedbackVFXView;

/// <summary>Fades all materials that read the global values, wherever they are shown.</summary>
public sealed class VFXUnitCurse01_GlobalAppear : Component, IStep
{
    static readonly ShaderProperty GlobalAppear = "GlobalAppear", GlobalDisappear = "GlobalDisappear", UsesGlobals = "_Use_GlobalParameter";

    public float Appear;
    public float Dissapear;
    public bool Use_GlobalParameter;

    public void Step()
    {
        Material.Globals.SetFloat(GlobalAppear, Appear);
        Material.Globals.SetFloat(GlobalDisappear, Dissapear);
        Material.Globals.SetFloat(UsesGlobals, Use_GlobalParameter ? 1 : 0);
    }
}
