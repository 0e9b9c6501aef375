/// <summary>The duel's lobby.</summary>
[CurrencyView(CurrencyType.Gold, CurrencyType.UserCash, CurrencyType.CharacterCash, CurrencyType.ArenaTicket)]
public sealed class UIPage_ArenaPvp : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.UIPage_ArenaPvp_100089;

    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUI<UI_Arena>();
    }
}

/// <summary>The opponent's equipment, looked at from the result of a duel, which is back when the player has seen enough.</summary>
public sealed class UIPage_ArenaVisit : UIPage_Visit
{
    public override void SetFieldInventoryMode(CharacterObjectData data)
    {
        base.SetFieldInventoryMode(data);
        ShowResult(false);
    }

    protected override void OnClose()
    {
        base.OnClose();
        ShowResult(true);
    }

    private static void ShowResult(bool shown) => UIManager.instance.GetLoadedUI<UI_GameResult_BattleArena>().ShowIf(shown);
}
