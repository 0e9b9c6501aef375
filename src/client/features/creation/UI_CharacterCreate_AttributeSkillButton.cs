/*
 * Fills a button with the icon, title and description of a specialisation, hides it when there is
 * none, and leaves the reaction to a press to subclasses.
 */
using Engine;

/// <summary>A specialisation of a previewed class. Screens say what pressing it tells.</summary>
public class UI_CharacterCreate_AttributeSkillButton : UIBase
{
    public Image m_SkillIcon;
    public Box m_tooltipRect;
    [Optional] public LocaleText? m_SkillTitle, m_SkillDescription;

    protected SpecializeData? m_SpData { get; private set; }

    public void UpdateView(SpecializeData? spData)
    {
        // Stored before the null check, so a hidden button does not keep the previous
        // specialisation.
        m_SpData = spData;
        SetActiveObject(spData is not null);
        if (spData is null)
            return;

        m_SkillIcon.Sprite = GameResourceManager.instance.GetSpriteFromPool(spData.IconName);
        if (m_SkillTitle.Exists())
            m_SkillTitle.Text = spData.Name;
        if (m_SkillDescription.Exists())
            m_SkillDescription.Text = spData.Desc;
    }

    public virtual void ShowTooltip() { }
}
