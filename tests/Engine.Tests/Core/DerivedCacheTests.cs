/*
 * Checks that a failed cache write leaves no stray file; the cache folder is static, so Dispose
 * must put the former one back.
 */
namespace Engine.Tests.Core;

public sealed class DerivedCacheTests : IDisposable
{
    readonly TemporaryFolder folder = new();
    /// <summary>
    /// Field initializers run before the constructor's body, so this still sees the former folder.
    /// </summary>
    readonly string before = DerivedCache.Folder;

    public DerivedCacheTests() => DerivedCache.Folder = folder.Path;

    public void Dispose()
    {
        DerivedCache.Folder = before;
        folder.Dispose();
    }

    [Fact]
    public void What_cannot_be_kept_takes_no_room_on_the_disk()
    {
        // A folder stands where the entry should.
        var place = Directory.CreateDirectory(Path.Combine(folder.Path, "light", "entry"));
        DerivedCache.Write("light", "entry", [1, 2, 3]);
        Assert.Empty(place.Parent!.GetFiles());
    }
}
