namespace Engine;

/// <summary>What the program asks of the world outside. Every answer comes on the main thread, never inside the call that asks.</summary>
public interface IOutsideServices
{
    IAppServices App { get; }
    IAdvertisementPlatform Advertisements { get; }
    IPlatformStore Store { get; }
    IProductAnalytics ProductAnalytics { get; }
    IAttribution Attribution { get; }
    IWebPages WebPages { get; }
}
