using Engine;

/// <summary>Everything about guilds. Its screen, <see cref="UI_GuildSystem"/>, has steps of its own, which the top bar's back button takes.</summary>
[CurrencyView(CurrencyType.Gold, CurrencyType.CharacterCash, CurrencyType.RelicPiece, CurrencyType.GuildMark)]
public sealed class UIPage_Guild : UIPageBase
{
    /// <summary>The next guild screen opens on the ranking.</summary>
    public static bool IsOpenGuildRankPage { get; set; }

    /// <summary>The next guild screen opens on the ranking of guild wars.</summary>
    public static bool IsOpenGuildWarRankPage { get; set; }

    public override TextEnum GetTitleTextKey() => TextEnum.MESSAGE_UIPageList_10;

    /// <summary>A view that had its own titles is gone.</summary>
    public static void ShowTitles()
    {
        if (UIManager.instance is var screens && screens.Exists() && screens.uiGameSystemTopBar.Exists())
            (screens.PageController.CurrentPage as UIPage_Guild)?.SetTitleDesc();
    }

    protected override void OnOpen()
    {
        OfferWallHandler.instance.RequestPlacement(OfferWallDefine.PlacementType.EnterGuild);
        LoadUILocked<UI_GuildSystem>(ScreenLockKeys.OPEN_GUILD, OnLoadCompleted);
    }

    protected override void OnShow()
    {
        base.OnShow();
        SetTitleDesc();
    }

    protected override void OnClose()
    {
        base.OnClose();
        UIManager.instance.Delete<UI_GuildSystem>();
    }

    private void OnLoadCompleted(string path, UIBase screen)
    {
        base.OnOpen();
        screen.SetActiveObject(true);
        OnPrevEvent = ((UI_GuildSystem)screen).OnClickPrev;
        SetTitleDesc();
        if (PacketFlow.TryGetScreen<UI_GuildDungeon>(out _))
            UI_GuildDungeon.ShowTopBar();
        if (PacketFlow.TryGetScreen<UI_GuildWar>(out _))
            UI_GuildWar.ShowTitle();
    }
}
