using Engine;

namespace GameUtilities.Runtime;

public static class RandomExtension
{
    /// <summary>Puts the list into a random order, every order being equally likely.</summary>
    public static void Shuffle<T>(this IList<T> list)
    {
        for (var left = list.Count; left > 1;)
        {
            var picked = RandomSource.Shuffles.Range(0, left);
            left--;
            list.SwapValues(picked, left);
        }
    }

    public static void SwapValues<T>(this IList<T> list, int index1, int index2) =>
        (list[index1], list[index2]) = (list[index2], list[index1]);
}
