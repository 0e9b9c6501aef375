using Engine;

/// <summary>A killer and where he is, as the server told last.</summary>
public sealed class RevengeTargetInfo
{
    public long UserNumber;
    public long CharacterNumber;
    public string CharacterNickName = "";
    public bool isConnected;
    public int characterIndex;
    public long m_FieldSn;

    /// <summary>0 when he is on no map.</summary>
    public int sceneIndex;
    public int m_HostDisplayIndex;
    public E_USER_SUMMARY_STATE state;
    public int characterLv;
    public int gameServerIndex;
    public E_REALM realm;
    public E_REGION_STATE area_state;
}

/// <summary>Who has killed the player lately, whom he remembers of them, and whom he pursues. It is changed in place; the holder tells of it.</summary>
public sealed class RevengeInformation
{
    private const int SecondsBetweenUpdates = 10;

    private readonly Dictionary<long, RevengeTargetInfo> m_KillerInfoDic = [];
    private readonly List<KillerID> m_RecentKillers = [];
    private readonly List<KillerID> m_MemoryKillers = [];
    private bool m_IsDirty;
    private bool intializedUpdated;

    /// <param name="EpochTime">When he killed the player, or was remembered.</param>
    public sealed record KillerID(long CharacterNumber, int EpochTime);

    public IReadOnlyList<KillerID> RecentKillers => m_RecentKillers;
    public IReadOnlyList<KillerID> MemoryKillers => m_MemoryKillers;

    /// <summary>Of the next revenge.</summary>
    public RevengeCost revengeCost { get; set; }

    /// <summary>Whom the play screen offers for revenge, until the player has answered.</summary>
    public KillerID? LastKiller { get; set; }

    /// <summary>0 when the player pursues nobody.</summary>
    public long RevengeTargetCharacterNumber { get; set; }

    /// <summary>When the lists were last asked for.</summary>
    public DateTime lastUpdateTime { get; set; }

    public void RequestUpdate() => PacketFlow_PVP.CS_RevengeList(0, false);

    /// <summary>Asks for the lists at once when they have changed, otherwise every ten seconds at most.</summary>
    public void RequestUpdateIfDirty()
    {
        if (!m_IsDirty && intializedUpdated && (DeviceClock.Now - lastUpdateTime).TotalSeconds < SecondsBetweenUpdates)
            return;

        (m_IsDirty, intializedUpdated, lastUpdateTime) = (false, true, DeviceClock.Now);
        RequestUpdate();
    }

    public void SetDirty() => m_IsDirty = true;

    public void Add(RevengeMemberInfo info)
    {
        switch (info.memoryState)
        {
            case RevengeMemoryState.RECENT:
                AddRecentKiller(info.charNo, info.regEpochTime);
                break;
            case RevengeMemoryState.MEMORY:
                AddMemoryKiller(info.charNo, info.regEpochTime);
                break;
            case RevengeMemoryState.MEMORY_AND_TARGET:
                AddMemoryKiller(info.charNo, info.regEpochTime);
                RevengeTargetCharacterNumber = info.charNo;
                break;
        }
    }

    public void AddRecentKiller(long characterNumber, int epochTime) => Add(m_RecentKillers, characterNumber, epochTime);

    public void AddMemoryKiller(long characterNumber, int epochTime) => Add(m_MemoryKillers, characterNumber, epochTime);

    public void RemoveRecentKiller(long characterNumber)
    {
        Remove(m_RecentKillers, characterNumber);
        if (LastKiller?.CharacterNumber == characterNumber)
            LastKiller = null;
    }

    public void RemoveMemoryKiller(long characterNumber) => Remove(m_MemoryKillers, characterNumber);

    public void UpdateKillerInfo(CharacterInfoSummary info)
    {
        var killer = GetOrAdd(info.charNo);
        (killer.UserNumber, killer.characterIndex, killer.characterLv, killer.CharacterNickName) = (info.userNo, (int)info.charIndex, info.charLv, info.charNick);
        m_IsDirty = false;
    }

    /// <summary>Nobody is known to be anywhere.</summary>
    public void ClearLiveInfo()
    {
        foreach (var killer in m_KillerInfoDic.Values)
            (killer.sceneIndex, killer.state, killer.gameServerIndex) = (0, E_USER_SUMMARY_STATE.DISCONNECTED, 0);
    }

    public void UpdateKillerInfoLive(UserInfoSummaryLive info)
    {
        var killer = UpdateKillerInfoLive(info.charNo, (int)info.mapIndex, info.summaryState, info.gameServerIndex);
        (killer.m_HostDisplayIndex, killer.m_FieldSn, killer.area_state) = ((int)info.hostDisplayIndex, info.fieldSn, (E_REGION_STATE)info.areaState);
        m_IsDirty = false;
    }

    /// <summary>Leaves what is null as it is.</summary>
    public RevengeTargetInfo UpdateKillerInfoLive(long characterNumber, int? mapIndex, E_USER_SUMMARY_STATE? summaryState, int? gameServerIndex)
    {
        var killer = GetOrAdd(characterNumber);
        killer.sceneIndex = mapIndex ?? killer.sceneIndex;
        killer.state = summaryState ?? killer.state;
        killer.gameServerIndex = gameServerIndex ?? killer.gameServerIndex;
        return killer;
    }

    /// <summary>The newest first.</summary>
    public void Sort()
    {
        m_RecentKillers.Sort(static (one, other) => other.EpochTime.CompareTo(one.EpochTime));
        m_MemoryKillers.Sort(static (one, other) => other.EpochTime.CompareTo(one.EpochTime));
    }

    public RevengeTargetInfo? GetKillerInfo(long characterNumber) => m_KillerInfoDic.GetValueOrDefault(characterNumber);

    public RevengeTargetInfo? GetKillerInfo(KillerID user) => GetKillerInfo(user.CharacterNumber);

    /// <summary>In an arena nobody is. It is asked about each new target and so allocates nothing.</summary>
    public bool IsInMemory(long characterNumber)
    {
        if (SceneManager.instance.IsArenaScene())
            return false;

        foreach (var killer in m_MemoryKillers)
        {
            if (killer.CharacterNumber == characterNumber)
                return true;
        }
        return false;
    }

    /// <summary>Leaves the target, which the server's next list replaces.</summary>
    public void ClearForLogout()
    {
        LastKiller = null;
        m_KillerInfoDic.Clear();
        m_RecentKillers.Clear();
        m_MemoryKillers.Clear();
        SetDirty();
    }

    private void Add(List<KillerID> killers, long characterNumber, int epochTime)
    {
        Remove(killers, characterNumber);
        killers.Add(new(characterNumber, epochTime));
    }

    private void Remove(List<KillerID> killers, long characterNumber)
    {
        killers.RemoveAll(killer => killer.CharacterNumber == characterNumber);
        SetDirty();
    }

    private RevengeTargetInfo GetOrAdd(long characterNumber)
    {
        if (!m_KillerInfoDic.TryGetValue(characterNumber, out var killer))
            m_KillerInfoDic.Add(characterNumber, killer = new() { CharacterNumber = characterNumber });
        return killer;
    }
}

public sealed class RevengeIndicatorInformation() : IndicatorInformation(IndicatorTarget.Revenge, E_CONTENT_TYPE.REVENGE)
{
    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        SetIndicatorState(IndicatorState.No);
    }
}
