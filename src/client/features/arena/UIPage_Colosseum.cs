/// <summary>The colosseum's lobby.</summary>
[CurrencyView(CurrencyType.Gold, CurrencyType.UserCash, CurrencyType.CharacterCash, CurrencyType.ColosseumTicket)]
public sealed class UIPage_Colosseum : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.ColosseumManager_7002019;

    /// <summary>
    /// Lets the base class open the page first, and only then loads the lobby's screen into it.
    /// </summary>
    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUI<UI_Colosseum>();
    }
}
