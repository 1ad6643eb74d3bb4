/*
 * Stores island and stage progress as JSON text in the preferences. Each stage has its own key
 * made of province, island and stage number, which Load and Save must build alike. Load turns a
 * missing or unreadable record into a fresh one without writing it, so the presence of a key shows
 * that a stage was saved.
 */
using Engine;

namespace Game.Runtime.Data;

public static partial class StorageData
{
    public static class IslandData
    {
        public sealed record IslandReceivingState(int provinceId, int islandId, int state);

        /// <summary>
        /// There is one key for all islands, so each call replaces the state stored before,
        /// whichever island that was for.
        /// </summary>
        public static void SetReceivingState(int provinceId, int islandId, int state) =>
            Preferences.SetString("Island.Island.UnlockReceived", Json.Write(new IslandReceivingState(provinceId, islandId, state)));
    }

    public static class IslandStageData
    {
        const int Difficulties = 4;
        /// <summary>
        /// Must equal the key that Save builds for stage 0, 0, 0, as IsFirstIslandComplete looks
        /// for it.
        /// </summary>
        const string FirstStage = "IslandStage.0.0.0";

        static readonly HashSet<string> Reported = [];

        /// <summary>The progress of one stage; waves and stars by difficulty.</summary>
        public sealed class SaveData
        {
            public readonly int provinceId;
            public readonly int islandId;
            public readonly int stageId;

            /// <summary>-1 locked, 0 open, then the number of difficulties won.</summary>
            public readonly int state;

            public readonly List<int> wave;
            public readonly List<int> stars;

            public SaveData(int provinceId, int islandId, int stageId, int state, List<int>? wave, List<int>? stars)
            {
                this.provinceId = provinceId;
                this.islandId = islandId;
                this.stageId = stageId;
                // The first stage of the game is never locked.
                this.state = state < 0 && (provinceId, islandId, stageId) == (0, 0, 0) ? 0 : state;
                // A missing list becomes four zeros, one per difficulty.
                this.wave = wave ?? [.. new int[Difficulties]];
                this.stars = stars ?? [.. new int[Difficulties]];
            }

            public string GetKey() => $"{provinceId}.{islandId}.{stageId}";

            /// <summary>
            /// A list shorter than the difficulty asked for gives 0: with two entries, difficulty 2
            /// yields 0. A negative difficulty throws.
            /// </summary>
            public int GetWave(int difficulty) => difficulty < wave.Count ? wave[difficulty] : 0;

            public int GetStars(int difficulty) => difficulty < stars.Count ? stars[difficulty] : 0;
        }

        /// <summary>The stage's record; a damaged one counts as none and is reported once.</summary>
        public static SaveData Load(int provinceId, int islandId, int stageId)
        {
            var key = $"IslandStage.{provinceId}.{islandId}.{stageId}";
            var text = Preferences.GetString(key);
            if (text.Length > 0)
            {
                if (Json.TryRead<SaveData>(text, out var data, out var problem)) return data;
                if (Reported.Add(key)) Log.Error($"The saved progress {key} cannot be read and starts anew: {problem}");
            }
            // The constructor turns -1 into 0 for stage 0, 0, 0, so that one starts open and the
            // others locked.
            return new(provinceId, islandId, stageId, -1, null, null);
        }

        public static void Save(SaveData data)
        {
            Preferences.SetString($"IslandStage.{data.GetKey()}", Json.Write(data));
            Preferences.Hurry();
        }

        /// <summary>The very first stage has been won; a defeat there saves nothing.</summary>
        public static bool IsFirstIslandComplete() => Preferences.Has(FirstStage);
    }
}
