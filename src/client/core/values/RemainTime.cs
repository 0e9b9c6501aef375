using Engine;

/// <summary>A time that runs out in real time, whatever the game's speed. It reads as the seconds that are left.</summary>
public readonly struct RemainTime(float remainTime)
{
    public static readonly RemainTime Zero;

    private readonly float m_ExpireTime = (float)Clock.RealTime + remainTime;

    public static implicit operator RemainTime(int seconds) => new(seconds);

    public static implicit operator RemainTime(float seconds) => new(seconds);

    public static implicit operator float(RemainTime time) => MathF.Max(time.m_ExpireTime - (float)Clock.RealTime, 0);
}
