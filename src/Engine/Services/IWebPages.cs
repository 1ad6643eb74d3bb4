using System.ComponentModel;
using System.Diagnostics;

namespace Engine;

public interface IWebPages
{
    /// <summary>Shows a page outside of the program; nobody learns whether it was.</summary>
    void Open(string address);
}

/// <summary>Pages in the user's own browser. Only web addresses are passed on, as the system would run anything else.</summary>
public sealed class SystemBrowser : IWebPages
{
    public void Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var page) || page.Scheme is not ("https" or "http"))
        {
            Log.Error($"\"{address}\" is no web address");
            return;
        }
        Task.Run(() =>
        {
            try
            {
                Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true })?.Dispose();
            }
            catch (Exception error) when (error is Win32Exception or InvalidOperationException or PlatformNotSupportedException)
            {
                Log.Warning($"No browser opens {page}: {error.Message}");
            }
        });
    }
}

/// <summary>Names the pages in the log only, where a browser would be out of place.</summary>
public sealed class LoggedPages : IWebPages
{
    public void Open(string address) => Log.Info($"Web page: {address}");
}
