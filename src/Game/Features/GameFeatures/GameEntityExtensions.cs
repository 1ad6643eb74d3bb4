using System.Numerics;

namespace Game.Runtime.Features.GameFeatures;

public static class GameEntityExtensions
{
    extension(GameEntity entity)
    {
        /// <summary>Where the entity's scene object stands in the world.</summary>
        public Vector3 Position => entity.transform.value.Position;
    }
}
