/// <summary>The red dot of the skills: points are left that can be spent now, or an open slot is empty that a skill could take.</summary>
public sealed class SkillIndicatorInformation() : IndicatorInformation(IndicatorTarget.Skill, E_CONTENT_TYPE.SKILL)
{
    private bool m_HasUnusedSkillPoint, m_HasEmptySkillSlot, m_IsMaxLevelPassive;

    public XAction OnNeedToCheckEmptySlot { get; } = new();

    public bool HasUnusedSkillPoint() => m_HasUnusedSkillPoint;

    public bool HasEmptySkillSlot() => m_HasEmptySkillSlot;

    public bool HasMaxLevelPassive() => m_IsMaxLevelPassive;

    public void CheckIndicatorState() => SetIndicatorState(m_HasUnusedSkillPoint || m_HasEmptySkillSlot ? IndicatorState.Attention : IndicatorState.No);

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        WhileLoggedIn.Listen(characterObjectData.LevelChanged, (_, _) => Recompute(characterObjectData));
        WhileLoggedIn.Add(CharacterManager.instance.OnChanged_CharacterSkillPreset, Recompute);
        Recompute(characterObjectData);
    }

    private static bool ArePassivesComplete(CharacterObjectData character, SkillInfo[] learned) =>
        learned.Length > 0 && CharacterStatusDataTable.instance.GetItem_MaxLevel(character.CharacterTableIndex) is { IsNotNull: true } last
        && learned.Length == last.CountAvailablePassiveSkillIndices()
        && learned.All(static skill => SkillDataTable.instance.GetSkillPassiveLevelData(skill.levelIndex) is { } row && row.Level == SkillDataTable.instance.GetSkillPassive(skill.index)?.MaxLevel);

    private void Recompute(CharacterObjectData character)
    {
        if (character != CharacterObjectData)
            return;

        var (preset, points) = (character.Preset.SkillPreset, character.SkillPointInfo);
        var model = SkillModel.m_Model;
        model.Init();
        var left = points.freeSkillPoint + points.paidSkillPoint - preset.usedSkillPoint;
        m_HasUnusedSkillPoint = left > 0 && (model.ActiveSkills.CanLevelup(left) || model.PassiveSkills.CanLevelup(left));
        m_IsMaxLevelPassive = ArePassivesComplete(character, preset.enhancePassiveSkillArr ?? []);
        m_HasEmptySkillSlot = model.ActiveSkills.m_EnableIndices.Any(static skill => SkillModel.m_Model.ActiveSkills.GetSlotIndexAtSkillIndex(skill) < 0)
            && preset.charSlotSkillArr!.Index().Any(slot => slot.Item.index == 0 && character.Level >= character.Record?.GetSkillSlotOpenLevel(slot.Index));
        OnNeedToCheckEmptySlot.DoEach();
        CheckIndicatorState();
    }
}
