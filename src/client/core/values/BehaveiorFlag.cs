using System.Runtime.CompilerServices;

/// <summary>
/// Locks a behaviour for as long as anyone has a reason to. <typeparamref name="T"/> names the reasons as single bits;
/// each of them is released by itself.
/// </summary>
public sealed class BehaveiorFlag<T> where T : struct, Enum
{
    private uint flag;

    /// <summary>Raised after every <see cref="Lock(T)"/> and <see cref="Unlock"/>, changed or not: is it locked, and the reasons.</summary>
    public event Action<bool, uint> OnLockEvent = delegate { };

    public bool IsLock => flag != 0;

    public bool IsUnlock => flag == 0;

    public bool HasLockFlag(T type) => (flag & MaskOf(type)) != 0;

    public bool LockFlagEquals(T type) => flag == MaskOf(type);

    public void Lock(T type) => Set(flag | MaskOf(type));

    public void Lock(T type, bool enable)
    {
        if (enable)
            Lock(type);
        else
            Unlock(type);
    }

    public void Unlock(T type) => Set(flag & ~MaskOf(type));

    /// <summary>Drops all reasons without telling anyone.</summary>
    public void Clear() => flag = 0;

    private void Set(uint mask)
    {
        flag = mask;
        OnLockEvent(IsLock, flag);
    }

    private static uint MaskOf(T type) => Unsafe.SizeOf<T>() switch
    {
        1 => Unsafe.BitCast<T, byte>(type),
        2 => Unsafe.BitCast<T, ushort>(type),
        4 => Unsafe.BitCast<T, uint>(type),
        _ => (uint)Unsafe.BitCast<T, ulong>(type),
    };
}
