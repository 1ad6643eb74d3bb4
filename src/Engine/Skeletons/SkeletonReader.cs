/*
 * Turns a figure's .rig text, and that of its bases, into a SkeletonData. Read first lets ReadFile
 * collect bones, slots and animations as raw entries that refer to each other by name, so later
 * lines can change earlier ones. Finish then sorts the bones, replaces names by indices and
 * compiles the animations. Mistakes do not stop the reading: Report gathers them with the current
 * file and line, and Read throws them together at the end, so unfinished data is not returned.
 */
using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>
/// Reads a figure from its text file. A base's lines count first, so a figure writes down only how it differs.
/// The folder's README explains the lines.
/// </summary>
sealed class SkeletonReader
{
    readonly string folder;
    readonly SkeletonData data;
    readonly List<string> art = [];
    readonly List<BoneLine> bones = [];
    readonly List<SlotLine> slots = [];
    readonly List<MotionLines> motions = [];
    readonly List<AssetProblem> problems = [];
    /// <summary>
    /// Figures whose files are being read right now, from the one asked for down to its current
    /// base; a name that comes up again closes a circle.
    /// </summary>
    readonly HashSet<string> open = [];
    /// <summary>
    /// With the line below, the place that Report names when it is given a message alone.
    /// </summary>
    string file;
    int line;
    /// <summary>
    /// The fade for animations begun after it. A base's value carries on into the figure that names
    /// the base, until a mix line there changes it.
    /// </summary>
    float mix = .1f;

    SkeletonReader(string folder, string name)
    {
        this.folder = folder;
        data = new(name);
        file = Title(name);
    }

    /// <exception cref="AssetException">Names every mistake with its file and line.</exception>
    public static SkeletonData Read(string folder, string name)
    {
        var reader = new SkeletonReader(folder, name);
        reader.ReadFile(name);
        reader.Finish();
        return reader.problems.Count == 0 ? reader.data : throw new AssetException(reader.problems);
    }

    /// <summary>
    /// Shortens the path to its last two folders: "Assets/Figures" and "archer" give
    /// "Assets/Figures/archer.rig".
    /// </summary>
    string Title(string name) => $"{Path.GetFileName(Path.GetDirectoryName(folder))}/{Path.GetFileName(folder)}/{name}.rig";

    /// <summary>
    /// A bone as written, its parent still a name. File and Line tell where it was first mentioned,
    /// which may be in a base.
    /// </summary>
    sealed class BoneLine(string name, string file, int line)
    {
        public readonly string Name = name, File = file;
        public readonly int Line = line;
        public string? Parent;
        public Vector2 Joint;
        public float Direction, Length, Sway, Size = 1;
    }

    /// <summary>
    /// Bone and part default to the slot's own name, so "slot head" alone puts the part head on the
    /// bone head.
    /// </summary>
    sealed class SlotLine(string name, string file, int line)
    {
        public readonly string Name = name, File = file;
        public readonly int Line = line;
        public string Bone = name, Part = name;
        public float Order, Share = 1;
        public SlotUse Use;
    }

    sealed class MotionLines(string name, float duration, bool loops)
    {
        public readonly string Name = name;
        public readonly float Duration = duration;
        public readonly bool Loops = loops;
        public float Mix;
        public string? Steep;
        public readonly Dictionary<(string Bone, SkeletonMotion.Channel Channel), List<SkeletonMotion.Key>> Tracks = [];
        /// <summary>
        /// Where a bone was first named for this animation. Compile needs it to report a missing
        /// bone, long after the line was read.
        /// </summary>
        public readonly Dictionary<string, (string File, int Line)> Places = [];
        public readonly List<(float Time, string Name)> Events = [];
    }

    void ReadFile(string name)
    {
        // Kept to be put back at the end, so that mistakes after a base line are reported in the
        // file that holds them. Until the file changes below, a missing figure or a circle is
        // reported at the base line that asked for it.
        var asker = (file, line);
        var path = Path.Combine(folder, name + ".rig");
        if (!File.Exists(path))
        {
            Report($"there is no figure \"{name}\" in {folder}");
            return;
        }
        if (!open.Add(name))
        {
            Report($"\"{name}\" is its own base");
            return;
        }
        file = Title(name);
        line = 0;
        MotionLines? motion = null;
        HashSet<(string, SkeletonMotion.Channel)> written = [];
        foreach (var text in File.ReadLines(path))
        {
            line++;
            // A # begins a comment anywhere in a line, so a tint is written without one. The start
            // is not trimmed, because indentation decides what the line is.
            var content = text.Split('#', 2)[0].TrimEnd();
            if (content.Length == 0) continue;
            if (char.IsWhiteSpace(content[0]))
            {
                if (motion == null) Report("an indented line belongs to an animation, and none has begun");
                else ReadKeys(motion, content, written);
                continue;
            }
            // An unindented line ends the animation before it; empty lines and comments were
            // skipped above and do not.
            motion = null;
            written.Clear();
            var words = new Words(this, content.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
            switch (words.Next())
            {
                // The base is read on the spot, and its lines overwrite what stands above this
                // one. Changes to a base therefore have to follow it.
                case "base": ReadFile(words.Word("a figure's name")); break;
                // Put in front, because the first drawing that has a part wins: a base with "art
                // body" and a figure with "art knight" give knight, body.
                case "art": art.Insert(0, words.Word("a drawing's name")); break;
                case "scale": data.Scale = words.Number(); break;
                case "mix": mix = words.Number(); break;
                case "foe": data.IsFoe = true; break;
                case "flies": data.Flies = true; break;
                case "feet": data.Feet = new(words.Number(), words.Number()); break;
                case "stance": data.Stance = words.Area(); break;
                case "face": data.Face = (words.Area(), words.Peek() == "without" ? words.Rest() : []); break;
                case "tint":
                    var hex = words.Word("a colour");
                    if (Color.TryParse(hex, out var tint)) data.Tint = tint;
                    else Report($"\"{hex}\" is no colour; expected RRGGBB");
                    break;
                case "bone": ReadBone(words); break;
                case "slot": ReadSlot(words); break;
                case "animation": motion = BeginMotion(words); break;
                case var other:
                    Report($"\"{other}\" begins no line; expected base, art, scale, mix, foe, flies, feet, stance, face, tint, bone, slot or animation");
                    break;
            }
            words.End();
        }
        open.Remove(name);
        (file, line) = asker;
    }

    void ReadBone(Words words)
    {
        var name = words.Word("a bone's name");
        // A known bone is changed in place and keeps what the line does not mention: "bone arm
        // size 2" leaves the joint of the base's arm alone.
        var bone = bones.Find(known => known.Name == name);
        if (bone == null) bones.Add(bone = new(name, file, line));
        while (words.Next() is { } word)
            switch (word)
            {
                case "in": bone.Parent = words.Word("the parent's name"); break;
                case "at": bone.Joint = new(words.Number(), words.Number()); break;
                case "tip": (bone.Direction, bone.Length) = (words.Number(), words.Number()); break;
                case "size": bone.Size = words.Number(); break;
                case "sway": bone.Sway = words.Number(); break;
                // Size 0 is also the resting size, so the bone stays invisible until an animation
                // writes a size for it.
                case "hidden": bone.Size = 0; break;
                // Stops at the unknown word; if more words follow, End reports the next one too.
                default: Report($"\"{word}\" says nothing about a bone; expected in, at, tip, size, sway or hidden"); return;
            }
    }

    void ReadSlot(Words words)
    {
        var name = words.Word("a slot's name");
        // As with bones, a figure's line changes just the named properties of a base's slot.
        var slot = slots.Find(known => known.Name == name);
        if (slot == null) slots.Add(slot = new(name, file, line));
        while (words.Next() is { } word)
            switch (word)
            {
                case "order": slot.Order = words.Number(); break;
                case "on": slot.Bone = words.Word("a bone's name"); break;
                case "part": slot.Part = words.Word("a part's name"); break;
                case "line": slot.Share = words.Number(); break;
                case "glow": slot.Use = SlotUse.Glow; break;
                case "pole": slot.Use = SlotUse.Pole; break;
                case "cloth": slot.Use = SlotUse.Cloth; break;
                case "emblem": slot.Use = SlotUse.Emblem; break;
                default: Report($"\"{word}\" says nothing about a slot; expected order, on, part, line, glow, pole, cloth or emblem"); return;
            }
    }

    /// <summary>A new animation, which begins as a copy of another one if it is "like" it.</summary>
    MotionLines BeginMotion(Words words)
    {
        var name = words.Word("the animation's name");
        var duration = words.Number();
        if (duration <= 0) Report("an animation lasts longer than 0 seconds");
        var loops = false;
        float? ownMix = null;
        string? steep = null;
        MotionLines? model = null;
        while (words.Next() is { } word)
        {
            if (word == "loop") loops = true;
            else if (word == "mix") ownMix = words.Number();
            else if (word == "like")
            {
                var other = words.Word("an animation's name");
                // Looks at what has been read so far, bases included. An animation may be like its
                // own name: it then copies the base's version before replacing it.
                model = motions.Find(known => known.Name == other);
                if (model == null) Report($"there is no animation \"{other}\" above this line");
            }
            else if (word == "steep") steep = words.Word("an animation's name");
            else Report($"\"{word}\" says nothing about an animation; expected loop, mix, steep or like");
        }
        // Looping is inherited and cannot be switched off. The mix comes from this line, else from
        // the model, else from the last mix line. Steep is still a name here and may be defined
        // further down, unlike the model.
        var made = new MotionLines(name, duration, loops || model is { Loops: true }) { Mix = ownMix ?? model?.Mix ?? mix, Steep = steep ?? model?.Steep };
        if (model != null)
        {
            // Stretches the copy to the new duration: a model of 1 s made 2 s long has pace 2, and
            // its key at 0.5 s moves to 1 s. ConvertAll makes new lists, so later keys leave the
            // model as it was.
            var pace = duration / model.Duration;
            foreach (var (track, keys) in model.Tracks) made.Tracks[track] = keys.ConvertAll(key => key with { Time = key.Time * pace });
            foreach (var (bone, place) in model.Places) made.Places[bone] = place;
            foreach (var (time, key) in model.Events) made.Events.Add((time * pace, key));
        }
        // A replacement takes the old one's place in the list. Animations that had copied the old
        // one keep those copies.
        var replaced = motions.FindIndex(known => known.Name == name);
        if (replaced < 0) motions.Add(made);
        else motions[replaced] = made;
        return made;
    }

    /// <summary>TIME [curve] BONE values; BONE values; !event</summary>
    void ReadKeys(MotionLines motion, string content, HashSet<(string, SkeletonMotion.Channel)> written)
    {
        // The line's default curve. In "0.5 in arm 30 out; leg -10" both keys lie at 0.5 s; the
        // arm's leaves with Out, the leg's with In.
        var curve = Curve.Smooth;
        // Below 0 means that the time has not been read yet; it stands in the line's first entry
        // and holds for the others.
        var time = -1f;
        foreach (var entry in content.Split(';'))
        {
            var words = new Words(this, entry.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
            if (time < 0)
            {
                time = words.Number();
                if (time < 0 || time > motion.Duration) Report($"{time} s lies outside of the {motion.Duration} s of \"{motion.Name}\"");
                // Enum.TryParse takes digits too, so the test for a letter keeps numbers from
                // passing as curves. A bone with a curve's name would be read as the curve here.
                if (words.Peek() is { } first && Enum.TryParse(first, true, out Curve named) && char.IsAsciiLetter(first[0]))
                {
                    curve = named;
                    words.Next();
                }
            }
            // Nothing follows the time, or a semicolon ends the line: there is no key to read.
            if (words.Next() is not { } subject) continue;
            if (subject[0] == '!')
            {
                // Events join those copied from a model and do not replace them, as keys do.
                motion.Events.Add((time, subject[1..]));
                words.End();
                continue;
            }
            motion.Places.TryAdd(subject, (file, line));
            var keys = new List<(SkeletonMotion.Channel Channel, Vector2 Value)>();
            // Applies to all values of the entry, also those written before the curve's name,
            // because the keys are made after the whole entry has been read.
            var own = curve;
            while (words.Next() is { } word)
            {
                if (char.IsAsciiLetter(word[0]) && Enum.TryParse(word, true, out Curve given)) own = given;
                else if (ReadValue(word) is { } key) keys.Add(key);
            }
            foreach (var (channel, value) in keys)
            {
                // Bone and channel together: new turns for an arm replace the copied turns but
                // leave its copied shifts.
                var track = (subject, channel);
                // The first key that an animation writes for a bone replaces all that it has copied from another animation.
                if (written.Add(track) || !motion.Tracks.TryGetValue(track, out var known)) motion.Tracks[track] = known = [];
                // Track.Apply walks the keys in order of time, so they have to rise. Two values
                // for one channel in one entry fail here as well, as in "arm 30 40".
                if (known.Count > 0 && known[^1].Time >= time) Report($"{subject} has a key at {known[^1].Time} s already; times must rise");
                known.Add(new(time, value.X, value.Y, own));
            }
        }
    }

    /// <summary>A turn in degrees, @x,y for a shift, *x,y for a size, %x for opacity.</summary>
    (SkeletonMotion.Channel, Vector2)? ReadValue(string word)
    {
        var channel = word[0] switch
        {
            '@' => SkeletonMotion.Channel.Shift,
            '*' => SkeletonMotion.Channel.Size,
            '%' => SkeletonMotion.Channel.Opacity,
            _ => SkeletonMotion.Channel.Turn,
        };
        // Turns have no sign in front, so nothing is cut off.
        var numbers = (channel == SkeletonMotion.Channel.Turn ? word : word[1..]).Split(',');
        var most = channel is SkeletonMotion.Channel.Shift or SkeletonMotion.Channel.Size ? 2 : 1;
        if (numbers.Length <= most && TryNumber(numbers[0], out var x) && TryNumber(numbers[^1], out var y)
            && (channel != SkeletonMotion.Channel.Shift || numbers.Length == 2)) return (channel, new(x, y));
        Report($"\"{word}\" is no value; expected degrees, @x,y, *size, *x,y, %opacity or a curve");
        return null;
    }

    void Finish()
    {
        data.Art = art;
        // Bones come first, since slots and animations look them up by name in data.Bones.
        var order = SortBones();
        data.Bones = [.. order.Select((bone, index) =>
        {
            // Degrees run clockwise from the right because y points down: a joint at (0, -10) with
            // direction 90 and length 5 ends at (0, -5).
            var (sin, cos) = MathF.SinCos(bone.Direction * Maths.ToRadians);
            var end = bone.Joint + bone.Length * new Vector2(cos, sin);
            // A root's parent is null and matches no name, so FindIndex gives the -1 that marks a
            // root.
            return new Bone(bone.Name, index, order.FindIndex(parent => parent.Name == bone.Parent), bone.Joint, end, bone.Size, bone.Sway);
        })];

        var shown = new List<Slot>();
        // OrderBy is stable: slots of equal order stay as they were first mentioned.
        foreach (var slot in slots.OrderBy(slot => slot.Order))
        {
            var bone = data.FindBone(slot.Bone);
            if (bone == null) Report(slot.File, slot.Line, $"slot \"{slot.Name}\" hangs on bone \"{slot.Bone}\", which does not exist");
            // Bone 0 fills the gap so that the remaining slots can be checked; the problem just
            // reported keeps the data from being returned.
            shown.Add(new(slot.Name, bone?.Index ?? 0, slot.Part, slot.Use, slot.Share));
        }
        data.Slots = shown;
        data.Animations = motions.ConvertAll(Compile);
        // Runs after all animations are compiled, so steep may name any of them. Both lists have
        // the same order, so one index serves both.
        for (var i = 0; i < motions.Count; i++)
        {
            if (motions[i].Steep is not { } steep) continue;
            data.Animations[i].Steep = data.FindAnimation(steep);
            if (data.Animations[i].Steep == null) Report($"\"{motions[i].Name}\" turns into \"{steep}\" on ladders, which does not exist");
        }
    }

    List<BoneLine> SortBones()
    {
        var sorted = new List<BoneLine>();
        while (sorted.Count < bones.Count)
        {
            // Takes the first bone whose parent is already placed: hand in arm, then arm, becomes
            // arm, hand. SkeletonAnimation relies on this, since it multiplies a bone by its
            // parent's finished matrix.
            var ready = bones.Find(bone => !sorted.Contains(bone) && (bone.Parent == null || sorted.Exists(parent => parent.Name == bone.Parent)));
            // Bones are left but none can be placed: a parent is missing or they hang in a circle.
            // One is reported; the rest stay out of the list, so slots and keys on them are
            // reported as well.
            if (ready == null)
            {
                var lost = bones.First(bone => !sorted.Contains(bone));
                Report(lost.File, lost.Line, $"bone \"{lost.Name}\" hangs in \"{lost.Parent}\", which does not lead to a root");
                break;
            }
            sorted.Add(ready);
        }
        return sorted;
    }

    SkeletonMotion Compile(MotionLines motion)
    {
        var tracks = new List<SkeletonMotion.Track>();
        foreach (var ((bone, channel), keys) in motion.Tracks)
        {
            if (data.FindBone(bone) is not { } moved)
            {
                var (where, at) = motion.Places[bone];
                Report(where, at, $"\"{motion.Name}\" moves bone \"{bone}\", which does not exist");
            }
            else tracks.Add(new(moved.Index, channel, [.. keys]));
        }
        // Sorted here because copied events come before the animation's own, whatever their times.
        // DefineEvent gives one shared object per name, so events can be compared by reference.
        var events = motion.Events.OrderBy(key => key.Time).Select(key => (key.Time, data.DefineEvent(key.Name))).ToArray();
        return new(motion.Name, motion.Duration, motion.Loops, motion.Mix, [.. tracks], events);
    }

    void Report(string message) => Report(file, line, message);

    void Report(string where, int at, string message) => problems.Add(new(where, at, message));

    /// <summary>
    /// Reads a decimal point whatever the machine's language, and refuses infinity and NaN.
    /// </summary>
    static bool TryNumber(string text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number) && float.IsFinite(number);

    /// <summary>
    /// Hands out a line's words from left to right. A missing or wrong word is reported at the
    /// reader's current place and replaced by "" or 0, so that reading goes on and finds further
    /// mistakes.
    /// </summary>
    sealed class Words(SkeletonReader reader, string[] words)
    {
        int next;

        public string? Peek() => next < words.Length ? words[next] : null;

        public string? Next() => next < words.Length ? words[next++] : null;

        public string Word(string expected)
        {
            if (Next() is { } word) return word;
            reader.Report($"the line ends too early; expected {expected}");
            return "";
        }

        public float Number()
        {
            var word = Next();
            if (word != null && TryNumber(word, out var number)) return number;
            reader.Report(word == null ? "the line ends too early; expected a number" : $"expected a number, not \"{word}\"");
            return 0;
        }

        public Rect Area() => new(Number(), Number(), Number(), Number());

        public string[] Rest()
        {
            // Skips one word more, the "without" that the caller has only peeked at.
            var rest = words[(next + 1)..];
            next = words.Length;
            return rest;
        }

        public void End()
        {
            // Reports the first word left over, not the ones after it.
            if (Next() is { } word) reader.Report($"\"{word}\" is left over");
        }
    }
}
