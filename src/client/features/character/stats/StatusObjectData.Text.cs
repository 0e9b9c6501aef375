using System.Globalization;

// How every screen writes a stat. Amounts are shown without their sign, except by ValueString.
public sealed partial class StatusObjectData
{
    private static readonly Dictionary<(int Divisor, bool SkipZeros), string> s_Formats = [];
    private static readonly Dictionary<int, string> s_FixedPointFormats = [];

    /// <param name="skipDemicalPoint">Trailing zeros are left out.</param>
    public static string GetStringFormatByDemicalPoint(int decimalDevision, bool skipDemicalPoint)
    {
        if (!s_Formats.TryGetValue((decimalDevision, skipDemicalPoint), out var format))
            s_Formats[(decimalDevision, skipDemicalPoint)] = format = "#,##0." + new string(skipDemicalPoint ? '#' : '0', Decimals(decimalDevision));
        return format;
    }

    /// <summary>"12%", or "12 + 3%" with an enchantment.</summary>
    public static string GetDisplayString(StatusData data, float value_base, float value_enchant, bool skipDemicalPoint)
    {
        var format = GetStringFormatByDemicalPoint(data.DecimalDevision, skipDemicalPoint);
        var amount = Magnitude(data, value_base, format);
        return value_enchant == 0 ? amount + Unit(data) : $"{amount} + {Magnitude(data, value_enchant, format)}{Unit(data)}";
    }

    public string GetDisplayString(float value_base, float value_enchant) => GetDisplayString(Data, value_base, value_enchant, skipDemicalPoint: true);

    /// <summary>The amount without the level bonus or amplification, which is shown beside it.</summary>
    public string GetDisplayString() => GetDisplayString(m_Value - (m_LevelAddValue != 0 ? m_LevelAddValue : AmplifyValue), 0);

    public string GetLevelAddValueString(float addValue, bool skipDemicalPoint) => $"(+{GetDisplayString(Data, addValue, 0, skipDemicalPoint)})";

    public string GetLevelAddValueString(float addValue) => InBrackets(addValue);

    public string GetLevelAddValueString() => InBrackets(m_LevelAddValue);

    public string GetAmplifyString(float totalValue, float amplifyRatio) => InBrackets(totalValue);

    public string GetAmplifyString() => InBrackets(m_Value);

    /// <summary>Fixed-point, with its sign; amounts below 1 get two decimals. The format "F" rounds some halves down, which no other text does.</summary>
    public static string ValueString(float value, int decimalDevision)
    {
        var divisor = Math.Abs(value) < 1 ? 100 : decimalDevision;
        if (!s_FixedPointFormats.TryGetValue(divisor, out var format))
            s_FixedPointFormats[divisor] = format = "0." + new string('0', Decimals(divisor));
        return value.ToString(format, CultureInfo.CurrentCulture);
    }

    public string GetDisplayStringWithOther(StatusObjectData? other)
    {
        var change = "";
        return GetDisplayStringWithOtherStep(this, other, 1, ref change);
    }

    public string GetDisplayStringWithOtherStep(StatusObjectData? other, float step, ref string AddVal) =>
        GetDisplayStringWithOtherStep(this, other, step, ref AddVal);

    /// <summary>The new amount <paramref name="one"/> with its change from <paramref name="other"/>.</summary>
    /// <param name="step">How far the count from the old to the new amount has come, from 0 to 1.</param>
    /// <param name="AddVal">When it comes in non-empty, it receives the change and the result is the amount alone.</param>
    public static string GetDisplayStringWithOtherStep(StatusObjectData? one, StatusObjectData? other, float step, ref string AddVal)
    {
        if ((one ?? other)?.m_data is not { } data)
            return "";

        var before = other?.m_Value ?? 0;
        var counted = ((one?.m_Value ?? 0) - before) * step;
        var amount = ValueString(Shown(data, before - (one?.m_LevelAddValue ?? 0) + counted), data.DecimalDevision) + Unit(data);
        var (colour, arrow, close) = counted switch
        {
            > 0 => ("<color=#3Cf0B4>", "▲", "</color>"),
            < 0 => ("<color=#FF3200>", "▼", "</color>"),
            _ => ("", "", ""),
        };
        var change = $"{colour}({arrow}{ValueString(Math.Abs(Shown(data, counted)), data.DecimalDevision)}{Unit(data)}){close}";
        if (AddVal == "")
            return $"{amount} {change}";

        AddVal = counted == 0 ? "" : change;
        return amount;
    }

    public static string GetDisplayString_RichTotalDelta(int value, string defaultString) =>
        value == 0 ? defaultString : GetDisplayString_RichText(Grouped(value), value > 0);

    public static string GetDisplayString_RichTotalDeltal_WithRoundBrackets(int value, string defaultString) =>
        value == 0 ? defaultString : GetDisplayString_RichText_WithRoundBrackets(Grouped(value), value > 0);

    /// <summary>A change, with an arrow and the colour of a gain or a loss.</summary>
    public static string GetDisplayString_RichText(string value, bool isPositive) =>
        isPositive ? $"<color=#3CF0B4FF>▲{value}</color>" : $"<color=#FF3200FF>▼{value}</color>";

    public static string GetDisplayString_RichText_WithRoundBrackets(string value, bool isPositive) =>
        isPositive ? $"<color=#3CF0B4FF>(▲{value})</color>" : $"<color=#FF3200FF>(▼{value})</color>";

    private string InBrackets(float amount)
    {
        var format = Decimals(Data.DecimalDevision) < 1 ? "#,###" : GetStringFormatByDemicalPoint(Data.DecimalDevision, skipDemicalPoint: true);
        return $"({Magnitude(Data, amount, format)}{Unit(Data)})";
    }

    private static int Decimals(int divisor) => divisor > 1 ? (int)Math.Round(Math.Log10(divisor)) : 0;

    private static float Shown(StatusData data, float amount) => data.IsPercent ? amount * 100 : amount;

    private static string Unit(StatusData data) => data.IsPercent ? "%" : "";

    private static string Magnitude(StatusData data, float amount, string format) => Math.Abs(Shown(data, amount)).ToString(format, CultureInfo.CurrentCulture);

    private static string Grouped(long value) => Math.Abs(value).ToString("#,##0", CultureInfo.CurrentCulture);
}
