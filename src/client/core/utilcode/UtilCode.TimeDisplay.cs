using Engine;

/// <summary>How a range of times is shown: a number of units and the unit's word.</summary>
public interface ITimeDisplayFormat
{
    int unitSeconds { get; }

    /// <summary>The longest time that this format shows.</summary>
    int withinSeconds { get; }

    string postfix { get; }

    void ToString(float value, LabelTextBuffer buffer);
}

/// <summary>Whole units: "5분".</summary>
public sealed record TimeDisplayFormat(int unitSeconds, int withinSeconds, string postfix) : ITimeDisplayFormat
{
    public void ToString(float value, LabelTextBuffer buffer)
    {
        buffer.PushBegin();
        buffer.Push(postfix);
        buffer.Push((int)value);
    }
}

/// <summary>Units with one decimal, cut off, not rounded: "59.9초".</summary>
public sealed record TimeDisplayFloatFormat(int unitSeconds, int withinSeconds, string postfix) : ITimeDisplayFormat
{
    public void ToString(float value, LabelTextBuffer buffer)
    {
        buffer.PushBegin();
        buffer.Push(postfix);
        buffer.Push((int)(value * 10) % 10);
        buffer.Push('.');
        buffer.Push((int)value);
    }
}

/// <summary>What a label shows now, kept beside it, so that the label is written only when that changes.</summary>
public abstract class TimeDisplayDataBase
{
    public int FormatIndex;
    public float Value;

    public bool Compare(TimeDisplayDataBase data) => Compare(data.Value, data.FormatIndex);

    public bool Compare(float value, int formatIndex) => Value == value && FormatIndex == formatIndex;

    public abstract void ToDisplayString(LabelTextBuffer buffer);
}

/// <summary>A new one counts as showing 0 seconds already.</summary>
public sealed class TimeDisplayData : TimeDisplayDataBase
{
    public override void ToDisplayString(LabelTextBuffer buffer) => UtilCode.timeDisplayformats[FormatIndex].ToString(Value, buffer);
}

/// <summary>Stands for every time beyond the last format: "9일+".</summary>
public sealed class LastTimeDisplayData : TimeDisplayDataBase
{
    public string LastTimeText = "";

    public void Init(ITimeDisplayFormat last)
    {
        LastTimeText = $"{last.withinSeconds / last.unitSeconds - 1}{last.postfix}+";
        (FormatIndex, Value) = (-1, -1);
    }

    public override void ToDisplayString(LabelTextBuffer buffer)
    {
        buffer.PushBegin();
        buffer.Push(LastTimeText);
    }
}

public static partial class UtilCode
{
    private const int tortalSecondsMinute = 60;
    private const int tortalSecondsHour = 3600;
    private const int tortalSecondsDay = 86400;

    private static readonly LabelTextBuffer m_SimpleTimeBuffer = new(64);
    private static readonly LastTimeDisplayData m_LastTimeDisplayData = new();

    public static ITimeDisplayFormat[] timeDisplayformats { get; private set; } = [];

    /// <summary>Called once at start, when the texts are there.</summary>
    public static void Init()
    {
        timeDisplayformats =
        [
            new TimeDisplayFloatFormat(1, tortalSecondsMinute, TextOf(SecondsUnit)),
            new TimeDisplayFormat(tortalSecondsMinute, tortalSecondsHour, TextOf(15000228)),
            new TimeDisplayFormat(tortalSecondsHour, tortalSecondsDay, TextOf(15000227)),
            new TimeDisplayFormat(tortalSecondsDay, 10 * tortalSecondsDay, TextOf(15000226)),
        ];
        m_LastTimeDisplayData.Init(timeDisplayformats[^1]);
    }

    /// <summary>A time in its largest unit; numbers of two digits stand above a longer word.</summary>
    public static string ConvertToSimpleTimeString(float seconds)
    {
        var index = FormatIndexOf(seconds);
        if (index < 0)
            return m_LastTimeDisplayData.LastTimeText;

        var format = timeDisplayformats[index];
        var number = (int)seconds / format.unitSeconds;
        return number < 10 || format.postfix.Length < 2
            ? StringUtil.StringAppend(number, format.postfix)
            : StringUtil.StringAppend(number, "\n", format.postfix);
    }

    /// <summary>Shows a time that runs; the label is touched only when it would read differently.</summary>
    public static void ConvertToBuffRemainTimeString(float seconds, TimeDisplayDataBase appliedData, Label text)
    {
        seconds = MathF.Max(seconds, 0);
        var index = FormatIndexOf(seconds);
        var (value, shown) = index < 0
            ? (m_LastTimeDisplayData.Value, (TimeDisplayDataBase)m_LastTimeDisplayData)
            : (timeDisplayformats[index].unitSeconds == 1 ? (int)(seconds * 10) / 10f : (int)seconds / timeDisplayformats[index].unitSeconds, appliedData);
        if (appliedData.Compare(value, index))
            return;

        (appliedData.FormatIndex, appliedData.Value) = (index, value);
        shown.ToDisplayString(m_SimpleTimeBuffer);
        m_SimpleTimeBuffer.SetText(text);
    }

    public static void SetValue(Label text, int value)
    {
        m_SimpleTimeBuffer.PushBegin();
        m_SimpleTimeBuffer.Push(value);
        m_SimpleTimeBuffer.SetText(text);
    }

    /// <summary>−1 for a time that no format shows.</summary>
    private static int FormatIndexOf(float seconds)
    {
        for (var i = 0; i < timeDisplayformats.Length; i++)
        {
            if (timeDisplayformats[i].withinSeconds >= seconds)
                return i;
        }
        return -1;
    }
}
