/// <summary>Stands in the way until the fight begins.</summary>
public sealed class DimensionRaidStateEventObject : EventObject
{
    /// <summary>
    /// Holds the binding to the raid state, so that WhenDestroyed can drop it and a later state
    /// change no longer reaches a destroyed object.
    /// </summary>
    private readonly Subscriptions m_Subscriptions = new();

    protected override void WhenStarted()
    {
        base.WhenStarted();
        // In pre-play nothing is bound, so no raid state switches the object there.
        if (!GameAppPrePlay.IsPrePlay)
            m_Subscriptions.Bind(DimensionRaidManager.instance.CurrentRaidState, OnStateChanged);
    }

    protected override void WhenDestroyed() => m_Subscriptions.Clear();

    public override void WhenEntered(Engine.Collider other) { }

    public override void WhenLeft(Engine.Collider other) { }

    private void OnStateChanged(DimensionRaidManager.RaidStates state, ParameterType parameter)
    {
        // Every state other than Play and End activates the object, so a return from Play to such
        // a state closes the way again.
        if (state is DimensionRaidManager.RaidStates.Play or DimensionRaidManager.RaidStates.End)
            DeactiveEventObject();
        else
            ActiveEventObject();
    }
}
