/*
 * Turns a coverage picture, stored row by row, into a signed distance field. Make runs Distances
 * twice, once towards the covered pixels and once towards the empty ones, and subtracts. Each run
 * works on squared distances, first down the columns and then along the rows, which together give
 * the distance in the plane.
 */
namespace Desktop.Figures;

static class DistanceField
{
    /// <summary>
    /// How far every pixel lies from an outline, in pixels, positive inside. Exact, with the antialiased edge taken as a place
    /// between two pixels.
    /// </summary>
    public static float[] Make(float[] coverage, int width, int height)
    {
        var outside = Distances(coverage, width, height, inner: false);
        var inside = Distances(coverage, width, height, inner: true);
        for (var i = 0; i < inside.Length; i++) inside[i] -= outside[i];
        return inside;
    }

    static float[] Distances(float[] coverage, int width, int height, bool inner)
    {
        var field = new float[coverage.Length];
        for (var i = 0; i < field.Length; i++)
        {
            var covered = inner ? 1 - coverage[i] : coverage[i];
            var edge = MathF.Max(0, .5f - covered);
            // Half coverage lies on the outline: .75 gives 0 outside and .25 inside, so +.25 in
            // the end. The large value means no edge here yet; it is finite, as infinities would
            // subtract to NaN below.
            field[i] = covered >= 1 ? 0 : covered <= 0 ? 1e9f : edge * edge;
        }
        var longest = Math.Max(width, height);
        var values = new float[longest];
        var places = new int[longest];
        var borders = new float[longest + 1];
        for (var x = 0; x < width; x++) Line(x, width, height);
        for (var y = 0; y < height; y++) Line(y * width, 1, width);
        // Roots come last, because the row pass adds to the squares that the column pass left.
        for (var i = 0; i < field.Length; i++) field[i] = MathF.Sqrt(field[i]);
        return field;

        // The lower envelope of one parabola a pixel.
        void Line(int start, int step, int length)
        {
            // Copied out first, since the results overwrite the same places of the field.
            for (var i = 0; i < length; i++) values[i] = field[start + i * step];
            var last = 0;
            places[0] = 0;
            borders[0] = float.NegativeInfinity;
            borders[1] = float.PositiveInfinity;
            for (var i = 1; i < length; i++)
            {
                float border;
                while (true)
                {
                    var place = places[last];
                    // Where the two parabolas cross: equal values at 0 and 4 give 16 / 8 = 2. A
                    // crossing at or before the previous border means that the older parabola is
                    // nowhere lowest, and it is dropped.
                    border = (values[i] - values[place] + (float)i * i - (float)place * place) / (2f * (i - place));
                    if (border > borders[last] || last == 0) break;
                    last--;
                }
                if (border > borders[last]) last++;
                places[last] = i;
                borders[last] = last == 0 ? float.NegativeInfinity : border;
                borders[last + 1] = float.PositiveInfinity;
            }
            last = 0;
            for (var i = 0; i < length; i++)
            {
                while (borders[last + 1] < i) last++;
                var place = places[last];
                field[start + i * step] = values[place] + (float)(i - place) * (i - place);
            }
        }
    }
}
