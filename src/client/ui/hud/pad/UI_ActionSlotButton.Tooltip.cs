/*
 * Shows the tooltip of the slot's skill once a press has lasted long enough. UpdateCoolTime runs
 * CheckDownEvent, which ends the hold and lets ShowTooltip resolve the slot code to a tooltip
 * position and, through FindSkill, to a skill with its level data. FindSkill and
 * FindSpecialization also serve OnStateAdded, so a change to them affects which links light up.
 */
using Engine;
using Code = GameCommand.Button;
using TooltipType = UI_PlayActionButtons.SkillTooltipPositionClassType;

public sealed partial class UI_ActionSlotButton
{
    /// <summary>
    /// The siege and chain slots count too. This choice also decides which slots can light links
    /// and which keep the player's own skill while boarding.
    /// </summary>
    private bool IsSpecialization => m_slotActionCode is Code.Specialize1 or Code.Specialize2 or Code.Specialize3 or Code.SpecializeSiege
        or Code.SpecializeChain1 or Code.SpecializeChain2 or Code.SpecializeChain3;

    /// <summary>
    /// Skill4 and Skill5 share one position. A code without a position, such as Skill6, gives null
    /// and ShowTooltip shows nothing.
    /// </summary>
    private TooltipType? Tooltip => m_slotActionCode switch
    {
        Code.Skill1 => TooltipType.Tooltip_UI_Skill1,
        Code.Skill2 => TooltipType.Tooltip_UI_Skill2,
        Code.Skill3 => TooltipType.Tooltip_UI_Skill3,
        Code.Skill4 or Code.Skill5 => TooltipType.Tooltip_UI_Skill4,
        Code.Evasion => TooltipType.Tooltip_UI_Dodge,
        Code.AwakenTransform => TooltipType.Tooltip_UI_Awaken_Transform,
        Code.Specialize1 => TooltipType.Tooltip_UI_AttributeSkill_1,
        Code.Specialize2 => TooltipType.Tooltip_UI_AttributeSkill_2,
        Code.Specialize3 => TooltipType.Tooltip_UI_AttributeSkill_3,
        Code.SpecializeSiege => TooltipType.Tooltip_UI_SiegeWar_AttributeSkill,
        Code.SpecializeChain1 => TooltipType.Tooltip_UI_AttributeChainSkill_1,
        Code.SpecializeChain2 => TooltipType.Tooltip_UI_AttributeChainSkill_2,
        Code.SpecializeChain3 => TooltipType.Tooltip_UI_AttributeChainSkill_3,
        _ => null,
    };

    /// <summary>
    /// Without a record for this level data, the skill's own name and text are shown instead.
    /// </summary>
    public static void ShowSpecializationTooltip(Skill skill, SkillLevelDataBlock.Handle levelData, TooltipType type)
    {
        if (FindSpecialization(levelData) is { } specialization)
            SkillTooltipManager.instance.Show(0, levelData.CoolDown, specialization.Name, specialization.Desc, type);
        else
            ShowSkillTooltip(0, skill, levelData, type);
    }

    public bool CanUseTooltip() => !IsAttack;

    private void CheckDownEvent()
    {
        // The order counts, because EndIfLong has a side effect: once the time is reached it ends
        // the hold, so that the release is no longer a tap. This happens before pre-play is
        // tested, so a long press sends no skill there either.
        if (CanUseTooltip() && m_hold.EndIfLong() && !GameAppPrePlay.IsPrePlay)
            ShowTooltip();
    }

    private void ShowTooltip()
    {
        if (Tooltip is not { } type || FindSkill(out var levelData) is not { } skill)
            return;

        if (IsSpecialization)
            ShowSpecializationTooltip(skill, levelData, type);
        else
            ShowSkillTooltip(m_slotActionCode == Code.Evasion ? -1 : levelData.Level, skill, levelData, type);
    }

    /// <summary>
    /// The skill's description comes first, and that of its level follows on a second, coloured
    /// line.
    /// </summary>
    private static void ShowSkillTooltip(int level, Skill skill, SkillLevelDataBlock.Handle levelData, TooltipType type) =>
        SkillTooltipManager.instance.Show(level, levelData.CoolDown, skill.Name, $"{skill.Description}\n<color=#FF8B01FF>{levelData.Description}</color>", type);

    /// <summary>The skill in this slot: that of the boarded object while the player is on one. Null without its level data.</summary>
    private Skill? FindSkill(out SkillLevelDataBlock.Handle levelData)
    {
        levelData = default;
        if (!Player.Exists())
            return null;

        // Specialisations are looked up on the player even while boarding, and other slots on the
        // boarded object.
        var isBoarding = !IsSpecialization && Player.CompareAIState(AIStateTypes.ControllableObjectBoarding);
        LivingObject? actor = isBoarding ? ControllableObjectManager.instance.PlayerControllableObject : Player;
        if (!actor.Exists() || actor.Controllers?.ActiveSkillController is not { } skills || SkillOf(skills) is not { } skill)
            return null;

        levelData = skills.GetSkillLevelDataBySkillIndex(skill.Index);
        return levelData.IsNotNull ? skill : null;
    }

    /// <summary>
    /// Chain skills are found by position, so SpecializeChain2 takes element 1, and a list with
    /// only one entry gives null. Slots without a case of their own go through SkillType.
    /// </summary>
    private Skill? SkillOf(ActiveSkillController skills) => m_slotActionCode switch
    {
        Code.Evasion => skills.SkillEvade,
        Code.AwakenTransform => skills.SkillAwakenTransform,
        Code.SpecializeChain1 => skills.SkillSpecializeChain.ElementAtOrDefault(0),
        Code.SpecializeChain2 => skills.SkillSpecializeChain.ElementAtOrDefault(1),
        Code.SpecializeChain3 => skills.SkillSpecializeChain.ElementAtOrDefault(2),
        _ => skills.GetSkillByActiveSkilllType(SkillType),
    };

    /// <summary>
    /// Matches by the index of the level data, not by the skill, so it finds the record that
    /// belongs to exactly this level. The first match wins.
    /// </summary>
    private static SpecializeData? FindSpecialization(SkillLevelDataBlock.Handle levelData)
    {
        foreach (var info in UserDataStorage.SpecializeInfo.Value.GetAllInfo())
        {
            if (info.Data.ActiveSkillLevelIndex == levelData.Index)
                return info.Data;
        }
        return null;
    }
}
