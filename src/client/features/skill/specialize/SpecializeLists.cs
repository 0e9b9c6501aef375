/*
 * Shows the specialisations of a kind as buttons grouped by category, and reports which one was
 * selected. The first UpdateView of a panel gathers the first level of each line and has its
 * groups copy a button for it; later calls just refresh those buttons. A button looks up the
 * highest learned level of its line and draws that one. A click goes back from the button through
 * its group to OnSelectSkill of the panel, carrying the level that was drawn. The same button can
 * also draw a bare slot, through the overload that takes a sprite.
 */
using Engine;

/// <summary>The specialisations of one kind, in a group for each category.</summary>
public abstract class UI_SpecializeBasePanel : BComponent
{
    /// <summary>
    /// Guards the Init of the groups, which adds buttons without removing earlier ones: running it
    /// twice would double the list.
    /// </summary>
    private bool m_IsBuilt;

    public UI_SpecializeInfoGroup[] m_SpecializeInfoGroup = [];

    public XAction<SpecializeInfo?> OnSelectSkill { get; } = new();

    protected abstract SpecializeActiveType SpecializeType { get; }

    /// <summary>
    /// Compares the level limit first and the index second, so limit 10 with index 7 comes before
    /// limit 20 with index 3. The index settles ties, which List.Sort would otherwise leave in no
    /// fixed order.
    /// </summary>
    public static int SortByOrder(SpecializeInfo left, SpecializeInfo right) =>
        (left.Data.LevelLimit, left.Data.Index).CompareTo((right.Data.LevelLimit, right.Data.Index));

    /// <summary>
    /// The state must hold the character's rows by the first call, since the lines are gathered
    /// just then.
    /// </summary>
    public void UpdateView(SpecializeInfo? selected)
    {
        foreach (var group in m_SpecializeInfoGroup)
        {
            if (!m_IsBuilt)
                group.Init(FirstLevelsOf(group.Category), this);
            group.UpdateView(selected);
        }
        m_IsBuilt = true;
    }

    private List<SpecializeInfo> FirstLevelsOf(SpecializeCategory category)
    {
        // Keeping level 1 gives one entry for each line; the button itself moves on to the learned
        // level.
        var lines = UserDataStorage.SpecializeInfo.Value.GetByCategory(category).Where(info => info.ActiveType == SpecializeType && info.Data.Level == 1).ToList();
        lines.Sort(SortByOrder);
        return lines;
    }
}

public sealed class UI_SpecializeActivePanel : UI_SpecializeBasePanel
{
    protected override SpecializeActiveType SpecializeType => SpecializeActiveType.ActiveSkill;
}

public sealed class UI_SpecializePassivePanel : UI_SpecializeBasePanel
{
    protected override SpecializeActiveType SpecializeType => SpecializeActiveType.PassiveSkill;
}

public sealed class UI_SpecializeChainPanel : UI_SpecializeBasePanel
{
    protected override SpecializeActiveType SpecializeType => SpecializeActiveType.ChainSkill;
}

/// <summary>A button for each line of one category.</summary>
public sealed class UI_SpecializeInfoGroup : BComponent
{
    private UI_SpecializeBasePanel? m_SpecializeSkillPanel;

    public SpecializeCategory Category;
    public UI_SpecializeListItemButtonState m_PrefabButtonState;
    public SceneObject m_OwnCategoryMarker;
    public Image m_CharAwakenIcon;
    public Label m_CategoryName;

    public List<SpecializeInfo> InfoList { get; private set; } = [];
    public List<UI_SpecializeListItemButtonState> Buttons { get; } = [];

    public void Init(List<SpecializeInfo> dataList, UI_SpecializeBasePanel ownerPanel)
    {
        // Without a character the name and the emblem stay as they are, but the buttons are still
        // made.
        if (SpecializeInformation.Character?.Record is { } characterClass)
        {
            m_CategoryName.Text = UtilCode.GetSpecializeCategoryName(characterClass.Index, Category);
            m_CharAwakenIcon.ShowSkill(characterClass.IconClassEmblem);
        }
        (InfoList, m_SpecializeSkillPanel) = (dataList, ownerPanel);
        // The foreach variable is new in each round, so every click handler keeps its own index.
        // The counter of a for loop would be shared, and all the handlers would see its final
        // value.
        foreach (var index in Enumerable.Range(0, dataList.Count))
        {
            Buttons.Add(m_PrefabButtonState.ShowCopy(m_PrefabButtonState.Owner.Parent));
            Buttons[^1].OnSelectSkillClick.Add(() => OnClickSelectSkill(index));
        }
    }

    public void UpdateView(SpecializeInfo? selectSpecializeInfo)
    {
        // Buttons and InfoList run in parallel, so their order must not be changed separately. The
        // info is fetched again by index because Init of the state makes new objects, and the kept
        // ones would then show an old lock or slot. The kept one serves if the index is no longer
        // there.
        foreach (var (button, info) in Buttons.Zip(InfoList))
            button.UpdateView(UserDataStorage.SpecializeInfo.Value.Get(info.Data.Index) ?? info, selectSpecializeInfo, showEquip: true, highlight: false);
        m_OwnCategoryMarker.Active = Category == SpecializeInformation.OwnCategory;
    }

    public void OnClickSelectSkill(int index)
    {
        // The cast turns a negative index into a huge number, so one comparison covers both ends.
        // What is reported is the level last drawn, not the first level in InfoList.
        if ((uint)index < Buttons.Count && m_SpecializeSkillPanel.Exists())
            m_SpecializeSkillPanel.OnSelectSkill.DoEach(Buttons[index].SpecializeInfoData);
    }
}

/// <summary>A specialisation in a list or in a slot, or a slot without one.</summary>
public sealed class UI_SpecializeListItemButtonState : UI_ButtonState
{
    public const string EmptyIcon = "SpecializeSkill_Empty";

    public Button m_ButtonSelect;
    public Image m_SkillIconImage;
    public Label m_limmitLevelText;
    public SceneObject m_EquipMark;
    [Optional] public Label? m_SkillNameText, m_SkillLevelText;
    [Optional] public SceneObject? m_Highlight, m_SelectedMarker;

    public Signal OnSelectSkillClick => m_ButtonSelect.OnClick;

    /// <summary>The highest learned level of the line that it shows.</summary>
    public SpecializeInfo? SpecializeInfoData { get; private set; }

    /// <summary>Setting it starts the highlight anew.</summary>
    public bool Highlight
    {
        set
        {
            m_Highlight.ShowIf(false);
            m_Highlight.ShowIf(value);
        }
    }

    public void UpdateView(SpecializeInfo info, SpecializeInfo? selectSpecializeInfo, bool showEquip, bool highlight)
    {
        var shown = UserDataStorage.SpecializeInfo.Value.GetLearnSpecializeInfo(info) ?? info;
        var (row, isNew) = (shown.Data, IndicatorManager.SpecializeIndicatorInformation.HasGetNewSpecialSkillBySpecializeInfo(shown));
        // Must come before the lines below: the overload clears the info, the marker, the level
        // text and the equip mark, and would wipe what they set.
        UpdateView(row.IconName, shown.Locked, row.LevelLimit, highlight, showOpenLevel: shown.Locked);
        SpecializeInfoData = shown;
        // Compared by reference, so the selected info has to come from the same Init of the state
        // as the shown one.
        UpdateSelectedMarker(shown == selectSpecializeInfo);
        m_SkillNameText.Write(row.Name);
        // The number counts reinforcements, not levels: level 1 shows none, and level 3 shows 2.
        m_SkillLevelText.WriteOrHide(row.Level > 1 ? TextEnum.REPUTATION_UI_NUMBER_FORMAT.Text(row.Level - 1) : null);
        m_EquipMark.Active = showEquip && shown.Activated;
        // Replaces the state that the overload has set, so that new and locked can show together.
        SetIndicatorState((isNew ? IndicatorState.New : IndicatorState.No) | (shown.Locked ? IndicatorState.Lock : IndicatorState.No));
    }

    /// <summary>
    /// Draws without a specialisation, as for a bare slot. SpecializeInfoData becomes null, so a
    /// click on it carries nothing, and a locked one gets no highlight.
    /// </summary>
    public void UpdateView(string sprite, bool locked, int openLevel, bool highlight, bool showOpenLevel)
    {
        (SpecializeInfoData, Highlight, m_EquipMark.Active) = (null, highlight && !locked, false);
        m_SkillIconImage.ShowSkill(sprite.Length > 0 ? sprite : EmptyIcon, locked);
        m_SkillLevelText.ShowIf(false);
        UpdateSelectedMarker(false);
        m_limmitLevelText.WriteOrHide(showOpenLevel ? TextEnum.AWAKEN_SYSTEM_MSG_10.Text(openLevel) : null);
        SetIndicatorState(locked ? IndicatorState.Lock : IndicatorState.No);
    }

    /// <summary>
    /// The 0 is not shown anywhere, since the text for the opening level is switched off.
    /// </summary>
    public void UpdateEmptyWeaponSpecializeView() => UpdateView("", locked: true, 0, highlight: false, showOpenLevel: false);

    public void UpdateSelectedMarker(bool active) => m_SelectedMarker.ShowIf(active);
}
