/// <summary>The red dot of the skills: points are left that can be spent now, or an open slot is empty that a skill could take.</summary>
public sealed class SkillIndicatorInformation() : IndicatorInformation(IndicatorTarget.Skill, E_CONTENT_TYPE.SKILL)
{
    /// <summary>
    /// Kept from the last Recompute; the readers below do not look at the preset again.
    /// </summary>
    private bool m_HasEmptySkillSlot;

    /// <summary>The points that are left raise a skill of that kind.</summary>
    public bool CanRaiseActive { get; private set; }

    /// <inheritdoc cref="CanRaiseActive"/>
    public bool CanRaisePassive { get; private set; }

    /// <summary>
    /// Raised at the end of each completed Recompute, even when no flag has changed.
    /// </summary>
    public XAction OnNeedToCheckEmptySlot { get; } = new();

    public bool HasUnusedSkillPoint() => CanRaiseActive || CanRaisePassive;

    public bool HasEmptySkillSlot() => m_HasEmptySkillSlot;

    public void CheckIndicatorState() => SetIndicatorState(HasUnusedSkillPoint() || m_HasEmptySkillSlot ? IndicatorState.Attention : IndicatorState.No);

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        WhileLoggedIn.Listen(characterObjectData.LevelChanged, (_, _) => Recompute(characterObjectData));
        WhileLoggedIn.Add(CharacterManager.instance.OnChanged_CharacterSkillPreset, Recompute);
        // The two subscriptions only report later changes, so the state at login is worked out
        // once here.
        Recompute(characterObjectData);
    }

    private void Recompute(CharacterObjectData character)
    {
        // The preset event can name another character, whose points must not drive this dot.
        if (character != CharacterObjectData)
            return;

        var (preset, points) = (character.Preset.SkillPreset, character.SkillPointInfo);
        var model = SkillModel.m_Model;
        // Must come first: CanLevelup and m_EnableIndices read the lists that Init fills.
        model.Init();
        // With 10 free and 5 paid points and 12 used, 3 are left.
        var left = points.freeSkillPoint + points.paidSkillPoint - preset.usedSkillPoint;
        (CanRaiseActive, CanRaisePassive) = (model.ActiveSkills.CanLevelup(left), model.PassiveSkills.CanLevelup(left));
        // Needs both an opened skill that sits in no slot and an empty slot (index 0) whose
        // opening level is reached. Without a Record the level comparison is false, so the slot
        // counts as closed.
        m_HasEmptySkillSlot = model.ActiveSkills.m_EnableIndices.Any(static skill => SkillModel.m_Model.ActiveSkills.GetSlotIndexAtSkillIndex(skill) < 0)
            && preset.charSlotSkillArr!.Index().Any(slot => slot.Item.index == 0 && character.Level >= character.Record?.GetSkillSlotOpenLevel(slot.Index));
        OnNeedToCheckEmptySlot.DoEach();
        CheckIndicatorState();
    }
}
