using Engine;

namespace Game.Runtime.Features.GameFeatures.UnitAnimationFeature;

/// <summary>Plays what is requested of a unit on the figure beside it. The fields name the figure's animations.</summary>
public sealed class SkeletonAnimatorView : Component, IStep,
    IPlayIdleAnimationListener, IPlayIdleTauntAnimationListener, IPlayMoveAnimationListener, IPlayAttackReadyAnimationListener,
    IPlayAttackAnimationListener, IPlayAbilityAnimationListener, IPlayInfectingAnimationListener, IPlayDeathAnimationListener
{
    const float ShortestDuration = 0.01f;

    public string _idle = "idle";
    public string _run = "run";
    public string _attackReady = "ready";
    public string _death = "death";
    public string _attack = "attack";
    public string _infecting = "infect";
    public string _ability = "ability";

    // Variant 1 is the second of a unit's taunt durations.
    public string _idleTaunt1 = "agro2";
    public string _idleTaunt2 = "agro1";

    SkeletonAnimation _skeletonAnimation = null!;
    GameEntity _gameEntity = null!;
    SkeletonEvent? _blockEvent;
    float _pauseDuration;
    CrowdBody? _body;

    /// <summary>The loop that was asked for; null while an animation plays that runs once.</summary>
    string? _stance;

    TrackEntry MainTrack => _skeletonAnimation.Playing;

    SkeletonData? Figure => GetComponent<SkeletonAnimation>()?.Data;

    /// <summary>What can be asked of such a unit, and the figure lacks.</summary>
    public IEnumerable<string> FindMissingAnimations(bool isEnemy) => AskedFor(isEnemy).Where(animation => Figure?.FindAnimation(animation) == null);

    /// <summary>What such a unit can be heard to do.</summary>
    public IEnumerable<string> FindEvents(bool isEnemy) =>
        (from animation in AskedFor(isEnemy).Select(name => Figure?.FindAnimation(name)).OfType<SkeletonMotion>()
         from passed in animation.Events.Concat(animation.Steep?.Events ?? [])
         select passed.Event.Name).Distinct();

    public void Ctor(GameEntity entity)
    {
        _gameEntity = entity;
        _skeletonAnimation = GetComponent<SkeletonAnimation>() ?? throw new InvalidOperationException($"{Name} has no figure to animate");
        _body = GetComponent<CrowdBody>();
        _blockEvent = _skeletonAnimation.Data.FindEvent("Block");
        if (_blockEvent != null) _skeletonAnimation.Passed += OnUserDefinedEvent;
        var swing = entity is { hasPlayAttackAnimation: true, hasSkeletonAnimation: true } ? entity.skeletonAnimation.value.Playing : null;
        entity.ReplaceSkeletonAnimation(_skeletonAnimation);
        entity.AddPlayIdleAnimationListener(this);
        entity.AddPlayMoveAnimationListener(this);
        entity.AddPlayAttackAnimationListener(this);
        entity.AddPlayInfectingAnimationListener(this);
        entity.AddPlayDeathAnimationListener(this);
        entity.AddPlayAttackReadyAnimationListener(this);
        entity.AddPlayAbilityAnimationListener(this);
        entity.AddPlayIdleTauntAnimationListener(this);
        if (swing?.Animation?.Name == _attack) CarryOn(swing);
        else OnPlayIdleAnimation(entity);
    }

    public void RemoveListeners(GameEntity entity)
    {
        entity.RemovePlayIdleAnimationListener(this);
        entity.RemovePlayMoveAnimationListener(this);
        entity.RemovePlayAttackAnimationListener(this);
        entity.RemovePlayInfectingAnimationListener(this);
        entity.RemovePlayDeathAnimationListener(this);
        entity.RemovePlayAttackReadyAnimationListener(this);
        entity.RemovePlayAbilityAnimationListener(this);
        entity.RemovePlayIdleTauntAnimationListener(this);
    }

    /// <summary>A figure that steps aside in a crowd moves its legs though its unit stands; one that is held up keeps them still.</summary>
    public void Step()
    {
        if (_body == null) return;
        _body.IsFixed = _gameEntity.isUnitFrozen;
        _body.IsPlanted = _stance == null || _gameEntity.isUnitUnderStun;
        if (_stance != null) TakeStance(_stance);
    }

    public void OnPlayIdleAnimation(GameEntity entity) => TakeStance(_idle);

    public void OnPlayMoveAnimation(GameEntity entity) => TakeStance(_run);

    public void OnPlayAttackReadyAnimation(GameEntity entity) => TakeStance(_attackReady);

    public void OnPlayDeathAnimation(GameEntity entity) => MainTrackSetAnimation(_death, loop: false);

    public void OnPlayAttackAnimation(GameEntity entity, float duration) => PlayOver(_attack, duration);

    public void OnPlayInfectingAnimation(GameEntity entity, float duration) => PlayOver(_infecting, duration);

    public void OnPlayIdleTauntAnimation(GameEntity entity, float duration, int variant) => PlayOver(variant == 1 ? _idleTaunt1 : _idleTaunt2, duration);

    /// <summary>An ability with a "Block" key plays at its own pace and fills the rest of its duration by standing still at the key.</summary>
    public void OnPlayAbilityAnimation(GameEntity entity, float duration)
    {
        if (_blockEvent == null) PlayOver(_ability, duration);
        else if (MainTrackSetAnimation(_ability, loop: false)) _pauseDuration = MathF.Max(duration - MainTrack.AnimationEnd, 0);
    }

    /// <summary>A promoted unit's new figure finishes the attack that the old one began.</summary>
    void CarryOn(TrackEntry swing)
    {
        PlayOver(_attack, swing.AnimationEnd / swing.TimeScale);
        _skeletonAnimation.Skip(swing.Time / swing.TimeScale);
    }

    void TakeStance(string stance)
    {
        // A new animation would show at once: on a ladder, the ice would hold a runner in place of a climber.
        if (_gameEntity.isUnitFrozen)
        {
            _stance = stance;
            return;
        }
        var shown = _body switch
        {
            { IsWalking: true } => _run,
            { IsHeldUp: true } when stance == _run => _idle,
            _ => stance,
        };
        if (MainTrack.Animation?.Name == shown || MainTrackSetAnimation(shown, loop: true)) _stance = stance;
    }

    void PlayOver(string animation, float duration)
    {
        if (MainTrackSetAnimation(animation, loop: false)) MainTrack.TimeScale = MainTrack.AnimationEnd / (duration > 0 ? duration : ShortestDuration);
    }

    string[] AskedFor(bool isEnemy)
    {
        string[] always = [_idle, _run, _attackReady, _attack, _death];
        return isEnemy ? [.. always, _infecting, _ability, _idleTaunt1, _idleTaunt2] : always;
    }

    /// <summary>False if the figure goes on with what it was playing.</summary>
    bool MainTrackSetAnimation(string animation, bool loop)
    {
        // The dead stay down, whatever else was asked of them in their last frame.
        if (_gameEntity.isUnitDead && animation != _death) return false;
        if (_skeletonAnimation.Data.FindAnimation(animation) == null)
        {
            Log.ErrorOnce($"The figure {_skeletonAnimation.Data.Name} has no animation \"{animation}\"");
            return false;
        }
        _skeletonAnimation.SetAnimation(animation, loop);
        if (!loop) _stance = null;
        return true;
    }

    void OnUserDefinedEvent(TrackEntry entry, SkeletonEvent passed)
    {
        if (passed == _blockEvent) PauseAnimation(_pauseDuration);
    }

    /// <summary>In Game time, like the ability: a shield must not come down during a pause or in slow motion while it still blocks.</summary>
    void PauseAnimation(float duration) => _skeletonAnimation.Hold(duration);
}
