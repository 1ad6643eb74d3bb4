using System.Numerics;
using Engine;
using Game.Runtime.Core;

namespace Game.Runtime.Features.GameFeatures;

/// <summary>Reuses the copies of templates that a battle needs again and again. A copy is free while it is inactive; all go with the battle.</summary>
public sealed class BattleObjectPool(GameContext game)
{
    readonly List<(Template Template, SceneObject Copy)> copies = [];
    SceneObject? holder;

    /// <summary>An active copy of its template's size. An effect that would remove itself when it has played frees itself instead.</summary>
    public SceneObject Take(Template template, Vector3 position)
    {
        if (!holder.Exists())
        {
            copies.Clear();
            holder = Scene.Current.Create("Pool", PoolParent.WorldObjects);
            BattleObjectView.Link(game, holder);
        }
        foreach (var (source, copy) in copies)
        {
            if (source != template || copy.ActiveSelf) continue;
            copy.Transform.Position = position;
            copy.Transform.LocalScale = template.Prototype.Transform.LocalScale;
            copy.SetActive(true);
            return copy;
        }
        return Create(template, position);
    }

    /// <summary>Like <see cref="Take"/>, with an entity whose end frees the copy.</summary>
    public GameEntity TakeLinked(Template template, Vector3 position)
    {
        var copy = Take(template, position);
        return (copy.GetComponent<BattleObjectView>() ?? copy.AddComponent(new BattleObjectView { IsPooled = true })).Ctor(game);
    }

    SceneObject Create(Template template, Vector3 position)
    {
        var copy = template.Instantiate(holder!.Transform, position);
        if (copy.GetComponent<ParticleSystem>() is { } effect) effect.HidesWhenDone = effect.DestroysWhenDone;
        foreach (var layer in copy.GetComponentsInChildren<ParticleSystem>()) layer.DestroysWhenDone = false;
        copies.Add((template, copy));
        return copy;
    }
}
