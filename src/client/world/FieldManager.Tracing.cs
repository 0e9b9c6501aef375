public partial class FieldManager
{
    /// <summary>The announced fight against a field boss.</summary>
    public FieldBossOpen? CurrentFieldBossOpen { get; private set; }

    /// <summary>Remembers whether the player was on patrol.</summary>
    public void GameServerDisconnect() { }

    /// <summary>Stops leading the player anywhere.</summary>
    public void ClearTracing(bool forceClear) { }
}

public partial class FieldBossOpen
{
    public bool IsAlarm { get; private set; }
    public bool IsOpen { get; private set; }
}
