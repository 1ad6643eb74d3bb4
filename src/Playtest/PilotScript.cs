/*
 * Turns the text of a script into a list of steps for the pilot. Read loads the file, Parse cuts
 * it into lines and words, and ReadStep checks each step against the table Forms, whose limits let
 * the pilot index values and numbers without counting them again. The whole text is checked before
 * any step is returned, so a bad line stops a script before it starts.
 */
using System.Globalization;

namespace Playtest;

/// <summary>One line of a pilot's script: a word and what belongs to it.</summary>
public sealed record PilotStep(int Line, string Word, string[] Values, float[] Numbers)
{
    /// <summary>
    /// Puts the step back together as it was written, apart from spacing and remarks, for the
    /// message about a failure.
    /// </summary>
    public override string ToString() => $"{Word} {string.Join(' ', Values)}";
}

/// <summary>
/// A text script that plays the game, one step a line; "#" begins a remark. Places are units from the upper left corner of the
/// picture, which is 844 high and 390 wide, or wider with the window. Objects are named as in the scene, "Pause/Close" being the
/// Close below a Pause.
/// </summary>
public static class PilotScript
{
    /// <summary>
    /// Shown in full when a line cannot be read. Nothing ties this text to Forms or to the pilot's
    /// switch, so a new word has to be entered in all three.
    /// </summary>
    public const string Words = """
        tap X Y  or  tap NAME            presses and releases
        hold X Y SECONDS                 presses for a while
        drag X Y TO-X TO-Y [SECONDS]     moves with the button down, in half a second
        scroll NOTCHES [X Y]             turns the wheel
        pinch X Y DISTANCE [SECONDS]     two fingers: apart, or together with a negative distance
        wait SECONDS                     lets the game run
        until NAME [SECONDS]             waits until the object is shown, at most 10 seconds
        gone NAME [SECONDS]              waits until the object is no longer shown
        dismiss NAME                     taps the object again and again until it is gone, if it is shown at all
        expect NAME [TEXT]               fails unless the object is shown, with the text somewhere on it
        absent NAME                      fails if the object is shown
        shot NAME                        takes a picture
        stage ID [DIFFICULTY]            begins a battle: a stage's number such as 100001, or an island such as
                                         landfall/crown, whose land comes in with nobody on it
        battle ISLAND [WAVE ...]         begins a battle with waves such as sword*3+bow*2, one on each piece of land
        squad KIND [LEVEL] [TILE]        calls a squad such as swords, waits for all of it, and puts it on a tile such as Tile-2-3
        enemies GROUPS TILE              puts enemies such as wolf*3+golem on a tile
        order KIND TILE                  sends the first squad of the kind to a tile
        win [STARS]                      waits for a battle and ends it as won, with three stars
        won COUNT                        writes into the profile that the first stages are won; follow it with "restart"
        unlocked [NAME ...]              likewise, as many as open these: ends of ids in userContent.json such as mages, or all there is
        before ID                        likewise, so that one more victory opens the stage with this number
        set KEY VALUE                    writes a preference, such as Wallet.id_currency-coins 500; likewise
        restart                          starts the game anew on its profile
        entities COMPONENT               prints the entities that have the component, with all their values
        settle                           waits for the sounds and the light that are made in the background
        memory NAME                      prints what the program holds, and the most since the last such step
        """;

    // How many values each word takes, and whether they are numbers; "tap" and others have two forms.
    static readonly (string Word, int Least, int Most, bool AreNumbers)[] Forms =
    [
        ("tap", 2, 2, true), ("tap", 1, 1, false), ("hold", 3, 3, true), ("drag", 4, 5, true), ("scroll", 1, 1, true), ("scroll", 3, 3, true),
        ("pinch", 3, 4, true), ("wait", 1, 1, true), ("until", 1, 2, false), ("expect", 1, int.MaxValue, false), ("absent", 1, 1, false), ("shot", 1, 1, false),
        ("stage", 1, 2, false), ("gone", 1, 2, false), ("won", 1, 1, true), ("set", 2, int.MaxValue, false), ("restart", 0, 0, false),
        ("entities", 1, 1, false), ("battle", 1, int.MaxValue, false), ("squad", 1, 3, false), ("enemies", 2, 2, false), ("order", 2, 2, false),
        ("win", 0, 1, true), ("unlocked", 0, int.MaxValue, false), ("before", 1, 1, true), ("dismiss", 1, 1, false),
        ("memory", 1, 1, false), ("settle", 0, 0, false),
    ];

    /// <summary>
    /// The path also serves as the name that error messages begin with.
    /// </summary>
    public static IReadOnlyList<PilotStep> Read(string path) => Parse(File.ReadAllText(path), path);

    /// <summary>
    /// Throws a FormatException at the first line that fits no form. Text with nothing but blanks
    /// and remarks gives an empty list.
    /// </summary>
    public static IReadOnlyList<PilotStep> Parse(string text, string name)
    {
        var steps = new List<PilotStep>();
        var line = 0;
        foreach (var written in text.Split('\n'))
        {
            // Counted from 1 and before blank lines are skipped, so that the number agrees with a
            // text editor and with the names of failure pictures.
            line++;
            // A remark may start anywhere in a line, so no value can contain "#". The null
            // separator stands for any white space, which also removes the carriage return of
            // Windows line ends.
            var parts = written.Split('#')[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (parts.Length == 0) continue;
            steps.Add(ReadStep(parts[0], parts[1..], line)
                ?? throw new FormatException($"{name}:{line}: \"{written.Trim()}\" is no step. There are:\n{Words}"));
        }
        return steps;
    }

    /// <summary>
    /// Returns null when the word is unknown or its values fit none of its forms; Parse turns that
    /// into the error, since it has the line as written.
    /// </summary>
    static PilotStep? ReadStep(string word, string[] values, int line)
    {
        // Values keeps everything as text, while this list takes just what parses: "until
        // Pause/Close 5" has two values and the one number 5. The invariant culture makes ".5"
        // mean a half whatever the machine's language.
        var numbers = new List<float>();
        foreach (var value in values)
            if (float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)) numbers.Add(number);
        // A form that wants numbers fits only if every value parsed. "tap 100 200" fits the first
        // form of tap and "tap Pause" the second, but "tap Pause Close" fits neither. Where
        // numbers are not demanded, they are still allowed.
        foreach (var form in Forms)
            if (form.Word == word && values.Length >= form.Least && values.Length <= form.Most && (!form.AreNumbers || numbers.Count == values.Length))
                return new(line, word, values, [.. numbers]);
        return null;
    }
}
