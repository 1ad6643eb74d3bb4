/*
 * Draws the marker of one tile from flags that the tile's entity sets through events. Ctor paints
 * the hidden marker and subscribes this view to the entity. After that each callback stores one
 * flag and calls UpdateHighlight, which picks the strongest flag still set. Visibility fades
 * through a tween, while shape and colour change at once, and both end in Draw, which copies the
 * shared fields to the renderers. UpdateGeometry swaps the mesh when the land grows and leaves the
 * flags alone.
 */
using Engine;
using Game.Runtime.Core;

namespace Game.Runtime.Features.GameFeatures.IslandFeature;

/// <summary>The marker on a tile: selectable, a squad's destination, or the target of a shot. The most important one is shown.</summary>
public sealed class TouchZoneView : Component, ITileHighlightSelectableListener, ITileHighlightUnitListener,
    ISetTileHighlightDestinationPointListener, IResetTileHighlightDestinationPointListener,
    IUnitCatapultProjectileTileShowTargetListener, IUnitCatapultProjectileTileHideTargetListener
{
    const float MAX_VISIBILITY_DELTA = 1;

    static readonly ShaderProperty ColorProperty = "_Color";
    static readonly ShaderProperty VisibilityDeltaProperty = "_Visibility_Delta";
    static readonly ShaderProperty IsTargetCellProperty = "_Is_Target_Cell";
    static readonly Color AttackColor = new(1, 0, 0, 1);

    /// <summary>Holds a shape for each number of joined chunks; the last one serves for all further chunks.</summary>
    public Transform? _geometry;

    public TileEntityColliderView? _entityCollider;
    public Ease _showEase = Ease.Linear;
    public float _showDuration = 0.25f;
    public Ease _hideEase = Ease.Linear;
    public float _hideDuration = 0.25f;
    public Color _defaultColor = Color.White;
    public Renderer[] _renderers = [];

    readonly PropertyBlock _materialPropertyBlock = new();
    /// <summary>
    /// Runs from 0, hidden, to MAX_VISIBILITY_DELTA, fully shown; Draw switches the renderers off
    /// at 0.
    /// </summary>
    float _visibilityDelta;
    bool _isCell;
    bool _isSelectable;
    bool _isDestination;
    bool _isAttackTarget;
    bool _isUnitOnTile;
    /// <summary>
    /// Outlives the destination itself: a selectable tile with a unit on it is still drawn in this
    /// colour.
    /// </summary>
    Color _highlightDestinationColor = Color.White;
    Color _currentColor = Color.White;
    Tween? _animationTween;

    public GameEntity Ctor(GameEntity entity)
    {
        _currentColor = _defaultColor;
        Draw();
        entity.AddTileHighlightSelectable(false);
        entity.AddTileHighlightSelectableListener(this);
        entity.AddTileHighlightUnitListener(this);
        entity.AddSetTileHighlightDestinationPointListener(this);
        entity.AddResetTileHighlightDestinationPointListener(this);
        entity.AddUnitCatapultProjectileTileShowTargetListener(this);
        entity.AddUnitCatapultProjectileTileHideTargetListener(this);
        _entityCollider?.Ctor(entity);
        return entity;
    }

    public void OnTileHighlightSelectable(GameEntity entity, bool value)
    {
        _isSelectable = value;
        UpdateHighlight();
    }

    public void OnTileHighlightUnit(GameEntity entity, bool value)
    {
        _isUnitOnTile = value;
        UpdateHighlight();
    }

    public void OnSetTileHighlightDestinationPoint(GameEntity entity, Color color)
    {
        _isDestination = true;
        _highlightDestinationColor = color;
        UpdateHighlight();
    }

    public void OnResetTileHighlightDestinationPoint(GameEntity entity)
    {
        _isDestination = false;
        UpdateHighlight(hasArrived: true);
    }

    public void OnUnitCatapultProjectileTileShowTarget(GameEntity entity)
    {
        _isAttackTarget = true;
        UpdateHighlight();
    }

    public void OnUnitCatapultProjectileTileHideTarget(GameEntity entity)
    {
        _isAttackTarget = false;
        UpdateHighlight();
    }

    /// <summary>Shows the shape that fits the land as it is after a chunk has joined.</summary>
    public void UpdateGeometry(int currentChunk)
    {
        if (_geometry == null || _geometry.ChildCount < 2) return;
        // Chunks count from 1, children from 0: with 3 shapes chunk 2 shows child 1, chunk 5 shows
        // child 2 and chunk 0 shows child 0.
        var shown = Math.Clamp(currentChunk, 1, _geometry.ChildCount) - 1;
        for (var i = 0; i < _geometry.ChildCount; i++) _geometry.GetChild(i).SceneObject.SetActive(i == shown);
        // Only a fully shown marker stays visible on the new shape; a half-faded 0.6 drops to 0.
        _visibilityDelta = _visibilityDelta >= MAX_VISIBILITY_DELTA ? MAX_VISIBILITY_DELTA : 0;
        Draw();
    }

    /// <summary>
    /// Flags are not cleared by stronger ones, so when a shot's target is hidden again, a
    /// destination beneath it gets its own colour back.
    /// </summary>
    void UpdateHighlight(bool hasArrived = false)
    {
        if (_isAttackTarget) Show(true, AttackColor);
        else if (_isDestination) Show(true, _highlightDestinationColor);
        else if (_isSelectable) Show(false, _isUnitOnTile ? _highlightDestinationColor : _defaultColor);
        else if (hasArrived)
        {
            // The marker keeps its look until it is out of sight.
            ToggleVisibility(false);
            // A new highlight may kill this fade halfway, so the reset hangs on both endings. With
            // no fade running, as when the marker was already hidden, nothing would call it later
            // and it runs now.
            if (_animationTween is { IsRunning: true } fade) fade.OnKill(ResetHighlight).OnComplete(ResetHighlight);
            else ResetHighlight();
        }
        else
        {
            SetLook(false, _isUnitOnTile ? _currentColor : _defaultColor);
            ToggleVisibility(false);
        }
    }

    void Show(bool isCell, Color color)
    {
        // Comes before SetLook because killing an arrival fade triggers ResetHighlight, which
        // would otherwise overwrite the new look with the default.
        ToggleVisibility(true);
        SetLook(isCell, color);
    }

    void ResetHighlight() => SetLook(false, _defaultColor);

    void ToggleVisibility(bool enable)
    {
        var target = enable ? MAX_VISIBILITY_DELTA : 0;
        if (_renderers.Length == 0) return;
        // The old fade has to stop even when the value already equals the target: a hide that has
        // only just begun still reads 1 and would carry on to 0.
        _animationTween.Kill();
        if (Maths.Approximately(_visibilityDelta, target)) return;
        _animationTween = Tweens.To(() => _visibilityDelta, SetVisibilityDelta, target, enable ? _showDuration : _hideDuration)
            .Ease(enable ? _showEase : _hideEase).Target(this);
    }

    void SetVisibilityDelta(float value)
    {
        _visibilityDelta = value;
        Draw();
    }

    void SetLook(bool isCell, Color color)
    {
        (_isCell, _currentColor) = (isCell, color);
        Draw();
    }

    void Draw()
    {
        foreach (var renderer in _renderers)
        {
            // Loading the renderer's own block first keeps its other properties, and lets one
            // block serve all renderers in turn.
            renderer.GetPropertyBlock(_materialPropertyBlock);
            _materialPropertyBlock.SetFloat(VisibilityDeltaProperty, _visibilityDelta);
            _materialPropertyBlock.SetFloat(IsTargetCellProperty, _isCell ? 1 : 0);
            _materialPropertyBlock.SetColor(ColorProperty, _currentColor);
            renderer.SetPropertyBlock(_materialPropertyBlock);
            renderer.Enabled = _visibilityDelta > 0;
        }
    }
}
