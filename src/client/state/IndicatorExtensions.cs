/// <param name="LockGroupIfLocked">While this member is locked, so is the whole group.</param>
public readonly record struct SubIndicatorTargetInfo(IndicatorTarget IndicatorTarget, bool LockGroupIfLocked = false);

/// <summary>Which red dots a menu shows together.</summary>
public static class IndicatorExtensions
{
    /// <summary>A group that is a member of another stands before it.</summary>
    private static readonly OrderedDictionary<IndicatorTarget, SubIndicatorTargetInfo[]> s_GroupIndicatorInfo = new()
    {
        [IndicatorTarget.PlayerStatus] = [new(IndicatorTarget.CharacterSlotEffect), new(IndicatorTarget.Title)],
        [IndicatorTarget.Battle] =
        [
            new(IndicatorTarget.Arena), new(IndicatorTarget.Conflict), new(IndicatorTarget.Colosseum), new(IndicatorTarget.Dungeon),
            new(IndicatorTarget.DungeonDaily), new(IndicatorTarget.DungeonElite), new(IndicatorTarget.DungeonPartyRaid),
            new(IndicatorTarget.Infiltration), new(IndicatorTarget.EternalSanctum), new(IndicatorTarget.Battlefield),
            new(IndicatorTarget.GuildDungeon), new(IndicatorTarget.CastleWar), new(IndicatorTarget.DimensionRaid),
        ],
        [IndicatorTarget.Inventory] = [new(IndicatorTarget.Equip)],
        [IndicatorTarget.SkillMenu] = [new(IndicatorTarget.Skill, LockGroupIfLocked: true), new(IndicatorTarget.Specialize)],
        [IndicatorTarget.CharacterInfo] = [new(IndicatorTarget.CharacterInfo, LockGroupIfLocked: true)],
        [IndicatorTarget.GuildMenu] = [new(IndicatorTarget.Guild, LockGroupIfLocked: true), new(IndicatorTarget.GuildDungeon)],
        [IndicatorTarget.MainMenu] =
        [
            new(IndicatorTarget.Achieve), new(IndicatorTarget.Artifact), new(IndicatorTarget.CharacterInfo), new(IndicatorTarget.Event),
            new(IndicatorTarget.Friend), new(IndicatorTarget.GuildMenu), new(IndicatorTarget.Mission), new(IndicatorTarget.Rank),
            new(IndicatorTarget.Revenge), new(IndicatorTarget.Reward), new(IndicatorTarget.Rune), new(IndicatorTarget.SkillMenu),
            new(IndicatorTarget.NewReturnMission), new(IndicatorTarget.SeasonEvent),
        ],
        [IndicatorTarget.CharacterMenu] = [new(IndicatorTarget.Skill), new(IndicatorTarget.Specialize), new(IndicatorTarget.Awaken)],
        [IndicatorTarget.ItemMenu] = [new(IndicatorTarget.Inventory), new(IndicatorTarget.Craft), new(IndicatorTarget.SoulItem)],
        [IndicatorTarget.JournalMenu] =
        [
            new(IndicatorTarget.Quest), new(IndicatorTarget.Reward), new(IndicatorTarget.Achieve), new(IndicatorTarget.Story),
        ],
        [IndicatorTarget.AssignmentMenu] =
        [
            new(IndicatorTarget.Mission), new(IndicatorTarget.NewReturnMission), new(IndicatorTarget.GrowthAssignment),
        ],
        [IndicatorTarget.TrainingMenu] =
        [
            new(IndicatorTarget.Pet), new(IndicatorTarget.Rune), new(IndicatorTarget.Artifact), new(IndicatorTarget.Moonstone),
        ],
        [IndicatorTarget.SocialMenu] =
        [
            new(IndicatorTarget.Friend), new(IndicatorTarget.Rank), new(IndicatorTarget.Guild), new(IndicatorTarget.Plaza), new(IndicatorTarget.Revenge),
        ],
    };

    /// <summary>
    /// Hands out the dictionary itself, not an enumerator or a copy, so a change made by a caller
    /// would hold for everyone. Walking it follows the order of insertion, and IndicatorManager
    /// depends on that: Inventory is combined before ItemMenu, which reads its result. If ItemMenu
    /// stood first, it would show the old state of Inventory until some later change set off
    /// another pass.
    /// </summary>
    public static OrderedDictionary<IndicatorTarget, SubIndicatorTargetInfo[]> GetGroupIndicatorEnumerator() => s_GroupIndicatorInfo;

    /// <summary>
    /// True for a target that has members, not for one that is merely a member: MainMenu gives true
    /// and Arena false. CharacterInfo gives true as well, being a group whose only member is
    /// itself.
    /// </summary>
    public static bool IsGroupedIndicatorTarget(IndicatorTarget target) => s_GroupIndicatorInfo.ContainsKey(target);

    /// <summary>
    /// Looks at direct members only. SkillMenu contains Skill and MainMenu contains SkillMenu, yet
    /// asking whether MainMenu contains Skill gives false. A target that is no group also gives
    /// false, and whether the member can lock its group plays no part. One member may belong to
    /// several groups, as GuildDungeon does to Battle and GuildMenu, so a true answer for one group
    /// doesn't rule out another.
    /// </summary>
    public static bool Contains(IndicatorTarget group, IndicatorTarget member) =>
        s_GroupIndicatorInfo.TryGetValue(group, out var members) && System.Array.Exists(members, info => info.IndicatorTarget == member);
}
