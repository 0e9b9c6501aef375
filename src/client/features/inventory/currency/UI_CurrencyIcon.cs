using Engine;

/// <summary>The sign of a currency beside a price.</summary>
public sealed class UI_CurrencyIcon : Component
{
    private string? m_CurrencyTypeImageName;

    public CurrencyType m_CurrencyType = CurrencyType.Gold;

    /// <summary>The item, where the price is paid in items.</summary>
    public int PriceSubType;
    public Image m_CurrencyIcon;

    public CurrencyType IconType
    {
        set
        {
            m_CurrencyType = value;
            EachFrame();
        }
    }

    public PriceInformation PriceInfo
    {
        set => (PriceSubType, IconType) = (value.PriceSubType, UtilCode.ConvertToCurrencyType(value.PriceType));
    }

    protected override void EachFrame()
    {
        var name = UtilCode.GetIconName(m_CurrencyType, PriceSubType);
        if (name != m_CurrencyTypeImageName)
            ItemLooks.SetSprite(m_CurrencyIcon, m_CurrencyTypeImageName = name);
    }
}
