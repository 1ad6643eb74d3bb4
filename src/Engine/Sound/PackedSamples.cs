using System.Buffers;
using System.Buffers.Binary;
using System.Numerics;

namespace Engine.Sound;

/// <summary>
/// Samples packed without loss, to about a third. A curve through the last samples foresees the next; only what it
/// misses is written, in as many bits as that lately took. Every block can be unpacked alone.
/// They stay in their file, of which only the block at hand is read.
/// </summary>
/// <param name="starts">Where each block begins in the file, and where the last one ends.</param>
sealed class PackedSamples(int count, int channels, Stream file, long[] starts)
{
    /// <summary>Samples of all channels together.</summary>
    public const int Block = 8192;

    /// <summary>A miss that would need more leading zeros than this is written in full.</summary>
    const int MostZeros = 24, FullBits = 22;

    public int Count => count;

    public static void Write(BinaryWriter file, ReadOnlySpan<short> samples, int channels)
    {
        var bits = new BitWriter();
        var starts = new int[(samples.Length + Block - 1) / Block];
        Span<int> x = stackalloc int[Block];
        for (var block = 0; block < starts.Length; block++)
        {
            starts[block] = bits.FinishByte();
            var from = samples[(block * Block)..Math.Min((block + 1) * Block, samples.Length)];
            for (var channel = 0; channel < channels; channel++)
            {
                // Both sides are much alike, so the second is written as its difference from the first.
                var length = from.Length / channels;
                for (var i = 0; i < length; i++) x[i] = from[i * channels + channel] - (channel > 0 ? from[i * channels] : 0);
                Pack(x[..length], bits);
            }
        }
        bits.FinishByte();
        file.Write(samples.Length);
        file.Write(starts.Length);
        foreach (var start in starts) file.Write(start);
        file.Write(bits.Written.Length);
        file.Write(bits.Written);
    }

    /// <summary>Notes where the blocks lie, and steps over them.</summary>
    public static PackedSamples Read(BinaryReader file, int channels)
    {
        var count = file.ReadInt32();
        var starts = new long[file.ReadInt32() + 1];
        for (var i = 0; i < starts.Length; i++) starts[i] = file.ReadInt32();
        var first = file.BaseStream.Position;
        foreach (ref var start in starts.AsSpan()) start += first;
        file.BaseStream.Position = starts[^1];
        return new PackedSamples(count, channels, file.BaseStream, starts);
    }

    public short[] Unpack()
    {
        var samples = new short[count];
        for (var block = 0; block < starts.Length - 1; block++) Unpack(block, samples.AsSpan(block * Block));
        return samples;
    }

    public void Unpack(int block, Span<short> into)
    {
        Span<byte> bytes = stackalloc byte[(int)(starts[block + 1] - starts[block])];
        // Variants and mixes share a file.
        lock (file)
        {
            file.Position = starts[block];
            file.ReadExactly(bytes);
        }
        var bits = new BitReader(bytes);
        var length = Math.Min(Block, count - block * Block);
        for (var channel = 0; channel < channels; channel++)
        {
            var past = new Past();
            var usual = 0u;
            var order = (int)bits.Read(3);
            for (var at = channel; at < length; at += channels)
            {
                var usualBits = Bits(usual);
                var zeros = bits.Zeros();
                var code = zeros == MostZeros ? bits.Read(FullBits) : ((uint)zeros << usualBits) | bits.Read(usualBits);
                usual += code - usual / 16;
                var value = past.Foresee(order) + ((int)(code >> 1) ^ -(int)(code & 1));
                past.Remember(value);
                into[at] = (short)(value + (channel > 0 ? into[at - channel] : 0));
            }
        }
    }

    static void Pack(ReadOnlySpan<int> x, BitWriter bits)
    {
        var past = new Past();
        var usual = 0u;
        var order = BestOrder(x);
        bits.Write((uint)order, 3);
        foreach (var value in x)
        {
            var miss = value - past.Foresee(order);
            var code = (uint)((miss << 1) ^ (miss >> 31));
            var length = Bits(usual);
            if (code >> length < MostZeros) bits.Write((1u << length) | (code & ((1u << length) - 1)), (int)(code >> length) + 1 + length);
            else
            {
                bits.Write(1, MostZeros + 1);
                bits.Write(code, FullBits);
            }
            usual += code - usual / 16;
            past.Remember(value);
        }
    }

    /// <summary>The bits that a usual miss takes, after its leading zeros; the mean is kept sixteenfold.</summary>
    static int Bits(uint usual) => BitOperations.Log2(usual / 24 + 1);

    static int BestOrder(ReadOnlySpan<int> block)
    {
        var past = new Past();
        Span<long> missed = stackalloc long[Past.Orders];
        foreach (var value in block)
        {
            for (var order = 0; order < missed.Length; order++) missed[order] += Math.Abs(value - past.Foresee(order));
            past.Remember(value);
        }
        var best = 0;
        for (var order = 1; order < missed.Length; order++) if (missed[order] < missed[best]) best = order;
        return best;
    }

    /// <summary>The last four samples, and the curves through none to all of them.</summary>
    struct Past
    {
        public const int Orders = 5;

        int a, b, c, d;

        public readonly int Foresee(int order) => order switch
        {
            0 => 0,
            1 => a,
            2 => 2 * a - b,
            3 => 3 * (a - b) + c,
            _ => 4 * (a + c) - 6 * b - d,
        };

        public void Remember(int value) => (d, c, b, a) = (c, b, a, value);
    }

    sealed class BitWriter
    {
        readonly ArrayBufferWriter<byte> bytes = new(1 << 16);
        ulong waiting;
        int count;

        public void Write(uint value, int length)
        {
            waiting = (waiting << length) | value;
            for (count += length; count >= 8; count -= 8)
            {
                bytes.GetSpan(1)[0] = (byte)(waiting >> (count - 8));
                bytes.Advance(1);
            }
        }

        /// <returns>Where the next byte begins.</returns>
        public int FinishByte()
        {
            Write(0, (8 - count) % 8);
            return bytes.WrittenCount;
        }

        public ReadOnlySpan<byte> Written => bytes.WrittenSpan;
    }

    ref struct BitReader(ReadOnlySpan<byte> bytes)
    {
        readonly ReadOnlySpan<byte> bytes = bytes;
        int at;

        /// <summary>The next bits, at least 25 of them, from the top.</summary>
        readonly uint Next
        {
            get
            {
                var from = at >> 3;
                if (from + 4 <= bytes.Length) return BinaryPrimitives.ReadUInt32BigEndian(bytes[from..]) << (at & 7);
                uint rest = 0;
                for (var i = from; i < from + 4; i++) rest = (rest << 8) | (i < bytes.Length ? bytes[i] : 0u);
                return rest << (at & 7);
            }
        }

        public uint Read(int length)
        {
            if (length == 0) return 0;
            var value = Next >> (32 - length);
            at += length;
            return value;
        }

        /// <summary>Counts zeros up to the next one, and steps over it.</summary>
        public int Zeros()
        {
            var zeros = BitOperations.LeadingZeroCount(Next);
            at += zeros + 1;
            return zeros;
        }
    }
}
