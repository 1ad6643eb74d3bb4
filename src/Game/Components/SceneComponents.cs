using Engine;

namespace Game.Runtime.Components;

// The scene object of a linked entity. Written once by its linker or view; the scene owns the objects.

[Camera, Feedback, Game, Input, Meta, Ui] public sealed class SceneObjectComponent : IComponent { public SceneObject value; }
[Camera, Feedback, Game, Input, Meta, Ui] public sealed class TransformComponent : IComponent { public Transform value; }
[Ui] public sealed class RectTransformComponent : IComponent { public RectTransform value; }
[Ui] public sealed class ScrollRectComponent : IComponent { public ScrollView value; }
[Ui] public sealed class GridLayoutGroupComponent : IComponent { public GridLayoutGroup value; }

/// <summary>The static collider of an island chunk.</summary>
[Game] public sealed class ColliderComponent : IComponent { public Collider value; }
