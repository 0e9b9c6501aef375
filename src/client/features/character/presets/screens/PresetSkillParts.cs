/*
 * Shows the active and passive skills of a character's preset and describes one of each. The
 * shared base drives the redraw: UpdateView empties the passive list, lets the subclass fill its
 * icons and that list for the selected character, then settles which skill is selected in each
 * half. A click changes only the remembered selection and redraws its own half, so the subclasses
 * handle no clicks. One subclass reads the preset's skill slots and the skill model; the other
 * reads the stored specialisations and, for the weapon, the live player.
 */
using Engine;

/// <summary>A row of active skills and a list of passive ones. One of each is selected and described.</summary>
public abstract class UI_PresetPartBase : UI_PresetPart
{
    /// <summary>
    /// The skill objects themselves are remembered, not their positions, so a selection survives a
    /// rebuild in which the same object moves to another slot. Null means that nothing can be
    /// described.
    /// </summary>
    private object? m_SelectedActiveSkill, m_SelectedPassiveSkill;

    public UI_PresetSkillDescription m_SelectedActiveSkillDescription, m_SelectedPassiveSkillDescription;
    public UI_ScrollViewTemplate m_PassiveSkillScollView;

    /// <summary>Null is an empty slot.</summary>
    protected List<object?> PassiveSkills { get; } = [];

    /// <summary>The slots of the list that follow those.</summary>
    protected int LockedPassiveCount { get; set; }

    /// <summary>In the order in which they stand in for a selection that is gone.</summary>
    protected abstract IEnumerable<UI_PresetSkillIcon> ActiveIcons { get; }

    /// <summary>
    /// Runs before the active selection is settled, because that step reads the icons' SkillInfo
    /// and IsEmpty. It is skipped when no character is selected.
    /// </summary>
    protected abstract void BuildActiveSkill(CharacterObjectData character);

    /// <summary>
    /// Appends to PassiveSkills, which UpdateView has just emptied; calling it alone would add the
    /// skills a second time.
    /// </summary>
    protected abstract void BuildPassiveSkill();

    protected override void WhenStarted()
    {
        foreach (var icon in ActiveIcons)
            icon.m_OnClickSlot = _ => OnClickActiveSkill(icon);
        // The index counts through the locked slots too, which lie past the end of PassiveSkills.
        // With three entries and two locked slots, index 4 yields null and the click changes
        // nothing.
        m_PassiveSkillScollView.SetOnClickSlot((index, _) => OnClickPassiveSkill(PassiveSkills.ElementAtOrDefault(index)));
    }

    protected override void UpdateView()
    {
        PassiveSkills.Clear();
        if (Selected is { } character)
        {
            BuildActiveSkill(character);
            BuildPassiveSkill();
        }
        UpdateSelectedActiveSkill();
        CheckPreSelectedPassiveSkill();
        UpdateSelectedPassiveSkill();
    }

    private void OnClickActiveSkill(UI_PresetSkillIcon icon)
    {
        // An empty icon has no skill to give, so the former selection stays.
        m_SelectedActiveSkill = icon.SkillInfo ?? m_SelectedActiveSkill;
        UpdateSelectedActiveSkill();
    }

    private void OnClickPassiveSkill(object? skill)
    {
        m_SelectedPassiveSkill = skill ?? m_SelectedPassiveSkill;
        UpdateSelectedPassiveSkill();
    }

    private void UpdateSelectedActiveSkill()
    {
        // False sorts before true, so the descending order puts the icon with the remembered skill
        // first. The sort is stable: the rest keep the order of ActiveIcons, and if the remembered
        // skill is gone the first filled icon is taken. With slots empty, A, B and C remembered, A
        // is chosen. With no filled icon the result is null.
        var chosen = ActiveIcons.Where(static icon => !icon.IsEmpty).OrderByDescending(icon => icon.SkillInfo == m_SelectedActiveSkill).FirstOrDefault();
        foreach (var icon in ActiveIcons)
            icon.SetSelectedMarker(icon == chosen);
        (m_SelectedActiveSkill, var level) = chosen.Exists() ? (chosen.SkillInfo, chosen.SkillLevel) : (null, 0);
        // Takes the skill from the chosen icon, not from the click, so the description and the
        // marker cannot disagree. Without a chosen icon it receives null and level 0.
        m_SelectedActiveSkillDescription.SetSkillInfo(m_SelectedActiveSkill, level);
    }

    /// <summary>
    /// Keeps the passive selection while it is still listed, else falls back to the first slot that
    /// is not empty, or to null. It must run after the list is rebuilt and before the list is
    /// drawn.
    /// </summary>
    private void CheckPreSelectedPassiveSkill()
    {
        if (m_SelectedPassiveSkill is null || !PassiveSkills.Contains(m_SelectedPassiveSkill))
            m_SelectedPassiveSkill = PassiveSkills.Find(static skill => skill is not null);
    }

    private void UpdateSelectedPassiveSkill()
    {
        // Locked slots are appended behind the real entries, which keeps an entry's index equal to
        // its place in PassiveSkills; the click handler relies on that. The null test keeps empty
        // slots unmarked when the selection is null as well.
        m_PassiveSkillScollView.SetData(PassiveSkills
            .Select(skill => new UI_PresetSkillIcon.Entry(skill, IsLocked: false, IsSelected: skill is not null && skill == m_SelectedPassiveSkill))
            .Concat(Enumerable.Repeat(new UI_PresetSkillIcon.Entry(null, IsLocked: true, IsSelected: false), LockedPassiveCount)));
        m_SelectedPassiveSkillDescription.SetSkillInfo(m_SelectedPassiveSkill, 0);
    }
}

/// <summary>The skills in the preset's slots, and the passive ones that it has learned.</summary>
public sealed class UI_PresetSkillPart : UI_PresetPartBase
{
    public UI_PresetActiveSkillIcon[] m_ActiveSkillIcons = [];
    public UI_ButtonState m_SkillMenuButton;

    protected override IEnumerable<UI_PresetSkillIcon> ActiveIcons => m_ActiveSkillIcons;

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        WhileShown.Bind(IndicatorTarget.Skill, m_SkillMenuButton.SetIndicatorState);
    }

    protected override void BuildActiveSkill(CharacterObjectData character)
    {
        SkillModel.m_Model.ActiveSkills.Init();
        foreach (var (i, icon) in m_ActiveSkillIcons.Index())
        {
            // More icons than slots is allowed: an icon past the end of the array gets the default
            // value instead of an index error.
            var slot = character.Preset.SkillPreset.charSlotSkillArr!.ElementAtOrDefault(i);
            icon.SetSkillInfo(SkillDataTable.instance.GetSkill((int)slot.index), SkillDataTable.instance.GetSkillLevelData((int)slot.levelIndex));
            // A slot that opens at level 10 is locked at 9 and open at 10. Without a Record the
            // comparison is with null, which is false, so the icon is not locked.
            icon.IsLocked = character.Level < character.Record?.GetSkillSlotOpenLevel(i);
        }
    }

    protected override void BuildPassiveSkill()
    {
        var model = SkillModel.m_Model.PassiveSkills;
        model.Init();
        // Read after Init. Skills whose index is not enabled are left out here and come back only
        // as a number of locked slots.
        var open = model.Skills_Passive.FindAll(skill => model.EnableIndices_Passive.Contains(skill.Index));
        // An enabled skill of level 0 becomes an empty slot, and the stable sort moves those to
        // the end. Levels 2, 0, 1 give the first skill, the third skill, then null.
        PassiveSkills.AddRange(open.Select(static skill => skill.Level > 0 ? skill : null).OrderBy(static skill => skill is null));
        // With eight passive skills of which five are enabled, three locked slots follow.
        LockedPassiveCount = model.Skills_Passive.Count - open.Count;
    }
}

/// <summary>The preset's specialisations: those in slots, the weapon's, the chained ones and the passive ones.</summary>
public sealed class UI_PresetSpecializePart : UI_PresetPartBase
{
    /// <summary>Among the specialisation skills of the player's controller.</summary>
    private const int WeaponSlot = 2;

    public UI_PresetSpecializeSkillIcon[] m_ActiveSkillIcons = [], m_ChainSkillIcons = [];
    public UI_PresetWeaponSpecializeIcon m_WeaponSpecializeIcon;
    public SceneObject[] m_ChainClipImageOff = [], m_ChainClipImageOn = [];
    public UI_ButtonState m_SpecializeMenuButton;

    /// <summary>
    /// The weapon's icon stands between the slots and the chain, so it is preferred to a chained
    /// skill as a fallback. Each read builds a new list of the same icon objects, so comparing
    /// icons still works.
    /// </summary>
    protected override IEnumerable<UI_PresetSkillIcon> ActiveIcons => [.. m_ActiveSkillIcons, m_WeaponSpecializeIcon, .. m_ChainSkillIcons];

    private static SpecializeInformation Specializations => UserDataStorage.SpecializeInfo.Value;

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        WhileShown.Bind(IndicatorTarget.Specialize, m_SpecializeMenuButton.SetIndicatorState);
    }

    protected override void BuildActiveSkill(CharacterObjectData character)
    {
        // The level's row decides how many slots are open. If it is missing, the count is 0 and
        // the icons of both groups are locked.
        var level = CharacterStatusDataTable.instance.GetItem(character.CharacterTableIndex, character.Level);
        Fill(m_ActiveSkillIcons, Specializations.ActiveSpecializeSkill, level.IsNull ? 0 : level.SpecializeActiveSkillSlotCount);
        Fill(m_ChainSkillIcons, Specializations.ChainSpecializeSkill, level.IsNull ? 0 : level.SpecializeChainSkillSlotCount);
        // Follows the fill, since it reads IsEmpty. Both image arrays need an entry for each chain
        // icon.
        foreach (var (i, icon) in m_ChainSkillIcons.Index())
            (m_ChainClipImageOff[i].Active, m_ChainClipImageOn[i].Active) = (icon.IsEmpty, !icon.IsEmpty);

        // This skill comes from the player's controller in the scene and not from the character
        // passed in. Without a player or controller the icon is emptied, so that no earlier skill
        // lingers.
        if (CharacterManager.instance.Player is var player && player.Exists() && player.Controllers.ActiveSkillController is { } skills)
            m_WeaponSpecializeIcon.SetSkillInfo(skills.SkillSpecialize.ElementAtOrDefault(WeaponSlot), skills.SkillLevelDataSpecialize.ElementAtOrDefault(WeaponSlot));
        else
            m_WeaponSpecializeIcon.SetEmpty();
    }

    /// <summary>
    /// The pattern also drops null entries. LockedPassiveCount is not set in this class and stays
    /// 0, so its list has no locked slots.
    /// </summary>
    protected override void BuildPassiveSkill() => PassiveSkills.AddRange(Specializations.PassiveSpecializeSkill.Where(static info => info is { Activated: true }));

    /// <summary>
    /// Skill and lock are set independently: with an open count of 2, icons 0 and 1 are open and
    /// those from 2 on are locked, even if a skill is stored there. Slots missing from the array
    /// count as null.
    /// </summary>
    private static void Fill(UI_PresetSpecializeSkillIcon[] icons, SpecializeInfo?[] slots, int openCount)
    {
        foreach (var (i, icon) in icons.Index())
        {
            icon.SetSkillInfo(slots.ElementAtOrDefault(i), 0);
            icon.IsLocked = i >= openCount;
        }
    }
}
