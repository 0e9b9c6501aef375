/*
 * Lets the player pick a slot and a skill in either order and sends the changed slot array to the
 * server. The selection is the pair of m_SelectedSlotIndex and the inherited m_SelectedSkillIndex,
 * set together in Select; a skill without a slot means that the next open slot clicked receives
 * it. ReplaceSkillSlot and SkillRelease_Click work on a copy from SlotsWithout and pass it to
 * Send, leaving the shown slots as they are. UI_Skill redraws the panel when a change of the
 * character's preset, or its failure, is reported.
 */
using Engine;

/// <summary>Puts active skills into the slots of the pad. It shows the specialisations beside them, but does not change those.</summary>
public sealed class UI_SkillManagementPanel : UI_SkillListPanel
{
    private const int None = -1;

    private int m_SelectedSlotIndex = None;

    public UI_SkillSelectSlotItem[] m_SkillSlots = [], m_OtherSkillSlots = [];

    private static SkillModel.ActiveSkillCollection Skills => Model.ActiveSkills;
    private static CharacterObjectData Character => Model.GetSelectedCharacterObjectData()!;
    private static SkillInfo[] Slots => Character.Preset.SkillPreset.charSlotSkillArr!;

    /// <summary>Tells the player when his character is too busy.</summary>
    public static bool IsSkillSetState()
    {
        // A missing player or controller ends the action without a message; the box below is for a
        // character who exists but is busy.
        if (CharacterManager.instance.Player is var player && !player.Exists() || player.Controllers?.BController is not PlayerController controller)
            return false;
        if (controller.AIState is AIStateTypes.Idle or AIStateTypes.Move or AIStateTypes.StandIdle or AIStateTypes.Returning)
            return true;

        UI_BMessageBox.Show(TextEnum.UI_SKILL_EDIT_MSG_01);
        return false;
    }

    public void Initialize(int selectSlotIndex)
    {
        // A slot that is empty or out of range selects no skill: -1 gives the pair None and None,
        // an empty slot 2 gives 2 and None.
        Select(selectSlotIndex, Slots.ElementAtOrDefault(selectSlotIndex).index is > 0 and var skill ? skill : None);
        UpdateSpecializeView();
    }

    public void ClearSelection() => Select(None, None);

    public void UpdateSpecializeView()
    {
        var specializations = UserDataStorage.SpecializeInfo.Value;
        foreach (var (i, slot) in m_OtherSkillSlots.Index())
        {
            var icon = specializations.ActiveSpecializeSkill[i]?.Data.IconName;
            var openLevel = CharacterStatusDataTable.instance.GetItem_SpecializeOpenSlotLevel(SpecializeActiveType.ActiveSkill, Character.CharacterTableIndex, i);
            slot.UpdateView(icon ?? "", icon is null, i >= specializations.GetSlotCountByType(SpecializeActiveType.ActiveSkill), openLevel, highlight: false, selected: false);
        }
    }

    public override void btnSkill_Click(int skillIndex) => SkillBody_Click(skillIndex);

    public void SkillBody_Click(int skillIndex)
    {
        // IsSkillSetState can open a message box, so it is asked last, once the skill is known to
        // be enabled.
        if (Skills.m_EnableIndices.Contains(skillIndex) && IsSkillSetState())
            Select(Skills.GetSlotIndexAtSkillIndex(skillIndex), skillIndex);
    }

    public void SkillSlot_Click(int slotIndex)
    {
        if (!IsOpen(slotIndex))
            return;

        var held = Slots[slotIndex].index;
        if (m_SelectedSkillIndex > 0 && m_SelectedSlotIndex == None)
        {
            ReplaceSkillSlot(slotIndex, m_SelectedSkillIndex);
            return;
        }

        // An empty slot keeps the skill selected so far, so a click on it moves the slot selection
        // only and sends nothing.
        Select(slotIndex, held > 0 ? held : m_SelectedSkillIndex);
        if (held > 0)
            m_ScrollView.Ensure(Skills.GetIndexAtTotalSkills(held), false);
    }

    /// <summary>Into the selected slot, or the only empty one; otherwise the player picks a slot next.</summary>
    public void SkillRegist_Click(int skillIndex)
    {
        // The list pattern matches exactly one open, empty slot. With slots 1 and 3 free the skill
        // is only selected, and SkillSlot_Click then places it.
        if (m_SelectedSlotIndex != None)
            ReplaceSkillSlot(m_SelectedSlotIndex, skillIndex);
        else if (Enumerable.Range(0, Slots.Length).Where(static slot => IsOpen(slot) && Slots[slot].index == 0).ToList() is [var only])
            RegistIfEmptySlot(only, skillIndex);
        else
            SkillBody_Click(skillIndex);
    }

    public void RegistIfEmptySlot(int slotIndex, int skillIndex)
    {
        if (slotIndex >= 0 && Slots[slotIndex].index < 1)
            ReplaceSkillSlot(slotIndex, skillIndex);
    }

    /// <summary>What the slot held leaves the pad, and the skill leaves its former slot.</summary>
    public void ReplaceSkillSlot(int slotIndex, int registeringSkillIndex)
    {
        if (Skills.GetActiveSkillLevelData(registeringSkillIndex) is not { IsNotNull: true } level || !IsSkillSetState())
            return;

        // The skill is taken out before it is put in; the other order would wipe the new entry
        // too. Placing skill 7 in slot 2 of [7, 0, 9] gives [0, 0, 9] and then [0, 0, 7].
        var slots = SlotsWithout(registeringSkillIndex);
        slots[slotIndex] = new() { index = registeringSkillIndex, levelIndex = level.Index };
        Send(slots);
        ClearSelection();
    }

    public void SkillRelease_Click(int skillIndex)
    {
        if (Skills.GetSlotIndexAtSkillIndex(skillIndex) >= 0 && IsSkillSetState())
            Send(SlotsWithout(skillIndex));
    }

    protected override void WhenStarted()
    {
        foreach (var slot in m_SkillSlots)
            slot.OnButtonClick.Add(SkillSlot_Click);
        m_ScrollView.SetOnClickSlotSub(OnClickRowButton);
        base.WhenStarted();
    }

    protected override void WhenEnabled() => WhileShown.Listen(UserDataStorage.SpecializeInfo, (_, _) => UpdateSpecializeView());

    protected override void UpdateDetail()
    {
        // A skill that waits for its slot lights up the empty ones; filled slots can still be
        // clicked and are then replaced.
        var awaitsSlot = m_SelectedSkillIndex != None && m_SelectedSlotIndex == None;
        foreach (var (i, slot) in Slots.Index())
        {
            var icon = SkillDataTable.instance.GetSkill(slot.index)?.Icon;
            m_SkillSlots[i].UpdateView(icon ?? "", icon is null, !IsOpen(i), OpenLevelOf(i), highlight: awaitsSlot && icon is null, selected: i == m_SelectedSlotIndex);
        }
    }

    protected override void lstSkill_UpdateView(int uiIndex, int dataIndex)
    {
        var skill = Skills.m_TotalSkills[dataIndex];
        m_ScrollView.GetSlotByIndexUI<UI_SkillSelectListItem>(uiIndex)!.UpdateView(
            skill, Skills.m_TotalSkillLevelDatas[dataIndex], Skills.GetSlotIndexAtSkillIndex(skill.Index), !Skills.m_EnableIndices.Contains(skill.Index), skill.Index == m_SelectedSkillIndex);
    }

    /// <summary>
    /// Without a record the level is 0, so IsOpen holds from level 0 up.
    /// </summary>
    private static int OpenLevelOf(int slot) => Character.Record?.GetSkillSlotOpenLevel(slot) ?? 0;

    private static bool IsOpen(int slot) => Character.Level >= OpenLevelOf(slot);

    /// <summary>
    /// Builds a new array; default has index 0, the mark of an empty slot.
    /// </summary>
    private static SkillInfo[] SlotsWithout(int skillIndex) => [.. Slots.Select(slot => slot.index == skillIndex ? default : slot)];

    private static void Send(SkillInfo[] slots) => Model.ApplyToServer(Model.GetSelectedSkillPreset() with { charSlotSkillArr = slots });

    private void OnClickRowButton(int row)
    {
        // Both row buttons end here, so the skill's present place decides what the click means.
        var skill = Listed[row];
        if (Skills.GetSlotIndexAtSkillIndex(skill) < 0)
            SkillRegist_Click(skill);
        else
            SkillRelease_Click(skill);
    }

    private void Select(int slotIndex, int skillIndex)
    {
        (m_SelectedSlotIndex, m_SelectedSkillIndex) = (slotIndex, skillIndex);
        UpdateView(0);
    }
}
