/*
 * Compares where a touch went down with where it came up and stores the direction that the finger
 * came from.
 */
using Engine;

namespace Game.Runtime.Features.InputFeature.Systems;

/// <summary>Names the direction of a touch that ended far from where it began.</summary>
public sealed class InputSwipeSystem(Contexts contexts) : ReactiveSystem<InputEntity>(contexts.input)
{
    const float MinSwipeDist = 100;

    protected override Collector<InputEntity> GetTrigger(Context<InputEntity> context) =>
        context.CreateCollector(InputMatcher.TouchPhase.Added());

    protected override bool Filter(InputEntity entity) => entity.hasTouchPhase && entity.touchPhase.value == TouchPhase.Ended;

    protected override void Execute(List<InputEntity> touches)
    {
        foreach (var touch in touches)
        {
            // Start minus end: a finger going from (200, 400) to (210, 650) gives (-10, -250),
            // hence Down.
            var way = touch.touchDownPosition.value - touch.touchUpPosition.value;
            var (across, up) = (MathF.Abs(way.X), MathF.Abs(way.Y));
            // With neither axis longer than 100, a direction stored earlier stays as it is.
            if (across <= MinSwipeDist && up <= MinSwipeDist) continue;
            touch.ReplaceTouchSwipeDirection(up > across
                ? way.Y > 0 ? SwipeDirection.Up : SwipeDirection.Down
                : way.X > 0 ? SwipeDirection.Right : SwipeDirection.Left);
        }
    }
}
