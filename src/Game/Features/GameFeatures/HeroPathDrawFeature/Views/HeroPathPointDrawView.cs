/*
 * Shows the state of one dot entity: its colour, its height and a short pulse on appearing. Init
 * makes the entity a dot and registers the view as a listener; after that the view acts only when
 * a component it listens to changes.
 */
using System.Numerics;
using Engine;
using Game.Runtime.Core;

namespace Game.Runtime.Features.GameFeatures.HeroPathDrawFeature;

/// <summary>One dot of a hero's trail.</summary>
public sealed class HeroPathPointDrawView
    : GameEntityLinker, IHeroPathDrawColorListener, IHeroPathDrawShiftSlopePointListener, IHeroPathPointPulseWhenAppearListener
{
    static readonly ShaderProperty ColorProperty = "_Color";
    /// <summary>
    /// One block serves the dots in turn, so it is filled and applied in the same handler.
    /// </summary>
    static readonly PropertyBlock Block = new();

    public Renderer _model = null!;
    public Transform _visualModel = null!;
    public float _scaleMultiplier = 1.2f;
    public float _blinkDuration = 0.3f;

    float _initialScale;

    protected override GameEntity Init(GameContext context, GameEntity entity)
    {
        Name = "HeroPathPointDraw";
        // Read once, before a pulse can change it, and used as the size to return to.
        _initialScale = _visualModel.LocalScale.X;
        entity.isHeroPathPointDraw = true;
        entity.AddHeroPathDrawColorListener(this);
        entity.AddHeroPathDrawShiftSlopePointListener(this);
        entity.AddHeroPathPointPulseWhenAppearListener(this);
        return entity;
    }

    public void OnHeroPathDrawColor(GameEntity entity, Color value)
    {
        Block.SetColor(ColorProperty, value);
        _model.SetPropertyBlock(Block);
    }

    /// <summary>Dots on a slope stand higher, clear of the ladder.</summary>
    public void OnHeroPathDrawShiftSlopePoint(GameEntity entity, bool value) => _visualModel.LocalPosition = value ? Vector3.UnitY : Vector3.Zero;

    public void OnHeroPathPointPulseWhenAppear(GameEntity entity)
    {
        // A reused dot may still be pulsing; two tweens would fight over its scale.
        Tweens.Kill(_visualModel);
        PulseTo(_initialScale * _scaleMultiplier).OnComplete(() => PulseTo(_initialScale));
    }

    Tween PulseTo(float scale) => _visualModel.Scale(scale, _blinkDuration / 2).Ease(Ease.SineInOut);
}
