using Engine;

/// <summary>Shows the icon that a monster's row names.</summary>
public sealed class UI_MonsterIcon : Component
{
    public Image m_monsterIconImage;

    public void UpdateView(string iconName) => m_monsterIconImage.Sprite = GameResourceManager.instance.GetSpriteFromPool(iconName, false);
}
