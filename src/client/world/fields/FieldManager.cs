using Engine;

/// <summary>What happens on the field that the player stands on.</summary>
public partial class FieldManager : SingletonBehaviour<FieldManager>
{
    public PartyRaidController PartyRaidController { get; } = new();
    public GuildDungeonController GuildDungeonController { get; } = new();

    /// <summary>The player fights a field boss with others.</summary>
    public bool IsFieldBossOpenAndInvolved => false;

    /// <summary>The announced fight against a field boss.</summary>
    public FieldBossOpen? CurrentFieldBossOpen { get; private set; }

    public void Clear() { }

    public void OnLevelWasLoaded_FromSceneManager() { }

    public void OnSceneLoaded(SceneData scene) { }

    public void ClearPatrolPath() { }

    public void TryQuitFieldBossBattle() { }

    /// <summary>Leads the player after someone.</summary>
    public void StartTraceMovingObject(SceneObject target) { }

    /// <summary>Remembers whether the player was on patrol.</summary>
    public void GameServerDisconnect() { }

    /// <summary>Stops leading the player anywhere.</summary>
    public void ClearTracing(bool forceClear) { }
}

/// <summary>A fight against a field boss, announced or under way.</summary>
public partial class FieldBossOpen
{
    public bool IsAlarm { get; private set; }
    public bool IsOpen { get; private set; }
}

/// <summary>From when on the player may call for help against a field boss again.</summary>
public class FieldBossSupportInfo
{
    public DateTime m_supportAvaliableDate;
}
