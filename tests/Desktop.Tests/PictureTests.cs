/*
 * Draws pictures off screen and judges them by their bytes. One test draws each authored picture
 * in turn and collects the names of blank ones, one looks along the border of the heroes' figures,
 * and one gives the emptiness check made-up pixels.
 */
using Desktop.Art;
using Desktop.Shell;
using Engine;
using SkiaSharp;

namespace Desktop.Tests;

public sealed class PictureTests
{
    /// <summary>A missing gradient or a wrong reference draws nothing and reports nothing.</summary>
    [Fact]
    public void Every_authored_picture_shows_something()
    {
        var book = PictureBook.Load();
        using var bitmap = new SKBitmap(new SKImageInfo(64, 64, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        var empty = new List<string>();
        foreach (var (name, picture) in Pictures.All)
        {
            // One bitmap serves the whole loop, so without this a blank picture would pass on the
            // ink of the one before.
            canvas.Clear(SKColors.Transparent);
            canvas.SetMatrix(SKMatrix.CreateScale(64 / picture.Box.Width, 64 / picture.Box.Height));
            canvas.DrawPicture(book.Find(name));
            // Cleared pixels are all zero bytes, so a single other byte proves that something was
            // drawn.
            if (!bitmap.GetPixelSpan().ContainsAnyExcept((byte)0)) empty.Add(name);
        }

        Assert.Empty(empty);
    }

    [Theory]
    [InlineData("swords")]
    [InlineData("bows")]
    [InlineData("spears")]
    [InlineData("mages")]
    public void Nothing_of_a_hero_is_cut_off_in_the_still_picture(string kind)
    {
        const int Size = 256, Ink = 128;
        var pixels = PictureBook.Load().Draw($"figure-{kind}-hero", Size)!;
        // A glow may fade out at the edge.
        for (var i = 0; i < Size; i++)
            foreach (var (x, y) in (ReadOnlySpan<(int, int)>)[(i, 0), (i, Size - 1), (0, i), (Size - 1, i)])
                Assert.True(pixels[(y * Size + x) * 4 + 3] < Ink, $"at {x}, {y}");
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(2, true)]
    [InlineData(40, false)]
    public void One_spot_of_another_colour_is_enough_for_a_picture(byte difference, bool isEmpty)
    {
        var pixels = new byte[4 * 100];
        pixels.AsSpan().Fill(100);
        // Byte 201 is the second channel of pixel 50: 102 among hundreds still counts as empty,
        // 140 does not.
        pixels[4 * 50 + 1] += difference;

        Assert.Equal(isEmpty, PictureCheck.IsEmpty(pixels));
    }
}
