using System.Numerics;
using Content.Islands;
using Content.Screens;
using Engine;
using Game.Runtime.Features.GameFeatures;
using static Content.Screens.Kit;

namespace Content.Effects;

/// <summary>
/// The warning over the tile at which a catapult's stone flies; its ring closes as the stone comes down. The mark on the ground
/// lies under the very squad that has to see it, so this one hangs over their heads.
/// </summary>
sealed class LandingSign : Component, ILateStep
{
    /// <summary>In the world: above a hero's banner.</summary>
    const float Height = 11.5f;

    RectTransform sign = null!;
    Image ring = null!;

    public static void AddTo(SceneObject stone)
    {
        var dial = Art("dial", 36).With<Pulsing>().Add(BuildingSigns.Ring(33, Cel.Ember, out var ring), Words("!", 22, Style.Ivory, 24));
        var sign = Ui.Rect("Landing Sign", dial).With<FacingAtScreenSize>().With<Canvas>(static canvas => (canvas.IsWorld, canvas.SortingOrder) = (true, 2));
        sign.Inactive().SetParent(stone.Transform);
        stone.AddComponent(new LandingSign { sign = sign, ring = ring });
    }

    public void LateStep()
    {
        var stone = GetComponent<BattleObjectView>()?.Entity;
        sign.SceneObject.SetActive(stone is { hasUnitCatapultTargetTileId: true });
        if (!sign.SceneObject.ActiveSelf) return;
        sign.Position = stone!.unitCatapultProjectileTargetPosition.value + Vector3.UnitY * Height;
        // A sign that has just been shown misses its own late step, and would fill the screen for a frame.
        sign.SceneObject.GetComponent<FacingAtScreenSize>()!.LateStep();
        ring.FillAmount = stone.interpolant.value;
    }
}
