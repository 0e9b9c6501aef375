using System.Runtime.InteropServices;

namespace Brask.DataTypes;

/// <summary>Packs narrow integers, the lowest byte first, into one 32-bit key of a dictionary, and takes them out again.</summary>
/// <remarks>The build writes a MakeKey and an ExtractKey for each way to fill the key with fields of one, two and four bytes.</remarks>
[StructLayout(LayoutKind.Explicit)]
public partial struct Int32KeyMaker
{
    [FieldOffset(0)] public int m_Key;
}

/// <inheritdoc cref="Int32KeyMaker"/>
[StructLayout(LayoutKind.Explicit)]
public partial struct UInt32KeyMaker
{
    [FieldOffset(0)] public uint m_Key;
}

/// <summary>An <see cref="Int32KeyMaker"/> for keys of 64 bits.</summary>
[StructLayout(LayoutKind.Explicit)]
public partial struct Int64KeyMaker
{
    [FieldOffset(0)] public long m_Key;
}

/// <inheritdoc cref="Int64KeyMaker"/>
[StructLayout(LayoutKind.Explicit)]
public partial struct UInt64KeyMaker
{
    [FieldOffset(0)] public ulong m_Key;
}
