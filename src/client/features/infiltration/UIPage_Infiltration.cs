/// <summary>The lands of the other realm that one can steal into.</summary>
[CurrencyView(CurrencyType.Gold, CurrencyType.UserCash, CurrencyType.CharacterCash, CurrencyType.InfiltrationTicket)]
public sealed class UIPage_Infiltration : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.MESSAGE_UIPageList_20;

    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUI<UI_Infiltration>();
    }
}
