/*
 * Draws the skill entries of the window's lists and the slots of the action pad. UI_SkillRow.Show
 * writes what the rows share; the level rows then add their opening level or state through
 * ShowState, and the select row adds use, description and buttons. These classes keep no skill
 * data: callers pass it to UpdateView, which has to overwrite or hide each part, since a row can
 * be drawn again for another skill. A slot reports clicks with its Index, and its lock image
 * doubles as the flag that blocks them.
 */
using Engine;

/// <summary>A skill in one of the window's lists.</summary>
public abstract class UI_SkillRow : ScrollViewSlot
{
    public Image m_ImageActive, m_ImageSkill, m_ImageLock;
    public Label m_TextName, m_TextLevel;

    protected void Show(string name, string icon, string level, bool locked, bool active)
    {
        (m_TextName.Text, m_TextLevel.Text) = (name, level);
        m_ImageSkill.ShowSkill(icon, locked);
        m_ImageLock.ShowIf(locked);
        m_ImageActive.ShowIf(active);
    }
}

/// <summary>A row that tells the level at which its skill opens, or else what can be done with it.</summary>
public abstract class UI_SkillLevelRow : UI_SkillRow
{
    public SceneObject m_LockBadge;
    public Label m_TextOpenLevel, m_TextState;

    protected void ShowState(bool locked, int openLevel, string state)
    {
        (m_LockBadge.Active, m_TextOpenLevel.Text) = (locked, $"{openLevel}");
        m_TextState.WriteOrHide(locked ? null : state);
    }
}

public sealed class UI_SkillLevelupListItem : UI_SkillLevelRow
{
    public void UpdateView(Skill skill, SkillLevelDataBlock.Handle skillLevelData, int slotIndex, bool locked, bool active)
    {
        Show(skill.Name, skill.Icon, locked ? "" : SkillLooks.Level(skillLevelData.Level, skill.MaxLevel), locked, active);
        ShowState(locked, SkillModel.m_Model.ActiveSkills.m_SkillOpenLevel.GetValueOrDefault(skill.Index),
            (slotIndex < 0 ? TextEnum.UI_SKILLLEVELUPLISTITEM_EQUIP_ENABLE : TextEnum.UI_SKILLLEVELUPLISTITEM_EQUIPED).Text());
    }
}

public sealed class UI_SkillPassiveListItem : UI_SkillLevelRow
{
    public void UpdateView(SkillPassive skill, bool locked, bool active, int openLevel)
    {
        // An open passive at level 0 shows no level but the GET_ENABLE text; at level 3 it shows
        // the level and an empty state.
        Show(skill.Name, skill.Icon, locked || skill.Level == 0 ? "" : SkillLooks.Level(skill.Level, skill.MaxLevel), locked, active);
        ShowState(locked, openLevel, skill.Level == 0 ? TextEnum.UI_SKILLPASSIVELISTITEM_GET_ENABLE.Text() : "");
    }
}

/// <summary>A skill that can be put into a slot, or taken out. Both buttons raise the row's second click.</summary>
public sealed class UI_SkillSelectListItem : UI_SkillRow
{
    /// <summary>States that are shorter go unmentioned.</summary>
    private const int LeastWorkTime = 2;

    public Image m_ImageSpecializeFrame;
    public Label m_TextCooltime, m_TextDescription;
    public Button m_ButtonRegist, m_ButtonRelease;

    public void UpdateView(Skill skill, SkillLevelDataBlock.Handle skillLevelData, int slotIndex, bool locked, bool active)
    {
        var level = skillLevelData;
        // The result can be ignored: ShowUse accepts a null targetor and then leaves out the
        // range, as it does for a radius of 0.
        SkillDataTable.instance.TryGetTargetor(level.Index, out var targetor);
        Show(skill.Name, skill.Icon, locked ? TextEnum.MESSAGE_UI_SkillSelectListItem_01.Text() : SkillLooks.Level(level.Level, skill.MaxLevel), locked, active);
        ShowUse(level.CoolDown, level.ActiveStateWorkTime, level.ActiveTargetType, targetor);
        ShowRest($"{skill.Description}\n<color=#FF8B01FF>{level.Description}</color>", isSpecialization: false, slotIndex, locked);
    }

    public void UpdateView(SpecializeInfo skill, int slotIndex, bool locked, bool active)
    {
        Show(skill.Data.Name, skill.Data.IconName, locked ? TextEnum.MESSAGE_UI_SkillSelectListItem_01.Text() : $"Lv{skill.Data.LevelLimit}", locked, active);
        // Specialisations of other types have no use line, so it is hidden; otherwise a reused row
        // would keep the one of its former skill.
        if (skill.ActiveType == SpecializeActiveType.ActiveSkill)
            ShowUse(skill.Cooldown, skill.ActiveStateWorktime, skill.ActiveTargetType, skill.ActiveTargetor);
        else
            m_TextCooltime.WriteOrHide(null);
        ShowRest(skill.Data.Desc, isSpecialization: true, slotIndex, locked);
    }

    /// <summary>
    /// Must run after Show: NameFor builds on the plain name that Show has just written to
    /// m_TextName. Skipping Show would feed it a name that it had already changed.
    /// </summary>
    private void ShowUse(float coolDown, int workTime, E_TARGETOR target, ActiveSkillTargetor? targetor)
    {
        var line = TextEnum.MESSAGE_UI_SkillSelectListItem_02.Text(coolDown);
        if (workTime >= LeastWorkTime)
            line += $" , {TextEnum.UI_Specialize_worktime.Text(workTime)}";
        if (target != E_TARGETOR.TARGET_NONE && targetor?.Radius > 0)
        {
            line += $" , {TextEnum.UI_Specialize_range.Text(targetor.Radius)}";
            m_TextName.Text = SkillLooks.NameFor(m_TextName.Text, target);
        }
        m_TextCooltime.WriteOrHide(line);
    }

    private void ShowRest(string description, bool isSpecialization, int slotIndex, bool locked)
    {
        m_TextDescription.Text = description;
        m_ImageSpecializeFrame.ShowIf(isSpecialization && !locked);
        // A negative slotIndex means that the skill is in no slot, so -1 offers Regist and 0, the
        // first slot, offers Release; a locked row offers neither.
        m_ButtonRegist.ShowIf(!locked && slotIndex < 0);
        m_ButtonRelease.ShowIf(!locked && slotIndex >= 0);
    }
}

/// <summary>A slot of the action pad.</summary>
public sealed class UI_SkillSelectSlotItem : BComponent
{
    /// <summary>
    /// Sent with each click and used by UI_SkillManagementPanel to index the character's slots, so
    /// it has to match this item's position in m_SkillSlots.
    /// </summary>
    public int Index = -1;
    public Image m_ImageSelected, m_ImageSkill, m_ImageLock;
    [Optional] public SceneObject? m_ImageHighlight;
    public Sprite m_EmptySprite, m_LockedSprite;
    public Label m_TextOpenLevel;

    public XAction<int> OnButtonClick { get; } = new();

    /// <summary>Setting it starts the highlight anew.</summary>
    public bool Highlight
    {
        set
        {
            m_ImageHighlight.ShowIf(false);
            m_ImageHighlight.ShowIf(value);
        }
    }

    public void UpdateView(string sprite, bool empty, bool locked, int openLevel, bool highlight, bool selected)
    {
        Highlight = highlight && !locked;
        m_ImageSelected.ShowIf(selected && !empty && !locked);
        // Locked wins over empty, and the sprite is looked up only when neither holds, so callers
        // may pass an empty name for an empty slot.
        m_ImageSkill.Sprite = locked ? m_LockedSprite : empty ? m_EmptySprite : GameResourceManager.instance.GetSpriteFromPool(sprite);
        m_ImageLock.ShowIf(locked);
        m_TextOpenLevel.WriteOrHide(locked ? TextEnum.MESSAGE_UI_EquipDevelopment_Transcend_02.Text(openLevel) : null);
    }

    public void OnClick()
    {
        if (!m_ImageLock.Owner.Active)
            OnButtonClick.DoEach(Index);
    }
}
