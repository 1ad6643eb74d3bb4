/*
 * Opens a profile twice on one temporary folder: the second must fail while the first is held, and
 * name the folder.
 */
using Desktop.Shell;

namespace Desktop.Tests;

public sealed class ProfileTests
{
    [Fact]
    public void Progress_belongs_to_one_copy_of_the_game_at_a_time()
    {
        var folder = Directory.CreateTempSubdirectory();
        using (new Profile(folder.FullName))
            Assert.Contains(folder.FullName, Assert.Throws<IOException>(() => new Profile(folder.FullName)).Message);
        // Succeeds only if leaving the using block released the folder.
        new Profile(folder.FullName).Dispose();
        folder.Delete(recursive: true);
    }
}
