using System.Numerics;
using Engine;
using Game.Runtime.Core;
using Game.Runtime.Features.GameFeatures.BuildingFeature;
using GameUtilities.Runtime;

namespace Game.Runtime.Features.GameFeatures.IslandFeature;

/// <summary>
/// A chunk. Its tiles, ladders and buildings travel with it on its own mesh. Once it has joined, one mesh shows the whole island up to it;
/// that mesh and its collider stand at the joined position from the start, where the ground is scanned.
/// </summary>
public sealed class ChunkView : GameEntityLinker
{
    static readonly ShaderProperty EnablePositionCompensation = "_Enable_Position_Compensation";

    public int _chunk = 1;

    /// <summary>The chunk's own land, while it has not joined.</summary>
    public SceneObject? _movableGeometry;

    /// <summary>The island with all chunks up to this one, and the ground of this one.</summary>
    public SceneObject? _staticGeometry;

    public NodeView[] _nodes = [];
    public BuildingView[] _buildings = [];
    public LadderView[] _ladders = [];

    /// <summary>The unit vector from the island to the chunk's waiting position.</summary>
    public Vector3 _direction;

    public float _sidePosition;

    /// <summary>How much farther out each further chunk waits.</summary>
    public float _sidePositionOffset;

    /// <summary>Seconds of Game time on the way. 0 arrives at once.</summary>
    public float _moveDuration;

    public float _influenceDistance;
    public Vector3 _boundsMin;
    public Vector3 _boundsMax;
    public Renderer[] _renderers = [];
    public Collider? _staticCollider;
    public Renderer? _staticRenderer;

    protected override GameEntity Init(GameContext context, GameEntity entity)
    {
        Transform.Position = Vector3.Zero;
        if (_staticGeometry != null)
        {
            _staticCollider ??= _staticGeometry.GetComponent<Collider>();
            _staticRenderer ??= _staticGeometry.GetComponent<Renderer>();
            _staticGeometry.SetActive(true);
        }
        entity.isIslandChunk = true;
        entity.AddIslandChunkNumber(_chunk);
        entity.AddCollider(_staticCollider!);
        if (_movableGeometry != null) entity.AddIslandChunkMovableGeometry(_movableGeometry.Transform);
        AddWay(entity);

        foreach (var node in _nodes) Join(node.Ctor(context));
        foreach (var building in _buildings) Join(building.Ctor(context));
        foreach (var ladder in _ladders) Join(ladder.Ctor(context));
        entity.AddIslandChunkBounds(_boundsMin, _boundsMax);
        return entity;
    }

    void AddWay(GameEntity entity)
    {
        const float least = 0.001f;
        var waits = _direction * (_sidePosition + _sidePositionOffset * Math.Max(_chunk - 1, 0));
        var distance = waits.LengthSquared();
        entity.AddIslandChunkMoveDirection(_direction);
        entity.AddIslandChunkMoveDuration(_moveDuration);
        entity.AddIslandChunkMoveSpeed(MathF.Sqrt(distance) / MathF.Max(_moveDuration, least));
        entity.AddIslandChunkSidePosition(waits);
        entity.AddIslandChunkSidePositionSqrDistanceRatio(GetRatio(distance));
        entity.AddIslandChunkMoveSqrDistance(distance);
        entity.AddIslandChunkMoveSqrDistancePercent(1 - distance * GetRatio(distance));
        if (distance <= 0) return;
        var influence = _influenceDistance * _influenceDistance;
        entity.AddIslandChunkInfluenceSqrDistance(influence);
        entity.AddIslandChunkInfluenceSqrDistanceRatio(GetRatio(influence));
        entity.AddIslandChunkInfluenceProgress(1 - influence * GetRatio(influence));
    }

    static float GetRatio(float distance) => distance > 0 ? 1 / distance : 1;

    void Join(GameEntity part)
    {
        part.isGameCleanup = true;
        part.AddIslandChunkNumber(_chunk);
    }

    /// <summary>Shows what is to be seen of this chunk once another one, or itself, has joined.</summary>
    public void ConnectChunk(int currentChunk)
    {
        foreach (var node in _nodes) node.touchZoneView?.UpdateGeometry(currentChunk);
        if (_staticRenderer != null && _staticRenderer.Enabled != (currentChunk == _chunk))
        {
            _staticRenderer.Enabled = currentChunk == _chunk;
            if (_staticRenderer.Enabled) UpdateRenderer(false);
        }
        if (_movableGeometry == null) return;
        _movableGeometry.SetActive(currentChunk < _chunk);
        if (currentChunk < _chunk) UpdateRenderer(true);
    }

    /// <summary>Tells the land's shader whether the chunk stands away from its place.</summary>
    public void UpdateRenderer(bool enablePosition) => _renderers.SetOwn(EnablePositionCompensation, enablePosition ? 1 : 0);
}
