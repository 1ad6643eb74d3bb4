using Content;
using Engine;
using Game.Runtime.Configs;

namespace Game.Tests.Configs;

public class ContentCheckTests
{
    [Fact]
    public void Everything_authored_is_right()
    {
        AuthoredTemplates.Install();
        Assert.Empty(ContentCheck.Run(ContentFolder.Root));
    }
}
