using System.Globalization;

/// <summary>A raw value, usually the text of a table cell, together with what it means, converted once.</summary>
public sealed class GenericValue<TRawValue, TValue>
{
    private readonly TRawValue m_rawValue;
    private readonly TValue m_value;

    /// <exception cref="FormatException">The raw value does not read as a <typeparamref name="TValue"/>.</exception>
    public GenericValue(TRawValue rawValue)
    {
        ArgumentNullException.ThrowIfNull(rawValue);
        m_rawValue = rawValue;
        m_value = (TValue)(typeof(TValue).IsEnum
            ? Enum.Parse(typeof(TValue), rawValue.ToString()!, ignoreCase: true)
            : Convert.ChangeType(rawValue, typeof(TValue), CultureInfo.InvariantCulture));
    }

    public TRawValue RawValue => m_rawValue;

    public TValue Value => m_value;
}
