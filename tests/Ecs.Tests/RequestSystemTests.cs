/*
 * Checks that a request whose handling throws is neither repeated nor allowed to hold up the
 * others, for both request system base classes.
 */
namespace Ecs.Tests;

public sealed class RequestSystemTests
{
    readonly SeaContext sea = new();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_request_that_throws_costs_only_itself(bool isSelfRequest)
    {
        var served = new List<string>();
        IExecuteSystem system = isSelfRequest ? new Mooring(sea, served) : new Calling(sea, served);
        foreach (var name in (string[])["a", "leak", "b"])
        {
            var boat = sea.CreateEntity();
            boat.AddName(name);
            boat.isMoored = true;
        }

        // The error reaches the caller. The two further runs must throw nothing, serve whatever is
        // left and repeat nothing.
        Assert.Throws<InvalidOperationException>(system.Execute);
        system.Execute();
        system.Execute();

        Assert.Equal(["a", "b"], served);
        // A RequestSystem's requests are destroyed once handled, even the failed one; a
        // SelfRequestSystem leaves its three boats alive.
        Assert.Equal(isSelfRequest ? 3 : 0, sea.count);
    }

    /// <summary>
    /// The throw happens while the argument is worked out, so "leak" is not put on the list.
    /// </summary>
    static void Note(SeaEntity boat, List<string> served) =>
        served.Add(boat.name.value == "leak" ? throw new InvalidOperationException("sunk") : boat.name.value);

    sealed class Calling(SeaContext sea, List<string> served) : RequestSystem<SeaEntity>(sea, SeaMatcher.Moored)
    {
        protected override void Serve(SeaEntity request) => Note(request, served);
    }

    sealed class Mooring(SeaContext sea, List<string> served) : SelfRequestSystem<SeaEntity>(sea, SeaMatcher.Moored, SeaMatcher.Name)
    {
        protected override void Serve(SeaEntity boat) => Note(boat, served);
    }
}
