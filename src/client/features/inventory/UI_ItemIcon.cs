using Engine;

/// <summary>The icon of an item in the frame of its grade.</summary>
public partial class UI_ItemIcon : BComponent
{
    private static readonly string[] GradeFrames = [.. Enumerable.Range(0, 8).Select(static grade => $"ItemGrade_0{grade}")];

    public Image m_imgGrade;
    public Image m_imgIcon;

    public void UpdateView(string iconName, int grade)
    {
        m_imgGrade.Sprite = GameResourceManager.instance.GetSpriteFromPool(GradeFrames[Math.Clamp(grade, 0, GradeFrames.Length - 1)]);
        m_imgIcon.Sprite = GameResourceManager.instance.GetSpriteFromPool(iconName);
    }

    public void UpdateView(ItemDataBlock.Handle itemData) => UpdateView(itemData.IconName, itemData.grade);

    /// <summary>Shows the stars of a moonstone.</summary>
    public void UpdateViewMoonstoneRarity(ItemDataBlock.Handle itemData) { }
}
