/*
 * Casts rays and shots at colliders of known size and compares the hits with distances that can be
 * reckoned by hand. Put places a collider in the scene and Shape makes the four kinds that share
 * one table of cases. The scene is not stepped here, so queries must see moves, switches and
 * removals at once. Raycast also reports triggers, whereas IsBlocked passes through them.
 */
using System.Numerics;

namespace Engine.Tests.Motion;

public class PhysicsTests
{
    readonly Scene scene = Scene.Current = new();

    /// <summary>
    /// Takes a collider that is already set up and gives it an object of its own, named after its
    /// type. The place is in the world; a test that needs a parent attaches it afterwards.
    /// </summary>
    T Put<T>(T collider, Vector3 at = default) where T : Collider
    {
        collider = scene.Create(typeof(T).Name).AddComponent(collider);
        collider.Transform.Position = at;
        return collider;
    }

    static Collider Shape(string kind) => kind switch
    {
        "sphere" => new SphereCollider { Radius = 1 },
        "capsule" => new CapsuleCollider { Radius = 1, Height = 4 },
        "box" => new BoxCollider { Size = new(2, 4, 2) },
        _ => new GroundCollider { TileSize = new(2, 2), Bottom = -2, Tiles = [new(new(0, 2, 0)), new(new(8, 2, 0))] },
    };

    // Every shape is 2 wide and stands from -2 to 2, the sphere from -1 to 1.
    [Theory]
    [InlineData("sphere", 0, 0, 4f)]
    [InlineData("sphere", .99f, 0, 4.859f)]
    [InlineData("sphere", .8f, .8f, null)]
    [InlineData("capsule", 0, 1, 4f)]
    [InlineData("capsule", 0, 1.8f, 4.4f)]
    [InlineData("capsule", .8f, 1.8f, null)]
    [InlineData("box", .99f, 1.99f, 4f)]
    [InlineData("box", 1.01f, 0, null)]
    [InlineData("ground", .99f, 1.99f, 4f)]
    [InlineData("ground", 0, 2.01f, null)]
    public void A_ray_meets_a_shape_where_it_begins(string kind, float x, float y, float? distance)
    {
        // Turned, moved and stretched, which must cancel out.
        var parent = scene.Create("parent").Transform;
        parent.Position = new(10, 20, 30);
        parent.LocalRotation = Maths.Euler(20, 130, 0);
        parent.LocalScale = new(3);
        var collider = Put(Shape(kind));
        collider.Transform.SetParent(parent, keepWorld: false);
        // Starts 5 before the centre of the shape. The direction is 7 long on purpose: distances
        // must come out in world units whatever its length.
        var ray = new Ray(parent.TransformPoint(new(x, y, -5)), Vector3.Transform(Vector3.UnitZ, parent.Rotation) * 7);

        var hit = Engine.Physics.Raycast(ray, 100);
        // The parent's scale makes distances three times those of the table. At x .99 the sphere
        // begins at 5 - sqrt(1 - .9801) = 4.859. The capsule's upper cap is centred at y 1, so y
        // 1.8 gives 5 - .6 = 4.4. The comparer lets two misses count as equal.
        Assert.Equal(distance * 3, hit?.Distance ?? null, (a, b) => a == b || a is { } p && b is { } q && MathF.Abs(p - q) < .01f);
        if (distance == null) return;
        Assert.Same(collider, hit!.Value.Collider);
        Assert.True(Vector3.Distance(parent.TransformPoint(new(x, y, -5 + distance.Value)), hit.Value.Point) < .01f);
        // A ray that ends .1 short of the shape must miss it.
        Assert.Null(Engine.Physics.Raycast(ray, distance.Value * 3 - .1f));
        // From within the way is free, and so it is away from the shape.
        Assert.Null(Engine.Physics.Raycast(ray with { Origin = parent.TransformPoint(default) }));
        Assert.Null(Engine.Physics.Raycast(new(ray.Origin, -ray.Direction)));
    }

    [Fact]
    public void The_nearest_of_the_asked_layers_is_hit_as_things_stand_now()
    {
        var ray = new Ray(new(0, 0, -10), Vector3.UnitZ);
        var near = Put(new SphereCollider { IsTrigger = true });
        var far = Put(new BoxCollider(), new(0, 0, 5));
        far.SceneObject.Layer = Layers.Get("PhysicsTests");
        Assert.Same(near, Engine.Physics.Raycast(ray)?.Collider);
        // The mask leaves out the nearer sphere, so the box behind it is hit.
        Assert.Same(far, Engine.Physics.Raycast(ray, layers: Layers.Mask("PhysicsTests"))?.Collider);
        near.Enabled = false;
        Assert.Same(far, Engine.Physics.Raycast(ray)?.Collider);
        near.Enabled = true;
        // Now behind the box at z 5, so the order of the hits must turn round without a step in
        // between.
        near.Transform.Position = new(0, 0, 8);
        Assert.Same(far, Engine.Physics.Raycast(ray)?.Collider);
        far.SceneObject.SetActive(false);
        Assert.Same(near, Engine.Physics.Raycast(ray)?.Collider);
        near.SceneObject.Destroy();
        Assert.Null(Engine.Physics.Raycast(ray));
    }

    [Fact]
    public void Only_what_is_solid_and_between_blocks_a_shot()
    {
        Vector3 from = new(0, 1, 0), to = new(10, 1, 0);
        var unit = Put(new CapsuleCollider { IsTrigger = true, Height = 2 }, new(5, 1, 0));
        Assert.False(Engine.Physics.IsBlocked(from, to));
        unit.IsTrigger = false;
        Assert.True(Engine.Physics.IsBlocked(from, to));
        // Ends at x 4, before it reaches the unit at x 5.
        Assert.False(Engine.Physics.IsBlocked(from, new(4, 1, 0)));
        // A shot without length is not blocked.
        Assert.False(Engine.Physics.IsBlocked(from, from));
        // Bounds are read before the move as well, so that a value kept from this call would show
        // up after it.
        Assert.True(unit.Bounds.Contains(new(5.4f, 1.9f, .4f)));
        unit.Transform.Position += new Vector3(0, 3, 0);
        Assert.False(unit.Bounds.Contains(new(5.4f, 1.9f, .4f)));
        // Raised by 3, the unit reaches from y 3 to 5, and the shot at y 1 passes below it.
        Assert.False(Engine.Physics.IsBlocked(from, to));
        Assert.True(Engine.Physics.IsBlocked(new(5, 10, 0), new(5, 0, 0)));

        // No gap is left where two tiles meet.
        Put(new GroundCollider { TileSize = new(2, 2), Tiles = [new(new(20, 0, 0)), new(new(22, 0, 0))] });
        // The shot falls exactly on x 21, the edge that the tiles centred at 20 and 22 share.
        Assert.True(Engine.Physics.IsBlocked(new(21, 5, 0), new(21, -5, 0)));
    }
}
