/*
 * Reads big-endian numbers at absolute byte offsets, and finds where a table starts so that Font
 * and Kerning can add their own offsets to it.
 */
using System.Buffers.Binary;

namespace Engine;

/// <summary>The bytes of a TrueType file, with its tables found by name.</summary>
readonly struct FontFile(byte[] data)
{
    public int Table(string tag)
    {
        // The directory starts at byte 12 with 16 bytes per table, and the table's offset is 8
        // bytes into its entry.
        for (var at = 12; at < 12 + UInt16(4) * 16; at += 16)
            if (data[at] == tag[0] && data[at + 1] == tag[1] && data[at + 2] == tag[2] && data[at + 3] == tag[3]) return (int)UInt32(at + 8);
        throw new InvalidDataException($"The font has no table \"{tag}\"");
    }

    public int UInt16(int at) => BinaryPrimitives.ReadUInt16BigEndian(data.AsSpan(at));

    public int Int16(int at) => BinaryPrimitives.ReadInt16BigEndian(data.AsSpan(at));

    public uint UInt32(int at) => BinaryPrimitives.ReadUInt32BigEndian(data.AsSpan(at));

    public bool HasTag(int at, string tag) => data.AsSpan(at, 4).SequenceEqual(System.Text.Encoding.ASCII.GetBytes(tag));
}
