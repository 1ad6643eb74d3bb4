using System.Numerics;
using Engine;

namespace Game.Runtime.Features.GameFeatures;

public static class GameEntityExtensions
{
    extension(GameEntity entity)
    {
        /// <summary>Where the entity's scene object stands in the world.</summary>
        public Vector3 Position => entity.transform.value.Position;

        /// <summary>Where it is seen: in a crowd a unit's figure stands a little off its place.</summary>
        public Vector3 FigurePosition => entity.Figure.Position;

        /// <summary>What effects hang on.</summary>
        public Transform Figure => entity.hasSkeletonAnimation ? entity.skeletonAnimation.value.Transform : entity.transform.value;
    }
}
