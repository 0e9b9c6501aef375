/*
 * Lists active or passive skills and shows the selected one's level beside the next, with buttons
 * to raise and lower it. UI_SkillListPanel keeps the list and the selected index,
 * UI_SkillLevelPanel adds the detail and the level changes, and the two concrete panels supply the
 * collection, the lowest level and the table rows. A click stores the index and redraws through
 * UpdateView. A level change is built as a proposed preset and handed to Model.ApplyToServer; the
 * panel does not alter its own display for it.
 */
using Engine;

/// <summary>A panel of the skill window with a list of skills, of which one may be selected.</summary>
public abstract class UI_SkillListPanel : BComponent, ISkillPanel
{
    /// <summary>
    /// Until WhenStarted has set up the scroll view, UpdateView does nothing, so an early call does
    /// no harm.
    /// </summary>
    private bool m_Started;
    /// <summary>
    /// The index of a skill, not its row in the list.
    /// </summary>
    protected int m_SelectedSkillIndex = Skill.INVALID_SKILL_INDEX;

    public UI_ScrollViewTemplate m_ScrollView;

    protected static SkillModel Model => SkillModel.m_Model;

    /// <summary>The indices of the skills, in the order of the list.</summary>
    protected virtual List<int> Listed => Model.ActiveSkills.m_TotalSkills.ConvertAll(static skill => skill.Index);

    public void UpdateView(int panelIndex)
    {
        if (!m_Started)
            return;

        // Goes before the rows, because it may select the first skill, and each row compares
        // itself with the selection to draw its highlight.
        UpdateDetail();
        m_ScrollView.Resize(Listed.Count);
        m_ScrollView.UpdateRect(true);
    }

    public abstract void btnSkill_Click(int skillIndex);

    /// <summary>Draws what stands beside the list.</summary>
    protected abstract void UpdateDetail();

    protected abstract void lstSkill_UpdateView(int uiIndex, int dataIndex);

    protected override void WhenStarted()
    {
        m_ScrollView.Initialize();
        m_ScrollView.SetUpdateRectDelegate(lstSkill_UpdateView);
        // The click brings a row number, which is turned into a skill index through the list as it
        // is at that moment.
        m_ScrollView.SetOnClickSlot((row, _) => btnSkill_Click(Listed[row]));
        // Must be set before the call below, which would otherwise return at once.
        m_Started = true;
        UpdateView(0);
    }
}

/// <summary>Shows a skill's level beside the next one, and raises and lowers it.</summary>
public abstract class UI_SkillLevelPanel : UI_SkillListPanel
{
    [Record]
    public sealed class Information
    {
        public Image m_ImageSkill = null!, m_ImageLock = null!;
        public Label m_TextName = null!, m_TextDec = null!, m_TextLevel = null!;
    }

    [Record]
    public sealed class LevelButtons
    {
        public SceneObject m_ButtonLevelup = null!, m_ButtonLeveldown = null!, m_ButtonLevelupDisable = null!, m_ButtonLeveldownDisable = null!;
    }

    /// <summary>An active or a passive skill as the character has it.</summary>
    protected sealed record Entry(string Name, string Description, string Icon, int Level, int MaxLevel, bool IsEnabled);

    /// <summary>One level of a skill.</summary>
    protected sealed record Step(int Index, int SP, string Description, int? CoolDown);

    public Information m_Information = new();
    public SkillLevelColumn m_Descriptions_Current, m_Descriptions_Next;
    public LevelButtons m_LevelButtons = new();
    public Label m_TextCost;
    public UI_Skill_SkillOptionSetView m_SkillOptionSetView;

    /// <summary>The level that a skill has without any point.</summary>
    protected abstract int LowestLevel { get; }

    /// <summary>
    /// Null when the selected index is not among the skills, as before the first selection.
    /// </summary>
    protected abstract Entry? Selected { get; }

    public override void btnSkill_Click(int skillIndex)
    {
        m_SelectedSkillIndex = skillIndex;
        UpdateView(0);
    }

    public void btnLevelup_Click() => Levelup(+1);

    public void btnLeveldown_Click() => Levelup(-1);

    public void Levelup(int delta)
    {
        // Gives up while the preset packet is locked, without a selection, or outside the range.
        // With a maximum of 10, +1 at level 10 makes 11 and ends here; -1 at level 1 makes 0,
        // which passes for passive skills and not for active ones.
        if (PacketLock<CS_CharacterSetSkillPreset>.IsLock || Selected is not { } skill || skill.Level + delta is var level && (level < LowestLevel || level > skill.MaxLevel))
            return;

        var step = StepOf(level);
        // Points are checked for raising alone. A missing row counts as too dear, so a raise never
        // proposes a null step.
        if (delta > 0 && !CanAfford(step))
            SkillLooks.ShowUnlessBusy(TextEnum.MESSAGE_UI_SkillLevelup_01.Text());
        else
            Model.ApplyToServer(Propose(step));
    }

    /// <summary>
    /// Each button has a disabled twin, and exactly one of the two is active.
    /// </summary>
    public void SetLevelButtonUp(bool value) => (m_LevelButtons.m_ButtonLevelup.Active, m_LevelButtons.m_ButtonLevelupDisable.Active) = (value, !value);

    public void SetLevelButtonDown(bool value) => (m_LevelButtons.m_ButtonLeveldown.Active, m_LevelButtons.m_ButtonLeveldownDisable.Active) = (value, !value);

    public void UpdateViewSkillInfo()
    {
        if (Selected is not { } skill)
            return;

        // Null at the highest level, which disables the raise button and empties the cost through
        // the checks below.
        var next = skill.Level < skill.MaxLevel ? StepOf(skill.Level + 1) : null;
        ShowHead(skill);
        SetLevelButtonUp(skill.IsEnabled && CanAfford(next));
        SetLevelButtonDown(skill.Level > LowestLevel);
        m_TextCost.Write(skill.IsEnabled && next is not null ? TextEnum.SkillCost.Text(next.SP) : "", SkillLooks.RedIf(!CanAfford(next)));
        ShowColumns(skill);
        ShowOptions(skill);
    }

    /// <summary>Of the selected skill; null for a level that it does not have.</summary>
    protected abstract Step? StepOf(int level);

    /// <summary>The current preset with the selected skill at that level, or forgotten.</summary>
    protected abstract SkillPreset Propose(Step? step);

    /// <summary>
    /// Level 0 stands for a skill that is not enabled, whatever level its entry has.
    /// </summary>
    protected virtual void ShowOptions(Entry skill) => m_SkillOptionSetView.UpdateView(m_SelectedSkillIndex, skill.IsEnabled ? skill.Level : 0);

    protected override void UpdateDetail()
    {
        // Replaces a selection that is no longer found by the first skill of the list. If the list
        // is empty, nothing is selected and the detail keeps its last drawing.
        if (Selected is null && Listed is [var first, ..])
            m_SelectedSkillIndex = first;
        UpdateViewSkillInfo();
    }

    /// <summary>
    /// A comparison with null is false, so no step means not affordable. A cost equal to the points
    /// left is affordable: 3 of 3 passes.
    /// </summary>
    private static bool CanAfford(Step? step) => step?.SP <= Model.RemainPoint;

    private void ShowHead(Entry skill)
    {
        var head = m_Information;
        (head.m_TextName.Text, head.m_TextDec.Text) = (skill.Name, skill.Description);
        head.m_ImageSkill.ShowSkill(skill.Icon, locked: !skill.IsEnabled);
        head.m_ImageLock.ShowIf(!skill.IsEnabled);
        if (skill.IsEnabled)
            head.m_TextLevel.Write(SkillLooks.Level(skill.Level, skill.MaxLevel), SkillLooks.Green);
        else
            head.m_TextLevel.Write(TextEnum.MESSAGE_UI_SkillSelectListItem_01.Text(), SkillLooks.Red);
    }

    private void ShowColumns(Entry skill)
    {
        if (skill.IsEnabled)
            Show(m_Descriptions_Current, skill.Level, Color.White, TextEnum.MESSAGE_UI_SkillPassive_09, Color.White);
        else
            m_Descriptions_Current.ShowNote(TextEnum.MESSAGE_UI_SkillSelectListItem_01, SkillLooks.Red);
        // A skill that is not enabled shows level 1 as its next. At level 10 of 10 the next would
        // be 11, so the note takes its place.
        Show(m_Descriptions_Next, skill.IsEnabled ? skill.Level + 1 : 1, SkillLooks.Orange, TextEnum.MESSAGE_UI_SkillLevelup_09, SkillLooks.Red);

        void Show(SkillLevelColumn column, int level, Color color, TextEnum otherwise, Color otherColor)
        {
            // The range is tested first, and a level within it that has no row gets the note as
            // well.
            if (level <= skill.MaxLevel && StepOf(level) is { } step)
                column.ShowLevel(SkillLooks.Level(level, skill.MaxLevel), color, step.Description, step.CoolDown);
            else
                column.ShowNote(otherwise, otherColor);
        }
    }
}

/// <summary>What one level of a skill does.</summary>
public sealed class SkillLevelColumn : BComponent
{
    public Label m_TextLevel, m_TextCooltime, m_TextEffect;

    public void ShowLevel(string level, Color color, string? effect, int? coolDown)
    {
        m_TextLevel.Write(level, color);
        m_TextEffect.WriteOrHide(effect);
        // Null hides the cooldown, as passive skills need, while a cooldown of 0 is still
        // formatted.
        m_TextCooltime.WriteOrHide(coolDown is { } seconds ? TextEnum.UI_SKILLACTIVEPANEL_SEC_FORMAT.Text(seconds) : null);
    }

    /// <summary>Says why there is no level.</summary>
    public void ShowNote(TextEnum note, Color color) => ShowLevel(note.Text(), color, null, null);
}

public sealed class UI_SkillActivePanel : UI_SkillLevelPanel
{
    public ScrollArea m_SkillInfoScrollRect;
    public SceneObject m_NoOptions;
    public UI_Skill_ActiveSkillOptionSpecializeSetView m_SkillOptionSpecializeSetView;

    private static SkillModel.ActiveSkillCollection Skills => Model.ActiveSkills;

    /// <summary>
    /// An active skill cannot be lowered to level 0, so Propose is not asked to forget one and
    /// counts on having a step.
    /// </summary>
    protected override int LowestLevel => 1;

    protected override Entry? Selected => Skills.GetActiveSkill(m_SelectedSkillIndex) is { } skill
        ? new(skill.Name, skill.Description, skill.Icon, Skills.GetActiveSkillLevelData(skill.Index).Level, skill.MaxLevel, Skills.m_EnableIndices.Contains(skill.Index))
        : null;

    public override void btnSkill_Click(int skillIndex)
    {
        base.btnSkill_Click(skillIndex);
        // Resets the scroll position on a click alone, so a redraw after a level change leaves the
        // reader's place as it is.
        m_SkillInfoScrollRect.Position = new(0, 1);
    }

    protected override void lstSkill_UpdateView(int uiIndex, int dataIndex)
    {
        // The skills and their level data are parallel lists, read with the same dataIndex.
        var skill = Skills.m_TotalSkills[dataIndex];
        m_ScrollView.GetSlotByIndexUI<UI_SkillLevelupListItem>(uiIndex)!.UpdateView(
            skill, Skills.m_TotalSkillLevelDatas[dataIndex], Skills.GetSlotIndexAtSkillIndex(skill.Index), !Skills.m_EnableIndices.Contains(skill.Index), skill.Index == m_SelectedSkillIndex);
    }

    protected override Step? StepOf(int level) =>
        SkillDataTable.instance.GetSkillLevelData(m_SelectedSkillIndex, level) is { IsNotNull: true } row ? new(row.Index, row.SP, row.Description, row.CoolDown) : null;

    /// <summary>
    /// A skill that already has an entry in the preset is changed at its position; a position below
    /// 0 means that it has none, and one is added.
    /// </summary>
    protected override SkillPreset Propose(Step? step) => Skills.IndexAtEnhanceActiveSkillIndex(m_SelectedSkillIndex) is >= 0 and var position
        ? Skills.SetEnhanceActiveSkill(position, step!.Index)
        : Skills.AddEnhanceActiveSkill(m_SelectedSkillIndex, step!.Index);

    protected override void ShowOptions(Entry skill)
    {
        // A group above 0 means that the skill has options; otherwise the note for no options is
        // shown.
        var hasOptions = SkillOptionUtil.GroupOf(E_SKILL_WORK_TYPE.ACTIVE, m_SelectedSkillIndex) > 0;
        m_NoOptions.Active = !hasOptions;
        m_SkillOptionSpecializeSetView.ShowIf(skill.IsEnabled && hasOptions);
        if (skill.IsEnabled)
            m_SkillOptionSpecializeSetView.UpdateView(m_SelectedSkillIndex);
        // Brings the option stats to the level on display before the base method draws the option
        // set.
        SkillOptionUtil.Set?.UpdateActiveSkillStatsIfLevelChanges(m_SelectedSkillIndex, skill.IsEnabled ? skill.Level : 0);
        base.ShowOptions(skill);
    }
}

public sealed class UI_SkillPassivePanel : UI_SkillLevelPanel
{
    private static SkillModel.PassiveSkillCollection Skills => Model.PassiveSkills;

    /// <summary>
    /// Level 0 is a passive skill without points, so the lower button still works at level 1.
    /// </summary>
    protected override int LowestLevel => 0;

    protected override List<int> Listed => Skills.Skills_Passive.ConvertAll(static skill => skill.Index);

    protected override Entry? Selected => Skills.GetSkill(m_SelectedSkillIndex) is { } skill
        ? new(skill.Name, skill.Description, skill.Icon, skill.Level, skill.MaxLevel, Skills.EnableIndices_Passive.Contains(skill.Index))
        : null;

    protected override void lstSkill_UpdateView(int uiIndex, int dataIndex)
    {
        var skill = Skills.Skills_Passive[dataIndex];
        // A skill without an entry in SkillOpenLevel is passed 0.
        m_ScrollView.GetSlotByIndexUI<UI_SkillPassiveListItem>(uiIndex)!.UpdateView(
            skill, !Skills.EnableIndices_Passive.Contains(skill.Index), skill.Index == m_SelectedSkillIndex, Skills.SkillOpenLevel.GetValueOrDefault(skill.Index));
    }

    /// <summary>
    /// Passive steps carry no cooldown, so the column hides that line.
    /// </summary>
    protected override Step? StepOf(int level) =>
        SkillDataTable.instance.GetSkillPassiveLevelData(m_SelectedSkillIndex, level) is { } row ? new(row.Index, row.SP, row.Description, null) : null;

    /// <summary>
    /// Lowering from level 1 asks for level 0; where that has no row the step is null, and the
    /// skill's entry is removed instead of updated.
    /// </summary>
    protected override SkillPreset Propose(Step? step) =>
        step is null ? Skills.RemoveEnhanceData(m_SelectedSkillIndex) : Skills.UpdateEnhanceData(m_SelectedSkillIndex, step.Index);
}
