/*
 * Attributes that carry display hints for fields: a text key, a format with arguments, a date
 * format or a table. The limit to fields is set on the abstract base and holds for the derived
 * ones too.
 */
using Engine;

/// <summary>Tells a tester in an editor how to show a field.</summary>
[AttributeUsage(AttributeTargets.Field)]
public abstract class TesterAttribute : Attribute;

public sealed class TesterTextAttribute(TextEnum textKey, string addString = "") : TesterAttribute
{
    public TextEnum m_Text = textKey;
    public string m_AddString = addString;
}

public sealed class TesterTextFormatAttribute : TesterAttribute
{
    /// <summary>
    /// Each constructor sets just one of the two formats. The other keeps its default, an empty
    /// string or the enum's zero value, and a reader has to tell from that which was given.
    /// </summary>
    public string m_TextFormat = "";
    public TextEnum m_TextFormatEnum;
    public object[] m_Args;

    public TesterTextFormatAttribute(TextEnum textKey, params object[] args) => (m_TextFormatEnum, m_Args) = (textKey, args);

    public TesterTextFormatAttribute(string format, params object[] args) => (m_TextFormat, m_Args) = (format, args);
}

public sealed class TesterDateTimeFormatAttribute(string format) : TesterAttribute
{
    public string dateTimeFormat = format;
}

/// <summary>The value is a row of that table.</summary>
public sealed class TesterTableDataAttribute : TesterAttribute
{
    public TesterTableDataAttribute(Type targetDataType, string targetPropertyName) => _ = (targetDataType, targetPropertyName);
}
