/// <summary>The entry to the genocide dungeon. The page appears only when its screen has loaded.</summary>
[CurrencyView(CurrencyType.Gold, CurrencyType.UserCash, CurrencyType.CharacterCash, CurrencyType.GenocideDungeon)]
public sealed class UIPage_InGameGenocideDungeonStage : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.UI_GENO_TITLE;

    protected override void OnOpen() => LoadUILocked<UI_GenocideDungeon>(ScreenLockKeys.LOAD_WAITING_GENOCIDE_READY, (_, _) => base.OnOpen());
}

/// <summary>The entry to the battlefields.</summary>
public sealed class UIPage_InGameBattleFieldStage : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.UI_ARENA_BATTLEFIELD;

    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUI<UI_BattleField>();
    }
}

/// <summary>The ranking of a battlefield.</summary>
public sealed class UIPage_InGameBattleFieldRanking : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.UI_ARENA_BATTLEFIELD;

    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUI<UI_BattleField_Ranking>();
    }
}

/// <summary>The entry to the holy war.</summary>
[CurrencyView(CurrencyType.Gold, CurrencyType.UserCash, CurrencyType.CharacterCash, CurrencyType.HolyDungeon)]
public sealed class UIPage_InGameHolyWarStage : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.HOLYWAR_TEXT_16;

    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUI<UI_HolyWar>();
        OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.EnterHolyWar);
    }
}
