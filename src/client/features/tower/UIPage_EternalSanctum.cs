/// <summary>The towers.</summary>
[CurrencyView(CurrencyType.Gold, CurrencyType.UserCash, CurrencyType.CharacterCash, CurrencyType.EternalSanctumTicket_Single, CurrencyType.EternalSanctumTicket_Guild)]
public sealed class UIPage_EternalSanctum : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.UI_ARENA_TOWER;

    /// <summary>
    /// The base class opens first, then the tower's screen is loaded. The offer wall placement is
    /// requested last, each time the page opens and not once per session.
    /// </summary>
    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUI<UI_EternalSanctum>();
        OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.EnterSanctuary);
    }
}
