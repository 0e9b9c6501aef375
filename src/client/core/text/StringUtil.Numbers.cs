/*
 * Puts commas between the thousands of a number, whether it comes as a number or as text. Numbers
 * are first written in the invariant culture, so that the decimal point is "." whatever the
 * player's language. Each path ends in NumericStringWithPeriodicSeparator, which groups the
 * integer part and copies the rest.
 */
using System.Globalization;

public static partial class StringUtil
{
    public static string StringThousandsSeperate(int number) => StringThousandsSeperate((long)number);

    public static string StringThousandsSeperate(long number) =>
        StringThousandsSeperate(number.ToString(CultureInfo.InvariantCulture));

    public static string StringThousandsSeperate(string? numberString) =>
        NumericStringWithPeriodicSeparator(numberString, numberString?.Length ?? 0, ',', 3);

    /// <summary>
    /// A float goes through decimal, which turns "1E+07" into "10,000,000"; what exceeds the range
    /// of decimal, such as "1E+30", keeps its exponent.
    /// </summary>
    public static string StringTousandsSeparate(float realNumber) => SeparatePlainly(realNumber.ToString(CultureInfo.InvariantCulture));

    public static string StringTousandsSeparate(double realNumber) => SeparatePlainly(realNumber.ToString(CultureInfo.InvariantCulture));

    public static string StringTousandsSeparate(decimal realNumber) =>
        RealNumberStringThousandsSeparate(realNumber.ToString(CultureInfo.InvariantCulture));

    public static string RealNumberStringThousandsSeparate(string? realNumberString)
    {
        // Where there is no point, IndexOf gives −1 and the whole text is the integer part. Null
        // gives 0 and ends as "".
        var point = realNumberString?.IndexOf('.') ?? 0;
        return NumericStringWithPeriodicSeparator(realNumberString, point >= 0 ? point : realNumberString!.Length, ',', 3);
    }

    /// <summary>Groups the first <paramref name="integerLength"/> characters, a sign included, from the right; the rest follows as it is.</summary>
    public static string NumericStringWithPeriodicSeparator(string? numericString, int integerLength, char separator, int period)
    {
        if (string.IsNullOrEmpty(numericString))
            return "";
        // Guards the remainder below against a period of zero, and the copying against a length
        // beyond the text.
        if (period < 1 || numericString.Length < integerLength)
            return numericString;

        var signed = numericString[0] is '-' or '+';
        if (signed && numericString.Length < 2)
            return "";
        var start = signed ? 1 : 0;
        // There are no integer digits to group, as in ".5" or "-.5".
        if (integerLength <= start)
            return numericString;

        // The first group takes what does not fill a period: "-1234567" has 7 digits, 7 % 3 = 1,
        // so "-1" is written and ",234" and ",567" follow. For "123456" the remainder is 0 and a
        // full group of 3 comes first, or the text would begin with a comma. What is left is a
        // multiple of the period, so the loop ends exactly at integerLength.
        var firstGroup = (integerLength - start) % period;
        var position = start + (firstGroup == 0 ? period : firstGroup);
        Emptied().Append(numericString, 0, position);
        for (; position < integerLength; position += period)
            m_StringBuilder.Append(separator).Append(numericString, position, period);
        return m_StringBuilder.Append(numericString, integerLength, numericString.Length - integerLength).ToString();
    }

    /// <summary>Large and tiny numbers print as "1E+07": they are written out first. What has no digits stays as it is.</summary>
    private static string SeparatePlainly(string text) =>
        decimal.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? StringTousandsSeparate(number) : text;
}
