/*
 * Checks how a label breaks, styles, aligns and shrinks its text, and how letter pairs are kerned.
 * The constructor runs before each test and makes a fresh 200 by 100 label of size 20. Tests set
 * its text, then read either the laid-out glyphs or the vertices that a painter sends to a sink.
 * No frame passes in between, so the layout must follow the text on demand.
 */
namespace Engine.Tests.UI;

public class LabelTests : InterfaceTest
{
    readonly Label label;

    public LabelTests()
    {
        label = Add<Label>(Rect("label", Root, new(200, 100)));
        label.Size = 20;
        TextLayout.Icons[6] = new("crystal", new("icons", 64, 64), new(0, 0, 32, 32));
    }

    /// <summary>
    /// Glyphs with exactly the same Pen.Y make one line. Blanks leave no glyph, hence
    /// "onetwothreefour".
    /// </summary>
    string[] Lines() =>
    [
        .. label.GetLayout().Glyphs.ToArray().GroupBy(glyph => glyph.Pen.Y)
            .Select(line => string.Concat(line.Select(glyph => glyph.Icon != null ? "*" : Letter(glyph)))),
    ];

    /// <summary>
    /// Finds the character again by trying codes 32 to 127 in the glyph's own font; First throws
    /// when none of them matches.
    /// </summary>
    static string Letter(PlacedGlyph glyph) =>
        Enumerable.Range(32, 96).Select(code => (char)code).First(letter => glyph.Font.GlyphOf(letter) == glyph.Glyph).ToString();

    /// <summary>
    /// Twenty letters of the unbroken word fit into 200 units, so it is cut after the t. An unknown
    /// tag stays as text.
    /// </summary>
    [Theory]
    [InlineData("one two three four five", "onetwothreefour|five")]
    [InlineData("one<br>two\nthree", "one|two|three")]
    [InlineData("Abcdefghijklmnopqrstuvwxyz", "Abcdefghijklmnopqrst|uvwxyz")]
    [InlineData("a < b > c <unknown>", "a<b>c<unknown>")]
    [InlineData("<size=20><sprite=6></size> 12", "*12")]
    [InlineData("", "")]
    public void Lines_break_where_they_should(string text, string lines)
    {
        label.Text = text;
        Assert.Equal(lines, string.Join('|', Lines()));
    }

    [Fact]
    public void Tags_change_what_follows_them()
    {
        label.Text = "  <size=18><sprite=6></size>  <size=12>1,250 <color=#FF0000>x</color><b>y";
        var glyphs = label.GetLayout().Glyphs.ToArray();
        Assert.Equal(18, glyphs[0].Size);
        Assert.Equal("crystal", glyphs[0].Icon!.Name);
        Assert.True(glyphs[0].Pen.X > 5, "leading blanks count");
        Assert.All(glyphs.Skip(1), glyph => Assert.Equal(12, glyph.Size));
        // The x is last but one and the y last, so the colour must end with its tag while <b>
        // picks the Black weight.
        Assert.Equal(Color.Red, glyphs[^2].Own);
        Assert.Null(glyphs[^1].Own);
        Assert.Equal(FontWeight.Black, glyphs[^1].Font.Weight);
    }

    [Fact]
    public void Text_stands_in_its_rectangle_as_aligned()
    {
        label.Text = "Wave";
        var width = label.ContentWidth;
        Assert.InRange(width, 40, 55);
        foreach (var alignment in Enum.GetValues<Alignment>())
        {
            label.Alignment = alignment;
            var sink = new RecordingSink();
            new CanvasPainter(new SquareGlyphs()).PaintScreen(Scene, sink);
            var left = sink.Vertices.Min(vertex => vertex.Position.X);
            // The remainder by 3 is the column: for a width of 50 the left edge is expected at 95,
            // 170 or 245.
            var expected = 95 + (200 - width) * ((int)alignment % 3) / 2;
            Assert.Equal(expected, left, 2f);
            var bottom = sink.Vertices.Min(vertex => vertex.Position.Y);
            Assert.InRange(bottom, 372, 472 - 15);
        }
    }

    [Fact]
    public void Long_text_shrinks_into_its_rectangle()
    {
        (label.ShrinksToFit, label.Wraps) = (true, false);
        label.Text = "A rather long name for a small shrine";
        var sink = new RecordingSink();
        new CanvasPainter(new SquareGlyphs()).PaintScreen(Scene, sink);
        Assert.InRange(sink.Vertices.Min(vertex => vertex.Position.X), 95, 110);
        Assert.InRange(sink.Vertices.Max(vertex => vertex.Position.X), 270, 300);
    }

    [Fact]
    public void A_number_that_changes_every_frame_makes_no_garbage()
    {
        var painter = new CanvasPainter(new SquareGlyphs());
        var sink = new CountingSink();
        // The shortest and the longest text come first, so that whatever grows with the length has
        // grown before the measuring starts.
        Show(0);
        Show(99_999);
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (var i = 0; i < 100; i++) Show(i * 1000);
        }));
        Assert.Equal("Coins 99,000", label.Text);

        void Show(int number)
        {
            label.SetText($"Coins {number:N0}");
            painter.PaintScreen(Scene, sink);
        }
    }
}

public class FontTests
{
    [Theory]
    [InlineData(FontWeight.Regular, "AV", -.0425f)]
    [InlineData(FontWeight.Black, "To", -.1016f)]
    [InlineData(FontWeight.Bold, "HH", 0)]
    public void Letters_that_lean_together_stand_closer(FontWeight weight, string pair, float kerning)
    {
        // Glyph numbers belong to a font, so both are looked up in the one whose kerning is asked
        // for.
        var font = Font.Get(weight);
        Assert.Equal(kerning, font.Kerning(font.GlyphOf(pair[0]), font.GlyphOf(pair[1])), .0001f);
    }
}
