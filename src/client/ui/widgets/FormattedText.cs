/*
 * Puts numbers into a format string, which LocaleFormattedText fetches from the text table by key.
 * Setting Value stores the number and writes the text at once; a new format shows only when the
 * text is written again.
 */
using System.Globalization;
using Engine;

/// <summary>A label that shows a number in its format.</summary>
public class FormattedText : Label
{
    private float value;

    /// <summary>{0} is the number.</summary>
    public string format = "{0}";

    public float Value
    {
        get => value;
        set
        {
            this.value = value;
            FormatText(value);
        }
    }

    /// <summary>
    /// Leaves Value untouched, so a later locale update writes the stored number over this text. A
    /// format that asks for more arguments than it gets throws.
    /// </summary>
    public void FormatText(params ReadOnlySpan<object?> args) => Text = string.Format(CultureInfo.CurrentCulture, format, args);
}

/// <summary>Takes its format from the tables.</summary>
public sealed class LocaleFormattedText : FormattedText
{
    public int m_LocaleKey;

    public int LocaleKey
    {
        get => m_LocaleKey;
        set
        {
            if (m_LocaleKey == value)
                return;

            m_LocaleKey = value;
            UpdateLocale();
        }
    }

    public void UpdateLocale()
    {
        if (m_LocaleKey <= 0)
            return;

        format = TextDataTable.instance.GetText(m_LocaleKey);
        // Looks idle, but the setter writes the text anew in the new format.
        Value = Value;
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        UpdateLocale();
    }
}
