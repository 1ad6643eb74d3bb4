/*
 * Builds one screen with the Ui helpers and compares the resulting positions with sums worked out
 * by hand, for a screen of 390 by 844 with its origin at the bottom left.
 */
namespace Engine.Tests.UI;

public class BuilderTests : InterfaceTest
{
    [Fact]
    public void A_screen_stands_as_it_is_written()
    {
        var clicks = 0;
        Root.Add(Ui.Screen("shop",
            Ui.Image(color: Color.Grey, name: "bar").Top(50, below: 10, sides: 20).Add(
                Ui.Label("Shop", 25).Stretch(new(10, 0)),
                Ui.Image(name: "close").Size(44, 44).Anchor(Alignment.MiddleRight, -4).Button(() => clicks++).As(out var close)),
            Ui.Scroll(Ui.Column(10, Ui.Image().Size(300, 700), Ui.Image().Size(300, 500)).Fit(width: false)).Stretch(new(0, 0, 70, 100)).As(out var list),
            Ui.Label("Ver. 1").Bottom(30, above: 5).As(out var version)));
        // The bar's right edge is at 390 - 20; the button sits 4 further in, and half its width is
        // 22.
        Near(new(390 - 20 - 4 - 22, 844 - 10 - 25), close.WorldCenter);
        Near(new(195, 20), version.WorldCenter);
        Assert.Equal(new(390, 674), list.Size);
        var view = list.SceneObject.GetComponent<ScrollView>()!;
        // Heights 700 and 500 plus a gap of 10.
        Assert.Equal(new(390, 1210), view.Content!.Size);
        view.VerticalNormalizedPosition = 0;
        // Scrolled to the end, the last image rests on the list's lower edge at 100, half its
        // height below its centre.
        Near(new(195, 100 + 250), ((RectTransform)view.Content.GetChild(1)).WorldCenter);
        Click(close);
        Assert.Equal(1, clicks);
    }
}
