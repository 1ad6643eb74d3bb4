using Engine.Tests.UI;

namespace Engine.Tests.Input;

public sealed class CoverTests : InterfaceTest
{
    [Fact]
    public void Whoever_covers_the_game_gets_the_taps_and_goes_on_while_the_game_stands_still()
    {
        Scene.Cover = new();
        var isCovered = true;
        var loop = new Loop(Scene, new CoveredInput(new MouseTouches(Mouse, Pointer), new MouseTouches(Mouse, Scene.Cover.Create("pointer").AddComponent<PointerEvents>())))
        {
            ThrowErrors = true,
            IsCovered = () => isCovered,
        };
        var heard = new List<string>();
        Root.Add(Ui.Image().Stretch().Button(() => heard.Add("game")));
        Scene.Cover.Place(Ui.Rect("panel").With<Canvas>().Add(Ui.Image().Stretch().Button(() => heard.Add("cover"))).SceneObject);

        Click();
        Assert.Equal(["cover"], heard);
        Assert.Equal(0, Clock.Now);
        Assert.Equal(0, Touches.Count);

        isCovered = false;
        Click();
        Assert.Equal(["cover", "game"], heard);

        void Click()
        {
            loop.RunFrame(1 / 60f);
            Mouse.Position = new(100, 100);
            Mouse.IsDown = true;
            Mouse.IsDown = false;
            loop.RunFrame(1 / 60f);
            loop.RunFrame(1 / 60f);
        }
    }
}
