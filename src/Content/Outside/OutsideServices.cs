using Engine;
using GameMonetization.Runtime;

namespace Content.Outside;

public static class OutsideServices
{
    const int FramesToPay = 10;

    /// <summary>Starts the local stand-ins for advertisements, payments and analytics. The game stands still under their panels.</summary>
    public static LocalServices Connect(
        Loop loop, LocalServiceSettings settings, PreferenceStore preferences, string? analyticsLog = null, IWebPages? pages = null)
    {
        var offers = Assets.Current.Load<LocalStoreOffers>("platform-store");
        var services = new LocalServices(settings, preferences, offers, analyticsLog, pages);
        OutsidePanels.Place(Scene.Cover, services);
        loop.IsCovered = () => services.CoversGame;
        loop.Outside += seconds =>
        {
            Assets.Current.Update();
            services.Update(seconds);
        };
        MonetizationProvider.Install(services);
        return services;
    }

    /// <summary>Call when the player ends the program: an advertisement watched to its end pays only when it is closed, and that takes some frames.</summary>
    public static void PayOut(LocalServices services, Loop loop)
    {
        if (services.AdvertisementPanel is not { SecondsLeft: <= 0 } watched) return;
        watched.Close();
        for (var i = 0; i < FramesToPay; i++) loop.RunFrame(0);
    }
}
