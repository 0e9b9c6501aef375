/*
 * Describes the selected specialisation, or the weapon's skill, and lets the player reinforce or
 * equip a specialisation. Init must come first, then UpdateView or UpdateWeaponSpecializeView for
 * each selection; the base stores the selection and fills the head, after which the derived class
 * draws its own part from it. Clicks in the slots go to m_Parent when the selection or the tab has
 * to change, and to SpecializeManager when a slot is to be filled. The slots show the manager's
 * edit, while slot counts and points come from State.
 */
using Engine;
using static SpecializeActiveType;
using Level = SkillLevelDataBlock.Handle;
using PanelTypes = UI_SpecializePanels.PanelTypes;

/// <summary>What stands beside the lists of specialisations. Its head describes the selected one.</summary>
public abstract class BaseSelectSpecilizeSkillUI : BComponent
{
    protected UI_SpecializePanels m_Parent { get; private set; } = null!;
    /// <summary>
    /// Null when nothing is selected and also while the weapon's skill is shown.
    /// </summary>
    protected SpecializeInfo? m_SelectSpecializeInfo { get; private set; }

    public SceneObject m_Header, m_Hint, m_Lock;
    public Image m_Icon;
    public Label m_NameText, m_CategoryText, m_DescriptionText, m_CooldownText, m_LockText;

    protected static SpecializeInformation State => UserDataStorage.SpecializeInfo.Value;
    /// <summary>
    /// Needs a character to exist, so the views must not be updated before one is there.
    /// </summary>
    protected static CharacterObjectData Character => SpecializeInformation.Character!;

    /// <summary>
    /// Null gives three empty texts, and a kind other than ActiveSkill has no cooldown text.
    /// </summary>
    public static (string Name, string Description, string Cooldown) GetUITextBySpecializeInfo(SpecializeInfo? info) =>
        (info?.Data.Name ?? "", info?.Data.Desc ?? "", info?.ActiveType == ActiveSkill ? TextEnum.MESSAGE_UI_SkillSelectListItem_02.Text(info.Cooldown) : "");

    public virtual void Init(UI_SpecializePanels parent) => m_Parent = parent;

    public virtual void UpdateView(SpecializeInfo? info, PanelTypes panelType)
    {
        m_SelectSpecializeInfo = info;
        (m_NameText.Text, m_DescriptionText.Text, m_CooldownText.Text) = GetUITextBySpecializeInfo(info);
        m_CategoryText.Text = info is null ? "" : UtilCode.GetSpecializeCategoryName(Character.CharacterTableIndex, info.Data.Category);
        ShowHead(info?.Data.IconName, info is { Locked: true } ? TextEnum.MESSAGE_UI_EquipDevelopment_Transcend_02.Text(info.Data.LevelLimit) : null);
    }

    public virtual void UpdateWeaponSpecializeView(Skill skill, Level levelData, PanelTypes panelType)
    {
        // Clears the selection, so that the derived panels offer neither reinforcing nor
        // unequipping for the weapon's skill.
        m_SelectSpecializeInfo = null;
        (m_NameText.Text, m_DescriptionText.Text) = (SkillLooks.NameFor(skill.Name, levelData.ActiveTargetType), levelData.Description);
        (m_CooldownText.Text, m_CategoryText.Text) = (TextEnum.MESSAGE_UI_SkillSelectListItem_02.Text(levelData.CoolDown), TextEnum.ITEM_WEAPON.Text());
        ShowHead(skill.Icon, TextEnum.UI_SPECIALIZE_CAN_NOT_REINFORCE3.Text());
    }

    /// <summary>
    /// Null is the switch in both arguments: without an icon the hint replaces the header, without
    /// a text the lock is hidden.
    /// </summary>
    private void ShowHead(string? icon, string? lockText)
    {
        (m_Header.Active, m_Hint.Active) = (icon is not null, icon is null);
        (m_Lock.Active, m_LockText.Text) = (lockText is not null, lockText ?? "");
        m_Icon.ShowSkill(icon ?? UI_SpecializeListItemButtonState.EmptyIcon);
    }
}

/// <summary>Shows the next level of the selected specialisation and the way to the next points, and reinforces.</summary>
public sealed class SelectSpecilizeSkillInfoUI : BaseSelectSpecilizeSkillUI
{
    public Button m_LearnButton, m_LearnMaxButton;
    public Label m_LearnCostText, m_NextDescriptionText, m_NextCooldownText, m_BeforeLevelText, m_AfterLevelText, m_GetPointText;
    public SceneObject m_NextArea, m_MaxArea, m_PointToolTip;
    public UI_Gauge m_PointGauge;

    public override void UpdateView(SpecializeInfo? info, PanelTypes panelType)
    {
        base.UpdateView(info, panelType);
        ShowLevels(info);
    }

    public override void UpdateWeaponSpecializeView(Skill skill, Level levelData, PanelTypes panelType)
    {
        base.UpdateWeaponSpecializeView(skill, levelData, panelType);
        // Without a specialisation both areas and both buttons are hidden, while the point gauge
        // is still refreshed.
        ShowLevels(null);
    }

    /// <summary>It can be pressed without the points, too: the player is told then.</summary>
    public void UpdateViewReinforceButton(SpecializeData nextRow) =>
        m_LearnCostText.Write(TextEnum.SkillCost.Text(nextRow.ReinforceCost), SkillLooks.RedIf(State.RemainSpecializeSkillPoint < nextRow.ReinforceCost));

    /// <summary>
    /// Shows the way from the last level that gave points to the next that gives some. With points
    /// at 5, 10 and 15, a top of 20 and level 7 it shows 5, 10 and a gauge of 2 / 5 = 0.4.
    /// </summary>
    public void UpdateSpecializeLevelupPoint()
    {
        var (levels, level) = (CharacterStatusDataTable.instance, Character.Level);
        var top = levels.GetItem_MaxLevel(Character.CharacterTableIndex).Level;
        var giving = Enumerable.Range(1, top).Where(each => PointsAt(each) > 0).ToList();
        // Either is 0, the default of int, if no such level exists.
        var (before, next) = (giving.FindLast(each => each <= level), giving.Find(each => each > level && each < top));
        // With no such level to come, next is 0 and the character's own level takes its place: at
        // level 17 of the same example the gauge gets 2 / 2 = 1.
        var after = Math.Max(next, level);
        m_BeforeLevelText.Text = TextEnum.MESSAGE_UI_EquipDevelopment_Transcend_02.Text(before);
        m_AfterLevelText.Text = TextEnum.MESSAGE_UI_EquipDevelopment_Transcend_02.Text(after);
        m_GetPointText.Text = $"+{PointsAt(next)}";
        // At level 15 of that example before and after are both 15, and the check avoids a
        // division of zero by zero.
        m_PointGauge.Initialize(after == before ? 1 : (float)(level - before) / (after - before), 1);

        int PointsAt(int each) => levels.GetItem(Character.CharacterTableIndex, each) is { IsNotNull: true } row ? row.SpecializeSkillPoint : 0;
    }

    public void OnClickLearnButton()
    {
        // Reinforcing goes by the index of the next level's entry, not by that of the selected
        // one.
        if (m_SelectSpecializeInfo is { } info)
            SpecializeManager.instance.SpecializeReinforce(info.Data.NextSpecializeIndex);
    }

    public void OnClickLearnMaxButton() => UI_SystemMessage.Show(TextEnum.UI_SPECIALIZE_MAXIMUM_REINFORCE.Text());

    public void OnToggleGetPointToolTip() => m_PointToolTip.Active = !m_PointToolTip.Active;

    private void ShowLevels(SpecializeInfo? info)
    {
        // A null next is taken as the highest level having been reached. The two areas are for
        // OwnCategory alone.
        var (next, isOwn) = (State.Get(info?.Data.NextSpecializeIndex ?? 0), info?.Data.Category == SpecializeInformation.OwnCategory);
        (m_NextArea.Active, m_MaxArea.Active) = (isOwn && next is not null, isOwn && next is null);
        (_, m_NextDescriptionText.Text, m_NextCooldownText.Text) = GetUITextBySpecializeInfo(next);
        // Reads m_NextArea.Active, so it has to stay below the assignment of the areas.
        m_LearnButton.ShowIf(info is { Locked: false } && m_NextArea.Active);
        m_LearnMaxButton.ShowIf(info is { Locked: false } && next is null);
        if (next is not null)
            UpdateViewReinforceButton(next.Data);
        UpdateSpecializeLevelupPoint();
    }
}

/// <summary>The slots. A click on an empty one equips the selected specialisation, a click on a filled one selects what it holds.</summary>
public sealed class EquipSpecilizeSkillUI : BaseSelectSpecilizeSkillUI
{
    /// <summary>Among the specialisation skills of the player's controller.</summary>
    private const int WeaponSlot = 2;

    public SceneObject m_ActiveArea, m_PassiveArea, m_FullMessage, m_EquipHint;
    public UI_SpecializeListItemButtonState[] m_SpecializeActiveSkillSlots = [], m_SpecializePassiveSkillSlots = [], m_SpecializeChainSkillSlots = [];
    public UI_SpecializeListItemButtonState m_WeaponSpecializeSkillSlot;
    public SceneObject[] m_ChainClipImageOn = [], m_ChainClipImageOff = [];
    public Button m_UnEquipButton;

    private static SpecializeManager Manager => SpecializeManager.instance;

    /// <summary>
    /// The skill is null when there is no player or controller, or when the controller has fewer
    /// than three specialisation skills.
    /// </summary>
    private static (Skill? Skill, Level Level) WeaponSkill => CharacterManager.instance.Player is var player && player.Exists() && player.Controllers?.ActiveSkillController is { } skills
        ? (skills.SkillSpecialize.ElementAtOrDefault(WeaponSlot), skills.SkillLevelDataSpecialize.ElementAtOrDefault(WeaponSlot))
        : default;

    /// <summary>
    /// Adds listeners and never removes them, so a second call would make each click count twice.
    /// </summary>
    public override void Init(UI_SpecializePanels parent)
    {
        base.Init(parent);
        Manager.ResetEditSpecializeSkill();
        m_WeaponSpecializeSkillSlot.OnSelectSkillClick.Add(OnClickWeaponSpecializeSkillSlot);
        foreach (var kind in SpecializeInformation.Kinds)
        {
            foreach (var (i, slot) in SlotsOf(kind).Index())
                slot.OnSelectSkillClick.Add(() => OnClickSlot(kind, i));
        }
    }

    public override void UpdateView(SpecializeInfo? info, PanelTypes panelType)
    {
        base.UpdateView(info, panelType);
        ShowSlots(panelType, isWeaponSelected: false);
    }

    public override void UpdateWeaponSpecializeView(Skill skill, Level levelData, PanelTypes panelType)
    {
        base.UpdateWeaponSpecializeView(skill, levelData, panelType);
        ShowSlots(panelType, isWeaponSelected: true);
    }

    public void OnClickUnEquipButton() => Manager.InActiveSpecializeSkillSlot(m_SelectSpecializeInfo);

    private UI_SpecializeListItemButtonState[] SlotsOf(SpecializeActiveType kind) =>
        kind == ActiveSkill ? m_SpecializeActiveSkillSlots : kind == PassiveSkill ? m_SpecializePassiveSkillSlots : m_SpecializeChainSkillSlots;

    private void ShowSlots(PanelTypes panelType, bool isWeaponSelected)
    {
        // The kind whose slots could take the selection. A specialisation that is equipped or
        // locked, like the weapon's skill, waits for no slot and gives None.
        var waiting = m_SelectSpecializeInfo is { Activated: false, Locked: false } info ? info.ActiveType : None;
        (m_ActiveArea.Active, m_PassiveArea.Active) = (panelType != PanelTypes.Passive, panelType == PanelTypes.Passive);
        (m_FullMessage.Active, m_EquipHint.Active) = (waiting != None && State.GetEmptySlotCount(waiting) < 1, State.GetEmptySlotCount(waiting) > 0);
        m_UnEquipButton.ShowIf(m_SelectSpecializeInfo is { Activated: true, Locked: false });
        foreach (var kind in SpecializeInformation.Kinds)
            ShowSlotsOf(kind, highlight: kind == waiting);

        // The count at the highest level says how many slots can ever open. With a count of 3 and
        // five buttons, the last two are hidden unless they hold something.
        var everOpen = CharacterStatusDataTable.instance.GetItem_MaxLevel(Character.CharacterTableIndex).SpecializePassiveSkillSlotCount;
        foreach (var (i, slot) in m_SpecializePassiveSkillSlots.Index())
            slot.ShowIf(i < everOpen || slot.SpecializeInfoData is not null);
        // Both image arrays need an entry for each chain slot of the edit.
        foreach (var (i, chained) in Manager.EditChainSpecializeSkill.Index())
            (m_ChainClipImageOn[i].Active, m_ChainClipImageOff[i].Active) = (chained is not null, chained is null);

        if (WeaponSkill.Skill is { } skill)
            m_WeaponSpecializeSkillSlot.UpdateView(skill.Icon, locked: false, 0, highlight: false, showOpenLevel: false);
        else
            m_WeaponSpecializeSkillSlot.UpdateEmptyWeaponSpecializeView();
        m_WeaponSpecializeSkillSlot.UpdateSelectedMarker(isWeaponSelected);
    }

    private void ShowSlotsOf(SpecializeActiveType kind, bool highlight)
    {
        foreach (var (i, slot) in SlotsOf(kind).Index())
        {
            // The table answers 1 for a slot that no level opens.
            var openLevel = CharacterStatusDataTable.instance.GetItem_SpecializeOpenSlotLevel(kind, Character.CharacterTableIndex, i);
            // An empty slot is locked from the opened count on: with 2 open, index 2 is the first
            // locked one. Its open level is shown when it is above the character's, so the 1 for a
            // slot that never opens is not shown to a character of level 1 or higher.
            if (Manager.GetEditSpecializeInfosByType(kind)[i] is { } held)
                slot.UpdateView(held, m_SelectSpecializeInfo, showEquip: false, highlight: false);
            else
                slot.UpdateView("", i >= State.GetSlotCountByType(kind), openLevel, highlight, showOpenLevel: openLevel > Character.Level);
        }
    }

    /// <summary>
    /// A filled slot selects its content; an empty one of another kind than the selection, or with
    /// nothing selected, switches the tab. An empty slot of the right kind is filled if it is open,
    /// and a click on a locked one does nothing.
    /// </summary>
    private void OnClickSlot(SpecializeActiveType kind, int slot)
    {
        if (Manager.GetEditSpecializeInfosByType(kind)[slot] is { } held)
            m_Parent.OnSelectSpecializeSkill(held);
        else if (m_SelectSpecializeInfo?.ActiveType != kind)
            m_Parent.OnSpecializeSkillTabChanged((int)UI_SpecializePanels.GetPanelTypeBySpecializeActiveType(kind));
        else if (slot < State.GetSlotCountByType(kind))
            Manager.ActiveSpecializeSkillSlot(m_SelectSpecializeInfo, slot);
    }

    private void OnClickWeaponSpecializeSkillSlot()
    {
        // The skill and its level come from two lists, so both must be present before the parent
        // is called.
        if (WeaponSkill is ({ } skill, { IsNotNull: true } level))
            m_Parent.OnSelectWeaponSpecializeSkill(skill, level);
        else
            UI_SystemMessage.Show(TextEnum.SpecializeOfWeapon.Text());
    }
}
