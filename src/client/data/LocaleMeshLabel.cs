using Engine;

/// <summary>A label that shows a text of the tables anew whenever it appears, whatever code wrote into it meanwhile.</summary>
public sealed class LocaleMeshLabel : Label
{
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

    public void UpdateLocale()
    {
        if (m_LocaleKey > 0)
            Text = TextDataTable.instance.GetText(m_LocaleKey);
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        UpdateLocale();
    }
}
