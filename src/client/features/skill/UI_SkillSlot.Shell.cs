/*
 * Shows a skill's icon in a slot: the two setters look the skill up in the active or the passive
 * table and hand its icon name to ShowIcon.
 */
using Engine;

public partial class UI_SkillSlot : BComponent
{
    public Image m_Icon;

    public Action<UI_SkillSlot>? OnPressed { get; set; }
    public Action<UI_SkillSlot>? OnClicked { get; set; }

    public void SetSkillInfo(int skillIndex, int grade, InvenItemClient item) => ShowIcon(SkillDataTable.instance.GetSkill(skillIndex)?.Icon);

    public void SetPassiveSkillInfo(int skillIndex, int level, InvenItemClient item) => ShowIcon(SkillDataTable.instance.GetSkillPassive(skillIndex)?.Icon);

    public void SetSpecializeAttributeMarker(InvenItemClient item) { }

    public void OnClickSlot() { }

    /// <summary>
    /// A null name, from an unknown skill or one without an icon, becomes the sprite "Empty".
    /// </summary>
    private void ShowIcon(string? name) => m_Icon.Sprite = GameResourceManager.instance.GetSpriteFromPool(name ?? "Empty");
}
