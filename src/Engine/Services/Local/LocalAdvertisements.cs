/*
 * Plays the part of an advertisement network, with faults and waiting times taken from the
 * settings. Starting, loading, showing and clicks are answered through the delayed calls, so a
 * handler does not run inside the call that asked. Show opens a panel if nothing speaks against
 * it, and Update then counts that panel down, tells the reward and reports the closing. The
 * advertisements share the one panel, the notice and the count of shows with their owner.
 */
namespace Engine;

/// <summary>Advertisements of an invented network, shown on a panel of the program's own window.</summary>
sealed class LocalAdvertisements(LocalServiceSettings settings, DelayedCalls delayed) : IAdvertisementPlatform
{
    const string Network = "Harbour Board";
    const float NoticeSeconds = 3;

    static readonly (string Picture, string Title, string Text)[] Posters =
    [
        ("poster-ropes", "Gull & Daughters", "Ropes, nets and second-hand sails. Slightly salted."),
        ("poster-inn", "The Dry Bed Inn", "Rooms above the tide line since last winter."),
        ("poster-oars", "Old Marten's Oars", "Buy a pair, and the second one is yours too."),
        ("poster-lantern", "Lantern Oil, Unspilled", "Now in bottles that stand on their own."),
    ];

    readonly LocalServiceSettings settings = settings;
    readonly DelayedCalls delayed = delayed;
    /// <summary>
    /// Shows by placement, counted for rewarded advertisements and interstitials together and not
    /// reset while this object lives.
    /// </summary>
    readonly Dictionary<string, int> shows = [];
    Advertisement? shown;
    int next;
    float noticeLeft;

    public string Name => "Local Mediation";

    public AdvertisementPanelModel? Panel { get; private set; }

    /// <summary>Why the last rewarded advertisement brought nothing, for a few seconds.</summary>
    public string? Notice { get; private set; }

    public void SetMetadata(string key, string value) { }

    public void ValidateIntegration() => Log.Info($"{Name}: advertisements are connected");

    public void SetConsent(bool given) { }

    public void LaunchTestSuite() => Log.Info($"{Name}: test suite");

    /// <summary>
    /// Whether the start fails is decided when the answer is due, not when it is asked for.
    /// </summary>
    public void Initialize(string applicationKey, Action succeeded, Action<string> failed) => delayed.After(settings.StartSeconds, () =>
    {
        if (settings.Fails(ServiceFaults.AdvertisementStart)) failed("No network answers");
        else succeeded();
    });

    public IAdvertisement CreateRewarded(string unitId) => new Advertisement(this, isRewarded: true);

    public IAdvertisement CreateInterstitial(string unitId) => new Advertisement(this, isRewarded: false);

    public void Update(float seconds)
    {
        if (Notice != null && (noticeLeft -= seconds) <= 0) Notice = null;
        if (Panel is not { } panel || shown is not { } advertisement) return;
        // Pass is true only in the update in which the time runs out, so the reward is told once.
        // It comes before the check for closing, which keeps Rewarded ahead of Closed even if both
        // fall into one update.
        if (panel.Pass(seconds) && panel.IsRewarded) advertisement.Reward();
        // The panel and its advertisement are let go before Closed is told, so a handler already
        // finds the place free.
        if (!panel.IsClosed) return;
        (Panel, shown) = (null, null);
        // An interstitial cannot be closed before its time is up, so only a rewarded one can be
        // unearned here. Left after 3 of 5 seconds, it has 2 left: the notice appears and the
        // revenue is 0.
        var isEarned = panel.SecondsLeft <= 0;
        if (!isEarned) Notify("Closed early: no reward");
        advertisement.Close(isEarned);
    }

    void Notify(string notice) => (Notice, noticeLeft) = (notice, NoticeSeconds);

    bool IsCapped(string placement) => shows.GetValueOrDefault(placement) >= settings.ShowsPerPlacement;

    void Open(Advertisement advertisement, string placement, float seconds, Action clicked)
    {
        // Posters take turns over all placements: with four of them, the fifth show brings the
        // first again.
        var (picture, title, text) = Posters[next++ % Posters.Length];
        // Counted on opening, so an advertisement that is closed early uses up a show too.
        shows[placement] = shows.GetValueOrDefault(placement) + 1;
        shown = advertisement;
        Notice = null;
        Panel = new(picture, title, text, seconds, advertisement.IsRewarded, clicked);
    }

    sealed class Advertisement(LocalAdvertisements owner, bool isRewarded) : IAdvertisement
    {
        string placement = "";
        bool isLoading;

        public event Action<AdvertisementInfo>? Loaded;
        public event Action<AdvertisementError>? LoadFailed;
        public event Action<AdvertisementInfo>? Displayed;
        public event Action<AdvertisementError>? DisplayFailed;
        public event Action<AdvertisementInfo, string>? Rewarded;
        public event Action<AdvertisementInfo>? Clicked;
        public event Action<AdvertisementInfo>? Closed;
        public event Action<AdvertisementInfo>? InfoChanged;

        public bool IsRewarded => isRewarded;

        public bool IsReady { get; private set; }

        public bool IsPlacementCapped(string asked) => owner.IsCapped(asked);

        public void Load()
        {
            // A second call while one is under way is ignored, so each load is answered once.
            if (isLoading) return;
            isLoading = true;
            owner.delayed.After(owner.settings.LoadSeconds, () =>
            {
                // Cleared before the events, so that a handler of LoadFailed can call Load again
                // at once.
                isLoading = false;
                if (owner.settings.Fails(ServiceFaults.AdvertisementLoad))
                {
                    LoadFailed?.Invoke(new(204, "No advertisement is available"));
                    return;
                }
                IsReady = true;
                Loaded?.Invoke(Info(null));
            });
        }

        public void Show(string asked)
        {
            owner.delayed.Soon(() =>
            {
                // Set before the checks, so that a show that fails also reports Closed with the
                // placement asked for.
                placement = asked;
                // The first reason that applies wins, and the fault from the settings is asked for
                // only when nothing else stands in the way. All this is judged when the delayed
                // call runs, so a load that finishes between Show and then still counts.
                var reason = !IsReady ? "Nothing is loaded"
                    : owner.shown != null ? "Another advertisement is shown"
                    : owner.IsCapped(asked) ? "The placement has had its share"
                    : owner.settings.Fails(ServiceFaults.AdvertisementShow) ? "The advertisement does not open"
                    : null;
                if (reason != null)
                {
                    // A rewarded advertisement has no event for this, so the player gets a notice
                    // instead. Closed follows for both kinds, and what was loaded stays ready for
                    // another try.
                    if (isRewarded) owner.Notify("The advertisement failed");
                    else DisplayFailed?.Invoke(new(500, reason));
                    Closed?.Invoke(Info(null));
                    return;
                }
                // Opening uses up what was loaded; the next show needs another Load.
                IsReady = false;
                owner.Open(this, asked, isRewarded ? owner.settings.RewardedSeconds : owner.settings.InterstitialSeconds,
                    () => owner.delayed.Soon(() => Clicked?.Invoke(Info(null))));
                InfoChanged?.Invoke(Info(null));
                Displayed?.Invoke(Info(null));
            });
        }

        public void Reward() => Rewarded?.Invoke(Info(null), "reward");

        /// <summary>
        /// Revenue is a fixed sum for a full view, by kind, and 0 for one left early. The other
        /// events carry null, as nothing is known yet.
        /// </summary>
        public void Close(bool earned) => Closed?.Invoke(Info(earned ? isRewarded ? 0.0142 : 0.0061 : 0));

        AdvertisementInfo Info(double? revenue) => new(placement, Network, revenue);
    }
}
