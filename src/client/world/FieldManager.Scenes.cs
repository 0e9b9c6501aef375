using Engine;

public partial class FieldManager
{
    public PartyRaidController PartyRaidController { get; } = new();
    public GuildDungeonController GuildDungeonController { get; } = new();

    /// <summary>The player fights a field boss with others.</summary>
    public bool IsFieldBossOpenAndInvolved => false;

    public void OnLevelWasLoaded_FromSceneManager() { }

    public void OnSceneLoaded(SceneData scene) { }

    public void ClearPatrolPath() { }

    public void TryQuitFieldBossBattle() { }

    /// <summary>Leads the player after someone.</summary>
    public void StartTraceMovingObject(SceneObject target) { }
}
