/// <summary>How many are left of how many, such as the tickets for an arena.</summary>
public struct RemainCount(int current, int max)
{
    public int CurrentCount = current;
    public int MaxCount = max;

    public readonly string ToString(bool useColor) =>
        useColor ? $"<color=#82A5FFFF>{CurrentCount}/{MaxCount}</color>" : $"{CurrentCount}/{MaxCount}";
}
