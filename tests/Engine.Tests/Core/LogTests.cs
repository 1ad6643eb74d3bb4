namespace Engine.Tests.Core;

public sealed class LogTests
{
    /// <summary>As told by a full disk, a terminal that was closed, and a number that the system has given to another file since.</summary>
    [Theory]
    [InlineData(typeof(IOException))]
    [InlineData(typeof(UnauthorizedAccessException))]
    public void The_game_goes_on_where_its_log_cannot_be_written(Type refusal)
    {
        var (printed, heard) = (Console.Error, new List<string>());
        void Hear(LogLevel level, string text) => heard.Add(text);
        Log.Written += Hear;
        Console.SetError(new RefusingWriter(refusal));
        try
        {
            Log.Error("The sails are torn");
        }
        finally
        {
            Console.SetError(printed);
            Log.Written -= Hear;
        }
        Assert.Contains("The sails are torn", heard);
    }

    sealed class RefusingWriter(Type refusal) : StringWriter
    {
        public override void WriteLine(string? value) => throw (Exception)Activator.CreateInstance(refusal)!;
    }
}
