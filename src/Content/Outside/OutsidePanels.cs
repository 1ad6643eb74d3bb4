/*
 * Puts the panels for advertisements and purchases into a scene and registers a gallery exhibit
 * for each. An exhibit runs on services of its own: Show creates them, places the panels, adds
 * Updating to drive them each frame, and only then lets the exhibit ask for its advertisement or
 * purchase.
 */
using Engine;

namespace Content.Outside;

/// <summary>What the local services show of themselves: advertisements and payments, over everything else.</summary>
public static class OutsidePanels
{
    public static void Place(Scene scene, LocalServices services)
    {
        scene.Place(AdvertisementPanel.Build(services).SceneObject);
        scene.Place(PurchasePanel.Build(services).SceneObject);
    }

    [Exhibits]
    static void Exhibits()
    {
        Gallery.Add("advertisement", static () => Show(static services =>
        {
            var advertisement = services.Advertisements.CreateRewarded("");
            // Subscribed before Load, so that the event cannot come before its handler.
            advertisement.Loaded += _ => advertisement.Show("");
            advertisement.Load();
        }), 1);
        Gallery.Add("purchase", static () => Show(static services =>
            services.Store.Initialize([new("pearls", ProductKind.Consumable)], new Buyer(services.Store))), 1);
    }

    static void Show(Action<LocalServices> ask)
    {
        // Without waiting times the panel comes up at once. The key "pearls" has to match the
        // product given to Initialize and the one Buyer purchases.
        var services = new LocalServices(new() { LoadSeconds = 0, StartSeconds = 0 }, new(null),
            new() { products = new() { ["pearls"] = new() { title = "Chest of pearls", price = 19.99m, icon = Pictures.Get("pearls-4") } } });
        TitleScreen.Show();
        Place(Scene.Current, services);
        Scene.Current.Create("Services").AddComponent<Updating>().Services = services;
        ask(services);
    }

    sealed class Updating : Component, IStep
    {
        public LocalServices Services { get; set; } = null!;

        public void Step() => Services.Update(Clock.UnscaledDelta);
    }

    sealed class Buyer(IPlatformStore store) : IPlatformStoreListener
    {
        /// <summary>
        /// Buys as soon as the store is ready, which brings up the panel without a tap.
        /// </summary>
        public void OnInitialized() => store.Purchase("pearls");
        public void OnInitializeFailed(StoreFailure reason, string? message) { }
        public bool ProcessPurchase(Product product) => true;
        public void OnPurchaseFailed(Product product, PurchaseFailure reason, string? message) { }
        public void OnRestored(Product product) { }
        public void OnDeferred(Product product) { }
    }
}
