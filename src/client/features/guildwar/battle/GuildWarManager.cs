using System.Numerics;
using Engine;

/// <summary>The guild's battle, from the call to it until the player is back in the field.</summary>
public sealed partial class GuildWarManager : Singleton<GuildWarManager>
{
    private readonly List<GuildWarPlayerStat> m_Guild1PlayerStats = [], m_Guild2PlayerStats = [];
    private GuildWarProcess m_GuildWarProcess = GuildWarProcess.None;

    /// <summary>The first guild of the battle that the player has joined; 0 outside.</summary>
    public long MatchingGuild1Number { get; private set; }

    /// <summary>The guild's screen opens on its wars the next time.</summary>
    public bool OpenGuildWarPage { get; set; }
    public GuildWarRuleData? CurrentGuildWarRuleData { get; private set; }
    public GuildWarType CurrentGuildWarType => m_GuildWarProcess.GuildWarType;
    public GuildWarMatchupState CurrentGuildWarStateType => m_GuildWarProcess.GuildWarStateType;

    /// <summary>Of the phase.</summary>
    public float CurrentRemainSeconds => m_GuildWarProcess.RemainSeconds;

    /// <summary>The seconds that the gauge has shown last.</summary>
    public int CurrentPlayTime => m_GuildWarProcess.GuildWarGauge is var gauge && gauge.Exists() ? gauge.LastMapAnnounceCheckTime : 0;
    public bool UseAutoConflictChase => m_GuildWarProcess.UseAutoGuildWarChase;
    public Vector3? StepOntoGround => m_GuildWarProcess.StepOntoGround;
    public List<GuildWarPlayerStat> AllyGuildStats => IsFirstGuild ? m_Guild1PlayerStats : m_Guild2PlayerStats;
    public List<GuildWarPlayerStat> EnemyGuildStats => IsFirstGuild ? m_Guild2PlayerStats : m_Guild1PlayerStats;

    /// <summary>The player's guild stands first in the server's messages.</summary>
    public bool IsFirstGuild => MatchingGuild1Number == UserDataStorage.GuildInfo.Value.Guild.guildNo;

    /// <summary>Until the player may call his guild again; null for who may not call it.</summary>
    public RemainTime? RecallCoolRemainTime { get; set; }
    public float RecallCooltime => CurrentGuildWarRuleData?.RecallCooltime ?? 0;

    public XAction<GuildWarType, GuildWarMatchupState> OnGuildWarStateChanaged { get; } = new();
    public XAction<GuildWarManager> OnGuildWarStatReceived { get; } = new();

    public static AreaTypes GuildWarTypeToAreaType(GuildWarType guildWarType) =>
        guildWarType is GuildWarType.BASE_CONQUEST or GuildWarType.BASE_CONQUEST2 ? AreaTypes.B_Conquest : AreaTypes.None;

    public void OnGuildWarMatchupPlayInfoReceived(SC_GuildWarMatchupPlayInfo packet)
    {
        var before = CurrentGuildWarStateType;
        m_GuildWarProcess.UpdateState(packet.state, packet.remainedSeconds);
        m_GuildWarProcess.UpdateFromServer(packet);
        if (before != CurrentGuildWarStateType)
            OnGuildWarStateChanaged.DoEach(CurrentGuildWarType, CurrentGuildWarStateType);
        SetGuildWarPlayerStats(m_Guild1PlayerStats, packet.guild1PlayerStats);
        SetGuildWarPlayerStats(m_Guild2PlayerStats, packet.guild2PlayerStats);
        OnGuildWarStatReceived.DoEach(this);
        GuildWarStandIns.Direct(packet);
    }

    /// <summary>The player stands still until he leaves.</summary>
    public void OnGuildWarMatchupResultReceived(SC_GuildWarMatchupResult packet)
    {
        InputManager.instance.Lock();
        UIManager.instance.GetOrNew<UI_GuildWar_Result>().UpdateView(packet.matchupResult, packet.reward, packet.resultReason);
    }

    public void SetGuildWarType(GuildWarType guildWarType)
    {
        if (guildWarType == CurrentGuildWarType && guildWarType != GuildWarType.NONE)
            return;
        m_GuildWarProcess.Dispose();
        m_GuildWarProcess = GuildWarProcess.Get(guildWarType);
        m_GuildWarProcess.Init();
    }

    public void StopAutoGuildWarChase() => m_GuildWarProcess.StopAutoGuildWarChase();

    public void InterruptAutoGuildWarChase() => m_GuildWarProcess.InterruptAutoGuildWarChase();

    public void StopGuildWarChase() => m_GuildWarProcess.StopGuildWarChase();

    public void OnPlayerDead() => m_GuildWarProcess.OnPlayerDead();

    /// <param name="remainTime">In seconds.</param>
    public void SetRecallCooltime(float remainTime)
    {
        RecallCoolRemainTime = remainTime;
        if (PacketFlow.TryGetScreen<UI_PlayActionButtons>(out var buttons))
            buttons.UIActionSlotPad.ShowGuildRecallButton();
    }

    /// <summary>A commander calls the guild to him.</summary>
    public void OnRecv_SC_RequestHelpToComeHereBroadCast(SC_RequestHelpToComeHereBroadCast packet)
    {
        if (packet.requestCharNo == UserDataStorage.AccountInfo.Value.SelectedCharacterNumber)
            return;
        UIManager.instance.GetOrNew<UI_GuildWarRecallPopupHolder>()
            .ShowRecallPopup(CharacterManager.instance.GetCharacterObject(packet.requestCharNo), NetworkManager.SecondsUntil(packet.requestExpireServerTime));
    }

    /// <summary>Forgets the battle. The scene service calls it before it loads any other scene.</summary>
    public void Clear()
    {
        (m_IsEnteringGuildWar, MatchingGuild1Number, RecallCoolRemainTime) = (false, 0, null);
        ClearGuildWarProcess();
        ClearAreas();
    }

    /// <summary>What listens here belongs to the map of the battle and its screens, and ends with them.</summary>
    private void ClearGuildWarProcess()
    {
        CurrentGuildWarRuleData = null;
        SetGuildWarType(GuildWarType.NONE);
        m_Guild1PlayerStats.Clear();
        m_Guild2PlayerStats.Clear();
    }

    private static void SetGuildWarPlayerStats(List<GuildWarPlayerStat> list, GuildWarPlayerStat[] array)
    {
        list.Clear();
        list.AddRange(array);
        list.Sort(GuildWarMemberComparer.Instance);
    }
}
