public enum DiffCommandTypes
{
    NoCommand = 0,

    /// <summary>Bytes of the old file.</summary>
    Copy = 1,

    /// <summary>New bytes, which the patch holds.</summary>
    Add = 2,
}

/// <summary>
/// One step from an old file to a new one. A patch is a row of them, with nothing before, between or after: a marker, the
/// numbers that it announces, and the new bytes. Numbers take one, two, four or eight bytes, whichever is enough.
/// </summary>
/// <param name="Position">In the old file for a copy; in the new one for an addition, where it is known to the writer only.</param>
public readonly record struct DiffCommand(DiffCommandTypes Type, long Position, long Length)
{
    /// <summary>Smaller markers are the length of an addition themselves.</summary>
    private const byte ADD_COMMAND_MARKER = 220;
    private const byte COPY_COMMAND_MARKER = 230;
    private const int MAX_SIZE_INDEX = 3, SizeCount = MAX_SIZE_INDEX + 1;

    /// <summary>The command alone; the bytes of an addition follow in the patch.</summary>
    /// <exception cref="InvalidDataException">No such marker.</exception>
    public static DiffCommand ReadCommand(BinaryReader reader)
    {
        var marker = reader.ReadByte();
        switch (marker)
        {
            case < ADD_COMMAND_MARKER:
                return new(DiffCommandTypes.Add, 0, marker);
            case <= ADD_COMMAND_MARKER + MAX_SIZE_INDEX:
                return new(DiffCommandTypes.Add, 0, ReadValueWithSizeIndex(reader, marker - ADD_COMMAND_MARKER));
            case >= COPY_COMMAND_MARKER and < COPY_COMMAND_MARKER + SizeCount * SizeCount:
                var (position, length) = Math.DivRem(marker - COPY_COMMAND_MARKER, SizeCount);
                return new(DiffCommandTypes.Copy, ReadValueWithSizeIndex(reader, position), ReadValueWithSizeIndex(reader, length));
            default:
                throw new InvalidDataException($"A patch has no command {marker}.");
        }
    }

    /// <summary>Writes the command, and for an addition its bytes out of the new file.</summary>
    public void Write(BinaryWriter writer, StreamWrapper newFile)
    {
        var lengthSize = GetNeedSize(Length);
        if (Type == DiffCommandTypes.Copy)
        {
            var positionSize = GetNeedSize(Position);
            writer.Write((byte)(COPY_COMMAND_MARKER + SizeCount * GetSizeIndex(positionSize) + GetSizeIndex(lengthSize)));
            WriteValueWithSize(writer, Position, positionSize);
            WriteValueWithSize(writer, Length, lengthSize);
        }
        else if (Type == DiffCommandTypes.Add)
        {
            if (Length < ADD_COMMAND_MARKER)
            {
                writer.Write((byte)Length);
            }
            else
            {
                writer.Write((byte)(ADD_COMMAND_MARKER + GetSizeIndex(lengthSize)));
                WriteValueWithSize(writer, Length, lengthSize);
            }
            writer.Flush();
            newFile.CopyTo(Position, writer.BaseStream, Length);
        }
    }

    private static int GetNeedSize(long value) => value switch
    {
        <= byte.MaxValue => sizeof(byte),
        <= ushort.MaxValue => sizeof(ushort),
        <= uint.MaxValue => sizeof(uint),
        _ => sizeof(long),
    };

    private static int GetSizeIndex(int size) => System.Numerics.BitOperations.Log2((uint)size);

    private static void WriteValueWithSize(BinaryWriter writer, long value, int size)
    {
        Span<byte> bytes = stackalloc byte[sizeof(long)];
        System.Buffers.Binary.BinaryPrimitives.WriteInt64LittleEndian(bytes, value);
        writer.Write(bytes[..size]);
    }

    private static long ReadValueWithSizeIndex(BinaryReader reader, int index)
    {
        var value = index switch
        {
            0 => reader.ReadByte(),
            1 => reader.ReadUInt16(),
            2 => reader.ReadUInt32(),
            _ => reader.ReadInt64(),
        };
        return value >= 0 ? value : throw new InvalidDataException("A patch names a place that no file has.");
    }
}
