using Engine;

/// <summary>A label that shows a text of the tables. A text that code writes into it stays until it gets another id.</summary>
public class LocaleText : Label, IShowsText
{
    private const int None = -1;

    private int m_AppliedLocaleKey = None;

    /// <summary>The text's id; 0 leaves the label as its template or code writes it.</summary>
    [Optional] public int m_LocaleKey;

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

    public override string Text
    {
        get => base.Text;
        set
        {
            // Copying a template writes the empty text again; that must not count as a text from code.
            if (m_LocaleKey > 0 && value != base.Text)
                m_AppliedLocaleKey = m_LocaleKey;
            base.Text = value;
        }
    }

    /// <summary>Shows the text when the label appears next.</summary>
    public void SetLocaleKey(int key) => m_LocaleKey = key;

    public virtual void UpdateLocale()
    {
        if (m_LocaleKey >= 1 && m_LocaleKey != m_AppliedLocaleKey)
            Text = TextDataTable.instance.GetText(m_LocaleKey);
    }

    bool IShowsText.ShowText(string id) => (m_LocaleKey = ParseKey(id)) > 0;

    /// <summary>The id that a template gives as a number or as a name; 0 for an unknown name.</summary>
    internal static int ParseKey<TNames>(string id) where TNames : struct, Enum =>
        Enum.TryParse<TNames>(id, out var text) ? Convert.ToInt32(text) : 0;

    protected virtual int ParseKey(string id) => ParseKey<TextEnum>(id);

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        UpdateLocale();
    }
}

/// <summary>Shows a text that ships with the client, on the screens that come before the tables.</summary>
public sealed class BuiltinLocaleText : LocaleText
{
    public override void UpdateLocale()
    {
        if (m_LocaleKey >= 1)
            Text = BuiltInTextDataTable.instance.GetText(m_LocaleKey);
    }

    protected override int ParseKey(string id) => ParseKey<BuiltInTextEnum>(id);
}

/// <summary>Writes a text of the tables into the plain label beside it.</summary>
public sealed class TextLocalizer : Component, IShowsTextFor<Label>
{
    public int localeKey;

    bool IShowsText.ShowText(string id) => (localeKey = LocaleText.ParseKey<TextEnum>(id)) > 0;

    protected override void WhenEnabled()
    {
        if (localeKey >= 1 && Owner.Get<Label>() is var label && label.Exists())
            label.Text = TextDataTable.instance.GetText(localeKey);
    }
}
