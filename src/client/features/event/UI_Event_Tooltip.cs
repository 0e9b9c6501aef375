/*
 * Shows the tooltip in one of two ways: a list of state indices fills the ordinary slots from
 * StateDataTable, while a single skill index hides those and shows the first PVP slot alone.
 * Closing only deactivates the owner, so the slots keep their content until the next update.
 */
using Engine;

/// <summary>What the effects of an event do.</summary>
public sealed class UI_Event_Tooltip : UIPopup
{
    public UI_Event_TooltipSlot[] m_ToolTipSlot = [], m_PVPToolTipSlot = [];

    public void UpdateView(int[] stateIndices)
    {
        Owner.Active = true;
        foreach (var (place, slot) in m_ToolTipSlot.Index())
        {
            // Slots beyond the list are hidden, and indices beyond the slots are dropped.
            slot.ShowIf(place < stateIndices.Length);
            if (place < stateIndices.Length)
                slot.UpdateView(stateIndices[place], isChangeSkill: false);
        }
    }

    /// <param name="skillIndex">Makes no difference.</param>
    public void UpdateView(int skillIndex)
    {
        Owner.Active = true;
        foreach (var slot in m_ToolTipSlot)
            slot.ShowIf(false);
        foreach (var (place, slot) in m_PVPToolTipSlot.Index())
            slot.ShowIf(place == 0);
    }

    public void OnClickCloseToolTip() => Owner.Active = false;
}

/// <summary>An effect in a <see cref="UI_Event_Tooltip"/>.</summary>
public sealed class UI_Event_TooltipSlot : BComponent
{
    public Image m_SkillIconImage;
    public Label m_SkillDescText, m_SkillTitleText;

    public void UpdateView(int stateIndex, bool isChangeSkill)
    {
        // An unknown state leaves the icon and the description as they were.
        if (isChangeSkill || StateDataTable.instance.GetItemFromPool(stateIndex) is not { } state)
            return;

        ItemLooks.SetSprite(m_SkillIconImage, state.IconName);
        m_SkillDescText.Text = state.Desc;
    }
}
