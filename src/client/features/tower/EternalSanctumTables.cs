/*
 * Reads the tower's reward table and answers what a floor gives for one reason and which sprites
 * belong to it. LoadPool groups the rows by map index, and GetReward picks from one group by
 * reason. The helper goes from floor and attribute through IndunRuleDataTable to a map index, and
 * from there to the reward row. Until LoadPool has run, GetReward finds nothing and returns null.
 */
using Engine;

/// <summary>What a floor gives for one reason, and how it looks in the list.</summary>
[Table(SystemDefine.TableFileNames.EternalSanctumReward)]
public sealed class EternalSanctumRewardData
{
    public enum RewardWhy
    {
        single_first_time = 1,
        single_repeat = 2,
        guild_occupy_success = 3,
        guild_occupy_try = 4,
        length = 5,
    }

    /// <summary>
    /// The key of the lookup; callers pass the RefMapIndex of a floor's rule.
    /// </summary>
    [CSVFieldInfo("map_index", FKPath = typeof(IndunRuleData))] public int map_index { get; set; }
    [CSVFieldInfo("e_reward_why")] public E_REWARD_WHY e_reward_why { get; set; }
    [CSVFieldInfo("reward_type")] public E_REWARD_TYPE reward_type { get; set; }
    [CSVFieldInfo("reward_ref_index")] public int reward_ref_index { get; set; }
    [CSVFieldInfo("reward_amount")] public int reward_amount { get; set; }
    /// <summary>A <see cref="UI_EternalSanctumFloor.E_FLOOR_TYPE"/>.</summary>
    [CSVFieldInfo("TowerImage1")] public int TowerImage1 { get; set; }
    /// <summary>Other than 0 for a floor with the light of its attribute.</summary>
    [CSVFieldInfo("TowerImage2")] public int TowerImage2 { get; set; }
    /// <summary>The reward that the list shows on the floor; NONE for nothing.</summary>
    [CSVFieldInfo("DisplayType")] public E_REWARD_TYPE DisplayType { get; set; }
    [CSVFieldInfo("DisplayIndex")] public int DisplayIndex { get; set; }
    [CSVFieldInfo("DisplayAmount")] public int DisplayAmount { get; set; }

    /// <summary>
    /// Translated on each read and not while loading, so a row with any other reason loads without
    /// complaint and throws only when a lookup in its map's group reaches it.
    /// </summary>
    public RewardWhy reward_why => e_reward_why switch
    {
        E_REWARD_WHY.TOWER_SINGLE_CLEAR => RewardWhy.single_first_time,
        E_REWARD_WHY.TOWER_SINGLE_CLEAR_REPEAT => RewardWhy.single_repeat,
        E_REWARD_WHY.TOWER_GUILD_TRY => RewardWhy.guild_occupy_try,
        E_REWARD_WHY.TOWER_GUILD_CLEAR => RewardWhy.guild_occupy_success,
        _ => throw new InvalidDataException($"EternalSanctumRewardData WrongType : {e_reward_why}"),
    };
}

[LoadedOnDemand]
public sealed class EternalSanctumDataTable : Singleton<EternalSanctumDataTable>, ITable
{
    private ILookup<int, EternalSanctumRewardData>? m_mapIdxRewards;

    /// <summary>
    /// Does its work once: a later call finds the field set and keeps the rows already read.
    /// </summary>
    public void LoadPool() => m_mapIdxRewards ??= TableHelper.ReadBinary<EternalSanctumRewardData>().ToLookup(static row => row.map_index);

    /// <summary>
    /// An unknown map index gives an empty group and so null, not an exception. If a map has two
    /// rows for the same reason, the first in the table wins.
    /// </summary>
    public EternalSanctumRewardData? GetReward(int map_index, EternalSanctumRewardData.RewardWhy reward_why) =>
        m_mapIdxRewards?[map_index].FirstOrDefault(row => row.reward_why == reward_why);
}

/// <summary>How the floors look.</summary>
public static class EternalScntumDataHelper
{
    /// <summary>
    /// The look is taken from the first-clear row of the solo tower, so the image and display
    /// columns count there. Null when the floor has no rule or no such row.
    /// </summary>
    public static EternalSanctumRewardData? GetFloorData(int floor, E_ATTRIBUTE_OPTION_TYPE attribute) =>
        IndunRuleDataTable.instance.GetEternalSanctumData(IndunTypes.EternalSanctum_Single, (int)attribute, floor) is { } rule
            ? EternalSanctumDataTable.instance.GetReward(rule.RefMapIndex, EternalSanctumRewardData.RewardWhy.single_first_time)
            : null;

    /// <summary>
    /// Types 1 and 2 share a sprite. A value that is not listed passes null on to SpriteOf.
    /// </summary>
    public static Sprite? GetFloorSprite(UI_EternalSanctumFloor.E_FLOOR_TYPE floorType) => DungeonLooks.SpriteOf(floorType switch
    {
        UI_EternalSanctumFloor.E_FLOOR_TYPE.FLOOR_0 => "EternalSanctum_Floor",
        UI_EternalSanctumFloor.E_FLOOR_TYPE.FLOOR_1 or UI_EternalSanctumFloor.E_FLOOR_TYPE.FLOOR_2 => "EternalSanctum_Floor_2",
        UI_EternalSanctumFloor.E_FLOOR_TYPE.FLOOR_3 => "EternalSanctum_Floor_4",
        UI_EternalSanctumFloor.E_FLOOR_TYPE.FLOOR_TOP => "EternalSanctum_Top",
        UI_EternalSanctumFloor.E_FLOOR_TYPE.FLOOR_BOTTON => "EternalSanctum_Holder",
        _ => null,
    });

    /// <summary>
    /// Both bounds are excluded, so NONE, MAX and anything outside them ask for no sprite. The
    /// number is padded to two digits: 3 gives EternalSanctum_Attribute_03.
    /// </summary>
    public static Sprite? GetAttributeIcon(E_ATTRIBUTE_OPTION_TYPE attributeType) => DungeonLooks.SpriteOf(
        attributeType is > E_ATTRIBUTE_OPTION_TYPE.NONE and < E_ATTRIBUTE_OPTION_TYPE.MAX ? $"EternalSanctum_Attribute_{(int)attributeType:00}" : null);
}
