namespace Desktop.Interface;

/// <summary>Finds room for boxes of all sizes on a sheet that fills from one edge: each goes where the filling is lowest.</summary>
sealed class Skyline(int width, int height)
{
    /// <summary>Boxes begin at multiples of this. A finer grid wastes less, and takes longer to search.</summary>
    const int Column = 8;

    readonly int[] filled = new int[(width + Column - 1) / Column];

    /// <summary>How far the fullest column reaches.</summary>
    public int Reach { get; private set; }

    public bool TryPlace(int boxWidth, int boxHeight, out int x, out int y)
    {
        var columns = (boxWidth + Column - 1) / Column;
        (x, y) = (0, int.MaxValue);
        for (var first = 0; first * Column + boxWidth <= width; first++)
        {
            var highest = first;
            for (var i = first + 1; i < first + columns; i++)
                if (filled[i] >= filled[highest]) highest = i;
            if (filled[highest] < y) (x, y) = (first * Column, filled[highest]);

            // No place that includes this column can be lower.
            first = highest;
        }
        if (y > height - boxHeight) return false;

        filled.AsSpan(x / Column, columns).Fill(y + boxHeight);
        Reach = Math.Max(Reach, y + boxHeight);
        return true;
    }

    public void Clear()
    {
        Array.Clear(filled);
        Reach = 0;
    }
}
