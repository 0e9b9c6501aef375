using Engine;
using static EternalSanctumData;

/// <summary>The towers, one for each attribute: how far the player has climbed, which floor is shown, and what his guild does there.</summary>
public sealed partial class EternalSanctumInformation
{
    private const int TowerCount = (int)E_ATTRIBUTE_OPTION_TYPE.MAX;
    private const string ShownDayKey = "TowerResultShown_";

    private EternalSanctumData[] m_EternalSanctumDatas = [];
    private E_ATTRIBUTE_OPTION_TYPE m_SelectedAttributeType;

    /// <summary>The guilds' half is closed just now.</summary>
    public bool bGuildTowerDisable { get; private set; }

    public IndunTypes current_mode { get; set; } = IndunTypes.EternalSanctum_Single;
    public int current_wave_count { get; set; }

    /// <summary>One more than there are to fight.</summary>
    public int total_wave_count { get; set; }

    /// <summary>The player has left the run himself.</summary>
    public bool give_up { get; set; }

    /// <summary>The guild's floor is played by a matched party.</summary>
    public bool is_party_mode { get; set; }

    /// <summary>The tower that the screens show; remembered for each character.</summary>
    public E_ATTRIBUTE_OPTION_TYPE SelectedAttributeType
    {
        get => m_SelectedAttributeType;
        set
        {
            if ((int)value is < 0 or >= TowerCount || value == m_SelectedAttributeType)
                return;
            m_SelectedAttributeType = value;
            UtilCode.SaveIndunLastSelectedAttributeType(IndunTypes.EternalSanctum_Single, value, default);
        }
    }

    public EternalSanctumData? EternalSanctumData => DataOf(SelectedAttributeType);

    public int cleared_floor => EternalSanctumData?.cleared_floor ?? 1;
    public int selected_floor => EternalSanctumData?.selected_floor ?? 1;
    public int my_guild_floor => EternalSanctumData?.my_guild_floor ?? 0;
    public long my_guild_score => EternalSanctumData?.my_guild_score ?? 0;
    public int my_guild_try_member => EternalSanctumData?.my_guild_try_member ?? 0;
    public int my_guild_limit_floor => EternalSanctumData?.my_guild_limit_floor ?? 0;

    private static DateTime Now => NetworkManager.GetCurrentServerTime(useUnscaledTime: false, useCheatableTime: true);

    /// <summary>By number: a character may be called like any other preference.</summary>
    private static string GetPrefKey => $"{ShownDayKey}{CharacterManager.instance.SelectedCharacterNumber.Value}";

    /// <summary>The tower's day begins at half past three.</summary>
    private static string Today => Now.AddHours(-3.5).ToString("dd/MM/yyyy", System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>The day's result is made up, and the tower is closed.</summary>
    public static bool IsWaitingNextTime() => Now is { Hour: 3, Minute: >= 30 };

    public void Initialize() => m_EternalSanctumDatas = [.. Enumerable.Range(0, TowerCount).Select(static type => new EternalSanctumData((E_ATTRIBUTE_OPTION_TYPE)type))];

    public void OnSelectCharacter()
    {
        Initialize();
        SelectedAttributeType = UtilCode.LoadIndunLastSelectedAttributeType(IndunTypes.EternalSanctum_Single, default);
    }

    public void Update(SC_IndunTowerInfo info)
    {
        foreach (var tower in m_EternalSanctumDatas)
            tower.Update(info);
        bGuildTowerDisable = info.guildTowerEnterableState != E_RESULT.SUCCESSED;
        if (bGuildTowerDisable)
            return;
        DungeonAccess.Tickets.Update(info.todayTicket);
        UserDataStorage.AccountInfo.NotifyValueChange(ParameterType.None);
    }

    public int GetMaxFloor() => GetMaxFloor(SelectedAttributeType);

    public int GetMaxFloor(E_ATTRIBUTE_OPTION_TYPE attributeType) => DataOf(attributeType)?.m_MaxFloor ?? 0;

    /// <returns>Whether another floor was selected before.</returns>
    public bool SelectFloor(int floor) => SelectFloor(SelectedAttributeType, floor);

    /// <inheritdoc cref="SelectFloor(int)"/>
    public bool SelectFloor(E_ATTRIBUTE_OPTION_TYPE attributeType, int floor) => DataOf(attributeType)?.SelectFloor(floor) == true;

    /// <summary>Selects the floor that was played. The player may have looked at others meanwhile.</summary>
    public void SelectFloorOf(int map)
    {
        if (IndunRuleDataTable.instance.GetItemFromPool(map) is not { } floor)
            return;
        (current_mode, SelectedAttributeType) = (floor.IndunType, floor.attribute_type);
        SelectFloor(floor.UIOrder);
    }

    public int TopFloor_Challenge() => TopFloor_Challenge(SelectedAttributeType);

    /// <summary>The highest floor that the player may enter.</summary>
    public int TopFloor_Challenge(E_ATTRIBUTE_OPTION_TYPE attributeType) => DataOf(attributeType)?.TopFloor_Challenge() ?? 1;

    public IndunRuleData? GetFloorData() => GetFloorData(current_mode);

    public IndunRuleData? GetFloorData(IndunTypes mode) => GetFloorData(mode, SelectedAttributeType);

    public IndunRuleData? GetFloorData(E_ATTRIBUTE_OPTION_TYPE attributeType) => GetFloorData(current_mode, attributeType);

    public IndunRuleData? GetFloorData(IndunTypes mode, E_ATTRIBUTE_OPTION_TYPE attributeType) => DataOf(attributeType)?.GetFloorData(mode);

    public FloorOwnerInfo? GetFloorOwnerInfo(int floor) => EternalSanctumData?.GetFloorOwnerInfo(floor);

    public void GuildFloorSelected(TowerFloor floor) => DataOf(floor.type)?.GuildFloorSelected(floor.floor);

    /// <summary>The tower of the floor that the player's guild has picked today.</summary>
    public EternalSanctumData? GetMyGuildOwnedEternalSanctumData() => System.Array.Find(m_EternalSanctumDatas, static tower => tower.my_guild_floor > 0);

    public bool HasMyGuildAnyOwnedEternalSanctum() => GetMyGuildOwnedEternalSanctumData() is not null;

    /// <summary>What the player's guild can do on the selected floor.</summary>
    public FloorChallengeState GetFloorChallengeState()
    {
        var guild = UserDataStorage.GuildInfo.Value;
        if (bGuildTowerDisable)
            return FloorChallengeState.limit_floor;
        if (!guild.IsJoinedGuild())
            return FloorChallengeState.no_guild;
        if (GetMyGuildOwnedEternalSanctumData() is { } tower)
            return tower == EternalSanctumData && tower.my_guild_floor == tower.selected_floor ? FloorChallengeState.can_challenge : FloorChallengeState.different_floor;
        if (!guild.ChecktGuildAuth())
            return FloorChallengeState.no_guild_floor;
        return selected_floor > my_guild_limit_floor ? FloorChallengeState.limit_floor : FloorChallengeState.can_select_floor;
    }

    /// <summary>Asks for the result of the guilds' last day, once a day.</summary>
    public void ShowResultPopup()
    {
        if (Preferences.Get(GetPrefKey, "") != Today)
            PacketFlow_EternalSanctum.CS_IndunTowerDailyOccupationInfo();
    }

    public void ShownResultPopup() => Preferences.Set(GetPrefKey, Today);

    public void ClearPref() => Preferences.Delete(GetPrefKey);

    public void Init_Dungeon()
    {
        (give_up, is_party_mode) = (false, false);
        (current_wave_count, total_wave_count) = (0, ZoneWaveManager.instance.ZoneWaveDic.Count);
    }

    public void Clear_Dungeon()
    {
        (give_up, is_party_mode) = (false, false);
        (current_wave_count, total_wave_count) = (0, 0);
    }

    public void IncreaseWaveCount()
    {
        if (current_wave_count >= total_wave_count - 1)
            return;
        current_wave_count++;
        if (PacketFlow.TryGetScreen<UI_DailyDungeonWave>(out var waves))
            waves.UpdateView(current_wave_count, total_wave_count - 1);
    }

    private EternalSanctumData? DataOf(E_ATTRIBUTE_OPTION_TYPE attributeType) => m_EternalSanctumDatas.ElementAtOrDefault((int)attributeType);
}
