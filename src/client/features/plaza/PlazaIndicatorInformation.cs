/// <summary>The red dot for news whose reward has not been taken.</summary>
public sealed class PlazaIndicatorInformation() : IndicatorInformation(IndicatorTarget.Plaza, E_CONTENT_TYPE.NONE)
{
    public bool HasReward() => PlazaManager.instance.IsRecvPlazaNewsRewardAnything();

    public override void OnPlayerLogin(CharacterObjectData characterObjectData)
    {
        base.OnPlayerLogin(characterObjectData);
        var plaza = PlazaManager.instance;
        WhileLoggedIn.Add(plaza.OnSetNewPlazaNewsListEvent, CheckIndicatorState);
        WhileLoggedIn.Add(plaza.OnAddNewPlazaNewsEvent, _ => CheckIndicatorState());
        WhileLoggedIn.Add(plaza.OnAddRecvPlazaNewsRewardID, _ => CheckIndicatorState());
        CheckIndicatorState();
    }

    private void CheckIndicatorState() => SetIndicatorState(HasReward() ? IndicatorState.Attention : IndicatorState.No);
}
