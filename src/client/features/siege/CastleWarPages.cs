/// <summary>The castle war. Who opens it may first say which tab it begins with.</summary>
[CurrencyView(CurrencyType.Gold, CurrencyType.UserCash, CurrencyType.CharacterCash, CurrencyType.SiegeVisit)]
public sealed class UIPage_CastleWar : UIPageBase
{
    /// <summary>The castle that all its screens are about; 0 before one was chosen.</summary>
    public static int CastleInfoSelectIndex { get; set; }
    public static UI_CastleWar.TabType TabType { get; set; }
    public static UI_CastleWar.SurpportTabType SurpportTabType { get; set; }

    public override TextEnum GetTitleTextKey() => TextEnum.Siege_OutGame_Message81;

    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUILocked<UI_CastleWar>(ScreenLockKeys.LOAD_CASTLEWAR_WAIT);
    }
}

/// <summary>Where a guild's master settles the taxes of its castle.</summary>
public sealed class UIPage_CastleWarGuildMember : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.Siege_OutGame_Message81;

    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUILocked<UI_CastleWarGuildMember>(ScreenLockKeys.LOAD_CASTLEWARGUILDMEMBER_WAIT);
    }
}
