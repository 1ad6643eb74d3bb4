/*
 * Checks that Json writes compact text in field order and reads objects back through their
 * constructors. Fields that are absent arrive as defaults and unknown ones are passed over. For
 * bad text TryRead returns false with a problem, while Read throws a FormatException.
 */
namespace Engine.Tests;

public class JsonTests
{
    sealed class Stage(int province, int state, List<int>? wave)
    {
        public readonly int province = province;
        /// <summary>
        /// Province 0 with state -1 becomes 0, province 1 keeps its -1. Reading must run this rule
        /// too.
        /// </summary>
        public int state = province == 0 && state < 0 ? 0 : state;
        public List<int> wave = wave ?? [0, 0, 0, 0];
    }

    record struct Point(int X, float Y);

    [Fact]
    public void Records_are_compact_text_in_the_order_of_their_fields()
    {
        Assert.Equal("""{"province":1,"state":-1,"wave":[3,0]}""", Json.Write(new Stage(1, -1, [3, 0])));
        Assert.Equal("""{"X":1,"Y":0.1}""", Json.Write(new Point(1, .1f)));
        // Quotes get a backslash, while é stays as it is.
        Assert.Equal("""{"index":0,"difficult":"he said \"é\""}""",
            Json.Write(new OrderedDictionary<string, object> { ["index"] = 0, ["difficult"] = "he said \"é\"" }));
    }

    [Fact]
    public void A_record_is_read_through_its_constructor_and_may_be_incomplete()
    {
        var stage = Json.Read<Stage>("""{"state":-1,"later":{"x":[1]}}""");
        // The missing province is 0, which turns the -1 into 0, and the missing wave becomes four
        // zeros.
        Assert.Equal((0, 0, 4), (stage.province, stage.state, stage.wave.Count));
        Assert.Equal([3], Json.Read<Stage>("""{"province":2,"wave":[3]}""").wave);
        Assert.Equal(new(1, .1f), Json.Read<Point>("""{"X":1,"Y":0.1}"""));
    }

    /// <summary>
    /// "null" is valid JSON but yields no Stage, so it counts as unreadable.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("[1]")]
    [InlineData("""{"province":""")]
    [InlineData("""{"province":"one"}""")]
    [InlineData("""{"province":1}}""")]
    public void Unreadable_text_is_told_and_thrown_only_on_demand(string text)
    {
        Assert.False(Json.TryRead<Stage>(text, out var stage, out var problem));
        Assert.Null(stage);
        Assert.NotEmpty(problem);
        Assert.Throws<FormatException>(() => Json.Read<Stage>(text));
    }
}
