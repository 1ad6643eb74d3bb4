/*
 * Asks IslandViews.FindFault about the islands named in the content folder, at two difficulties;
 * null means no fault, and pairing it with the island's name lets a failure tell both.
 */
using Engine;
using Game.Runtime.IslandPackage;

namespace Game.Tests.Features.Battlefield;

public class IslandViewTests
{
    [Theory, Trait("Category", "Slow")]
    [InlineData(0)]
    [InlineData(2)]
    public void All_tiles_are_seen_at_first_and_stay_within_reach_from_every_side(int difficulty)
    {
        using var game = HeadlessGame.AtMainScreen(isWatched: false);
        game.FrameTime = .05f;
        Assert.DoesNotContain(
            IslandMaps.Names(ContentFolder.Root).Select(island => (Island: island, Fault: IslandViews.FindFault(game, island, difficulty))),
            static found => found.Fault != null);
    }
}
