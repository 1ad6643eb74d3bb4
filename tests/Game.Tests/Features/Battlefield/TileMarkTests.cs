/*
 * Checks which mark a tile ends up showing when the highlight of tiles, a marker of its own and
 * the catapult flags overlap. The constructor loads one battle and gives the tile's touch zone a
 * renderer that the test holds, so what the game writes there can be read back. Tests create
 * request entities or set flags on the tile, then let the battle run so that they are served. Look
 * runs it for half a second before Describe turns the renderer's values into text, while Describe
 * alone reads them in the middle of a fade.
 */
using Engine;
using Game.Runtime.Features.GameFeatures.IslandFeature;

namespace Game.Tests.Features.Battlefield;

/// <summary>What the mark on a tile shows, read from its renderer.</summary>
public class TileMarkTests
{
    readonly Battle battle = new();
    readonly GameEntity tile;
    readonly MeshRenderer mark;

    public TileMarkTests()
    {
        battle.Load(Battle.Island("proving"), pause: 99);
        tile = battle.Game.GetGroup(GameMatcher.AllOf(GameMatcher.Tile, GameMatcher.TileEnabled, GameMatcher.Selectable)).GetEntities()[0];
        var zone = tile.sceneObject.value.GetComponentInChildren<TouchZoneView>()!;
        mark = zone.SceneObject.AddComponent<MeshRenderer>();
        zone._renderers = [mark];
        battle.Run(.1f);
    }

    [Fact]
    public void What_matters_most_is_shown()
    {
        Assert.Equal("nothing", Look());
        battle.Game.CreateEntity().AddRequestTilesHighlight(true);
        Assert.Equal("plain #FFFFFF", Look());
        Mark(Color.Parse("#0000FF"));
        Assert.Equal("cell #0000FF", Look());
        tile.isUnitCatapultProjectileTileShowTarget = true;
        Assert.Equal("cell #FF0000", Look());
        // The test leaves the show flag as it set it, so the hide flag has to win over it and let
        // the marker's blue through again.
        tile.isUnitCatapultProjectileTileHideTarget = true;
        Assert.Equal("cell #0000FF", Look());
        Unmark();
        Assert.Equal("plain #FFFFFF", Look());
        battle.Game.CreateEntity().AddRequestTilesHighlight(false);
        Assert.Equal("nothing", Look());
    }

    [Fact]
    public void A_marker_set_and_taken_back_at_once_is_off()
    {
        Mark(Color.Parse("#0000FF"));
        Unmark();
        Assert.Equal("nothing", Look());
        Mark(Color.Parse("#00FF00"));
        Assert.Equal("cell #00FF00", Look());
    }

    [Fact]
    public void A_marker_keeps_its_look_until_it_has_faded()
    {
        Mark(Color.Parse("#0000FF"));
        Look();
        Unmark();
        // .15 seconds is too short for the fade to end, so Describe is called directly; the
        // further .5 seconds in Look then see it gone.
        battle.Run(.15f);
        Assert.Equal("cell #0000FF", Describe());
        Assert.Equal("nothing", Look());
    }

    void Mark(Color color) => battle.Game.CreateEntity().AddRequestSetTileHighlightDestinationPoint(7, tile.id.value, color);

    void Unmark() => battle.Game.CreateEntity().AddRequestResetTileHighlightDestinationPoint(tile.id.value);

    string Look()
    {
        battle.Run(.5f);
        return Describe();
    }

    /// <summary>
    /// Zero visibility counts as nothing even on an enabled renderer. Seven characters are "#" and
    /// six colour digits, so whatever follows them is not compared.
    /// </summary>
    string Describe() => !mark.Enabled || mark.ReadFloat("_Visibility_Delta") == 0 ? "nothing"
        : $"{(mark.ReadFloat("_Is_Target_Cell") == 1 ? "cell" : "plain")} {Color.FromVector(mark.ReadVector("_Color")).ToString()[..7]}";
}
