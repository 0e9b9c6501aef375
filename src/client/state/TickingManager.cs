using Engine;

/// <summary>Beats once a second of game time, on every screen.</summary>
public sealed class TickingManager : SingletonBehaviour<TickingManager>
{
    /// <summary>May be taken and left from any thread.</summary>
    public static event Action? Tick_1Sec;

    protected override void WhenStarted() => Every(1, 1, OnTimer_1sec);

    private void OnTimer_1sec()
    {
        if (!IsLive)
            return;

        CharacterTitleDataTable.instance.UpdateModel_ExpiredItem();
        Tick_1Sec.RaiseEach();
    }
}
