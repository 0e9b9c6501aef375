using Engine;

/// <summary>The sign of a currency beside a price.</summary>
public partial class UI_CurrencyIcon : Component
{
    public Image m_CurrencyIcon;

    public CurrencyType IconType
    {
        set => m_CurrencyIcon.Sprite = GameResourceManager.instance.GetSpriteFromPool(value == CurrencyType.Gold ? "Item_Gold" : "Item_Cash");
    }
}
