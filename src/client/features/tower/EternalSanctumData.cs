/// <summary>The tower of one attribute.</summary>
public sealed class EternalSanctumData
{
    /// <summary>What the player's guild can do on a floor.</summary>
    public enum FloorChallengeState
    {
        /// <summary>
        /// The states are decided by GetFloorChallengeState; this one applies only while the
        /// guilds' half is open.
        /// </summary>
        no_guild = 0,
        /// <summary>
        /// The guild has picked no floor, and this player lacks the authority to pick one.
        /// </summary>
        no_guild_floor = 1,
        /// <summary>
        /// The guild has picked a floor, but not the one selected in the shown tower.
        /// </summary>
        different_floor = 2,
        can_challenge = 3,
        can_select_floor = 4,
        /// <summary>
        /// Covers two cases: the guilds' half is closed, or the selected floor lies above the
        /// guild's limit.
        /// </summary>
        limit_floor = 5,
    }

    /// <summary>The guild that holds a floor.</summary>
    public sealed record FloorOwnerInfo(long guild_num, E_REALM realm, string guild_name, int level, long score)
    {
        /// <returns>Null when it is nobody's.</returns>
        public static FloorOwnerInfo? Create(GuildTowerInfo info) =>
            info.ownGuildNo == 0 ? null : new(info.ownGuildNo, info.realm, info.guildName, info.guildLevel, info.occupationPoint);
    }

    private readonly E_ATTRIBUTE_OPTION_TYPE m_AttributeType;
    /// <summary>
    /// Floor 1 is at index 0; null means that nobody holds the floor.
    /// </summary>
    private readonly FloorOwnerInfo?[] m_FloorOwners;
    /// <summary>
    /// The rules of the selected floor for each mode. Empty until a floor is selected, and null for
    /// a mode without data.
    /// </summary>
    private readonly Dictionary<IndunTypes, IndunRuleData?> m_floorDatas = [];

    public EternalSanctumData(E_ATTRIBUTE_OPTION_TYPE attributeType)
    {
        m_AttributeType = attributeType;
        m_MaxFloor = IndunRuleDataTable.instance.GetEternalSanctumMaxFloor((int)attributeType);
        m_FloorOwners = new FloorOwnerInfo?[m_MaxFloor];
    }

    public E_ATTRIBUTE_OPTION_TYPE AttributeType => m_AttributeType;
    public int m_MaxFloor { get; }

    /// <summary>The highest that the player has cleared; 0 for none.</summary>
    public int cleared_floor { get; private set; }
    public int selected_floor { get; private set; }

    /// <summary>The floor that his guild has picked today; 0 when it is none of this tower's.</summary>
    public int my_guild_floor { get; private set; }
    public long my_guild_score { get; private set; }
    public int my_guild_try_member { get; private set; }

    /// <summary>The highest that his guild may pick.</summary>
    public int my_guild_limit_floor { get; private set; }

    /// <summary>Selects the next floor to climb.</summary>
    public void Update(SC_IndunTowerInfo info)
    {
        // Must precede the selection, which is worked out from it. Each update thus moves the
        // player back to the next floor to climb.
        cleared_floor = info.floorCleared.GetFloorCleared(m_AttributeType);
        SelectFloor(TopFloor_Challenge());
        // Floors that are missing from the new list would otherwise keep their former owner.
        System.Array.Clear(m_FloorOwners);
        foreach (var owner in info.floorOwnerInfoList)
        {
            // The list covers other towers as well, and the range test keeps floor - 1 inside the
            // array.
            if (owner.towerFloor.type == m_AttributeType && owner.towerFloor.floor > 0 && owner.towerFloor.floor <= m_MaxFloor)
                m_FloorOwners[owner.towerFloor.floor - 1] = FloorOwnerInfo.Create(owner);
        }

        (my_guild_floor, my_guild_score, my_guild_try_member) = info.currentPickFloor.type == m_AttributeType
            ? (info.currentPickFloor.floor, info.currentPickFloorPoint, info.currnetMemberCount)
            : (0, 0, 0);
        my_guild_limit_floor = info.ourGuildLimitFloor.GetFloorCleared(m_AttributeType);
    }

    /// <returns>Whether another floor was selected before.</returns>
    public bool SelectFloor(int floor)
    {
        // The rules of this floor are already in place, so they are not looked up again.
        if (floor == selected_floor)
            return false;
        selected_floor = floor;
        // Both modes are filled at once, so a change of mode needs no new selection.
        foreach (var mode in (IndunTypes[])[IndunTypes.EternalSanctum_Single, IndunTypes.EternalSanctum_Guild])
            m_floorDatas[mode] = IndunRuleDataTable.instance.GetEternalSanctumData(mode, (int)m_AttributeType, floor);
        return true;
    }

    public IndunRuleData? GetFloorData(IndunTypes mode) => m_floorDatas.GetValueOrDefault(mode);

    /// <summary>
    /// With 10 floors, 7 cleared gives 8, and 10 cleared stays at 10.
    /// </summary>
    public int TopFloor_Challenge() => Math.Min(cleared_floor + 1, m_MaxFloor);

    /// <summary>
    /// Floor 0 or one above the top falls outside the array and gives null.
    /// </summary>
    public FloorOwnerInfo? GetFloorOwnerInfo(int floor) => m_FloorOwners.ElementAtOrDefault(floor - 1);

    /// <summary>
    /// A 0 stands for the selected floor here, so this call does not clear the pick.
    /// </summary>
    public void GuildFloorSelected(int floor) => my_guild_floor = floor == 0 ? selected_floor : floor;

    public void UpdateDungonClear(SC_IndunResult result)
    {
        // Clearing a lower floor again takes nothing away: with 7 cleared, a win on floor 3 leaves
        // 7. The selection does not move.
        if (IndunRuleDataTable.instance.GetItemFromPool(result.entryNode.dungeonIndex) is { } floor)
            cleared_floor = Math.Max(cleared_floor, floor.UIOrder);
    }
}
