using System.Text;

namespace Desktop.Shell;

/// <summary>Breaks the lines of a message that a system's own box would make wider than the screen.</summary>
static class MessageText
{
    const int Longest = 80;

    public static string Break(string message)
    {
        var broken = new StringBuilder();
        foreach (var line in message.Split('\n'))
        {
            if (broken.Length > 0) broken.Append('\n');
            var rest = line;
            while (rest.Length > Longest)
            {
                // A path may be longer than a line and have no space.
                var end = rest.LastIndexOf(' ', Longest);
                broken.Append(rest, 0, end > 0 ? end : Longest).Append('\n');
                rest = rest[(end > 0 ? end + 1 : Longest)..];
            }
            broken.Append(rest);
        }
        return broken.ToString();
    }
}
