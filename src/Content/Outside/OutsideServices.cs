using Engine;
using GameMonetization.Runtime;

namespace Content.Outside;

public static class OutsideServices
{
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
}
