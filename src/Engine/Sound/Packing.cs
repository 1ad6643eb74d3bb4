using System.Buffers;
using System.Buffers.Binary;
using System.Numerics;

namespace Engine.Sound;

/// <summary>
/// Packs samples without loss, to about a third. A curve through the last samples foresees the next; only what it
/// misses is written, in as many bits as that lately took.
/// </summary>
static class Packing
{
    const int Block = 4096;

    /// <summary>A miss that would need more leading zeros than this is written in full.</summary>
    const int MostZeros = 24, FullBits = 22;

    public static byte[] Pack(ReadOnlySpan<short> samples, int channels)
    {
        var bits = new BitWriter();
        var past = new Past();
        var x = new int[samples.Length / channels];
        for (var channel = 0; channel < channels; channel++)
        {
            // Both sides are much alike, so the second is written as its difference from the first.
            for (var i = 0; i < x.Length; i++) x[i] = samples[i * channels + channel] - (channel > 0 ? samples[i * channels] : 0);
            past = default;
            var usual = 0u;
            for (var start = 0; start < x.Length; start += Block)
            {
                var block = x.AsSpan(start, Math.Min(Block, x.Length - start));
                var order = BestOrder(block, past);
                bits.Write((uint)order, 3);
                foreach (var value in block)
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
        }
        return bits.Finish();
    }

    public static void Unpack(ReadOnlySpan<byte> packed, Span<short> samples, int channels)
    {
        var bits = new BitReader(packed);
        var past = new Past();
        for (var channel = 0; channel < channels; channel++)
        {
            past = default;
            var usual = 0u;
            var order = 0;
            for (int i = 0, at = channel; at < samples.Length; i++, at += channels)
            {
                if (i % Block == 0) order = (int)bits.Read(3);
                var length = Bits(usual);
                var zeros = bits.Zeros();
                var code = zeros == MostZeros ? bits.Read(FullBits) : ((uint)zeros << length) | bits.Read(length);
                usual += code - usual / 16;
                var value = past.Foresee(order) + ((int)(code >> 1) ^ -(int)(code & 1));
                past.Remember(value);
                samples[at] = (short)(value + (channel > 0 ? samples[at - channel] : 0));
            }
        }
    }

    /// <summary>The bits that a usual miss takes, after its leading zeros; the mean is kept sixteenfold.</summary>
    static int Bits(uint usual) => BitOperations.Log2(usual / 24 + 1);

    static int BestOrder(ReadOnlySpan<int> block, Past past)
    {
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

    ref struct BitWriter()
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

        public byte[] Finish()
        {
            Write(0, 7);
            return bytes.WrittenSpan.ToArray();
        }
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
