/*
 * Turns reported events into lines of JSON and appends them to a file. Add writes each event into
 * the buffer being filled and then requests the writer, which calls Write. Write swaps the two
 * buffers under the gate and puts the full one on disk outside it, so a slow disk does not hold up
 * Add. Only the swap and the filling need the gate.
 */
using System.Buffers;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Reported events, one JSON object a line. Reporting only fills a buffer, which is written in the background; what the disk
/// refuses for long is dropped.
/// </summary>
public sealed class AnalyticsLog : IDisposable
{
    const int LargestFile = 4 << 20;
    const int LargestBuffer = 1 << 20;

    readonly string path;
    readonly DelayedWriter writer;
    readonly Lock gate = new();
    ArrayBufferWriter<byte> filling = new();
    ArrayBufferWriter<byte> leaving = new();

    public AnalyticsLog(string path)
    {
        this.path = path;
        writer = new($"The analytics log {path}", Write);
    }

    /// <summary>The values are one JSON object, or nothing.</summary>
    public void Add(string service, string name, string? values)
    {
        lock (gate)
        {
            // Checked before the event is added, so the last one accepted may take the buffer past
            // the limit. Later events are dropped until Write has swapped the buffers.
            if (filling.WrittenCount > LargestBuffer) return;
            using (var json = new Utf8JsonWriter(filling, Json.Options))
            {
                json.WriteStartObject();
                json.WriteString("time", WallClock.Now);
                json.WriteString("service", service);
                json.WriteString("name", name);
                if (values != null)
                {
                    json.WritePropertyName("values");
                    // An object such as {"a":1} goes in as it is. A list, broken JSON or an object
                    // with a line break becomes a quoted string, which keeps each event on one
                    // line.
                    if (IsObject(values)) json.WriteRawValue(values, skipInputValidation: true);
                    else json.WriteStringValue(values);
                }
                json.WriteEndObject();
            }
            // Has to follow the JSON writer's disposal, which flushes the object into the buffer.
            filling.Write("\n"u8);
        }
        writer.Request();
    }

    public void Dispose() => writer.Dispose();

    static bool IsObject(string text)
    {
        try
        {
            using var read = JsonDocument.Parse(text);
            return read.RootElement.ValueKind == JsonValueKind.Object && !text.Contains('\n');
        }
        catch (JsonException)
        {
            return false;
        }
    }

    void Write()
    {
        while (true)
        {
            // What could not leave last time goes first.
            if (leaving.WrittenCount == 0)
                lock (gate) (filling, leaving) = (leaving, filling);
            if (leaving.WrittenCount == 0) return;

            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
            // The size is looked at before appending, so a file can outgrow the limit by one
            // batch. One older file is kept, and the next move replaces it.
            if (File.Exists(path) && new FileInfo(path).Length > LargestFile) File.Move(path, path + ".old", overwrite: true);
            using (var file = new FileStream(path, FileMode.Append, FileAccess.Write, FileShare.Read)) file.Write(leaving.WrittenSpan);
            // Reached only after the file took the bytes. When writing throws, they stay here and
            // the next call starts with them instead of swapping.
            leaving.ResetWrittenCount();
        }
    }
}
