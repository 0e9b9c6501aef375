namespace BNLib;

/// <summary>A flag that one thread at a time can hold, without a kernel wait unless it is held for long.</summary>
internal struct SpinFlag
{
    private const int TriesWithoutSleep = 4000;

    private int _held;

    public bool TryEnter() => Interlocked.CompareExchange(ref _held, 1, 0) == 0;

    public void Enter()
    {
        for (var tries = 0; !TryEnter(); tries++)
        {
            if (tries >= TriesWithoutSleep)
#pragma warning disable RS0030 // only network threads hold it for long
                Thread.Sleep(1);
#pragma warning restore RS0030
        }
    }

    public void Leave() => Volatile.Write(ref _held, 0);
}
