using System.Runtime.InteropServices;

namespace Desktop.Shell;

/// <summary>Tells a drawn picture from one on which nothing has appeared.</summary>
public static class PictureCheck
{
    /// <summary>What rounding may do to a part of a colour.</summary>
    const int Tolerance = 2;

    public static bool AreAlike(ReadOnlySpan<byte> one, ReadOnlySpan<byte> other)
    {
        for (var i = 0; i < one.Length; i++)
            if (Math.Abs(one[i] - other[i]) > Tolerance) return false;
        return true;
    }

    /// <summary>Everything has one colour, give or take what rounding does to it.</summary>
    /// <param name="rgba">Four bytes a pixel.</param>
    public static bool IsEmpty(ReadOnlySpan<byte> rgba)
    {
        if (rgba.Length < 4) return true;
        var first = rgba[..4];
        foreach (var pixel in MemoryMarshal.Cast<byte, uint>(rgba))
            for (var part = 0; part < 3; part++)
                if (Math.Abs((int)(pixel >> part * 8 & 0xFF) - first[part]) > Tolerance) return false;
        return true;
    }
}
