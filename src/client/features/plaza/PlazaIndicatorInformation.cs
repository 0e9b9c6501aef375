/// <summary>The red dot for news whose reward has not been taken.</summary>
public sealed class PlazaIndicatorInformation() : IndicatorInformation(IndicatorTarget.Plaza, E_CONTENT_TYPE.NONE)
{
    private readonly Subscriptions m_subscriptions = new();

    public bool HasReward() => PlazaManager.instance.IsRecvPlazaNewsRewardAnything();

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        var plaza = PlazaManager.instance;
        m_subscriptions.Clear();
        m_subscriptions.Add(plaza.OnSetNewPlazaNewsListEvent, CheckIndicatorState);
        m_subscriptions.Add(plaza.OnAddNewPlazaNewsEvent, _ => CheckIndicatorState());
        m_subscriptions.Add(plaza.OnAddRecvPlazaNewsRewardID, _ => CheckIndicatorState());
        CheckIndicatorState();
    }

    public override void OnPlayerLogout(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogout(characterObjectData);
        m_subscriptions.Clear();
    }

    private void CheckIndicatorState() => SetIndicatorState(HasReward() ? IndicatorState.Attention : IndicatorState.No);
}
