/// <summary>The dungeons for one player.</summary>
[CurrencyView(CurrencyType.Gold, CurrencyType.UserCash, CurrencyType.CharacterCash, CurrencyType.DungeonTicket)]
public sealed class UIPage_Dungeon : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.Dungeon_Title;

    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUI<UI_Dungeon>();
    }
}

/// <summary>The dungeons for parties, by attribute.</summary>
[CurrencyView(CurrencyType.Gold, CurrencyType.UserCash, CurrencyType.CharacterCash, CurrencyType.EliteDungeonTicket)]
public sealed class UIPage_AttributeDungeon : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.MESSAGE_UIPageList_23;

    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUI<UI_AttributeDungeon>();
    }
}

/// <summary>Holds the entry screen; whoever opens it names the dungeon.</summary>
public abstract class UIPage_DungeonEnterBase : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.Dungeon_EntryTitle;

    /// <summary>Opens the page that fits the dungeon, and shows the dungeon on it.</summary>
    public static void OpenFor(int mapIndex)
    {
        // The page is opened first and the screen looked up afterwards, because opening the page
        // is what loads UI_DungeonEnter. An attribute dungeon's page also gets the index, so that
        // it can watch the event; the other page has nothing to watch.
        var pages = UIManager.instance.PageController;
        if (IndunManager.instance.CheckIsAttributeDungeonWithIndex(mapIndex))
            pages.Open<UIPage_AttributeDungeonEnter>().SetMapIndex(mapIndex);
        else
            pages.Open<UIPage_DungeonEnter>();
        // If no screen is found, the page stays open without a dungeon being set on it.
        if (PacketFlow.TryGetScreen<UI_DungeonEnter>(out var screen))
            screen.Init(UI_DungeonEnter.UIType.Page, mapIndex);
    }

    /// <summary>
    /// Both entry pages load the same screen, which is why OpenFor can look it up by one type.
    /// </summary>
    protected override void OnOpen() => LoadUI<UI_DungeonEnter>();
}

public sealed class UIPage_DungeonEnter : UIPage_DungeonEnterBase;

/// <summary>An entry page that goes back by itself when its event ends.</summary>
public abstract class UIPage_EventDungeonEnter : UIPage_DungeonEnterBase
{
    private readonly Subscriptions m_whileEvent = new();
    private int m_MapIndex;

    public void SetMapIndex(int mapIndex)
    {
        // Drops the listeners of the previous dungeon, so a second call doesn't leave two sets
        // behind.
        m_whileEvent.Clear();
        // An index that is unknown or belongs to no event becomes 0, and 0 means that nothing is
        // watched.
        m_MapIndex = IndunRuleDataTable.instance.GetItemFromPool(mapIndex) is { IsEvent: true } ? mapIndex : 0;
        if (m_MapIndex == 0)
            return;
        m_whileEvent.Add(EventDungeonManager.instance.OnEventGroupOpenStateChagned, CheckEvent);
        m_whileEvent.Add(EventDungeonManager.instance.OnEventDungeonDisplayStateChagned, CheckEvent);
        // The event may already be over when the page opens, and then no change would be
        // announced; hence one check at once.
        CheckEvent();
    }

    protected override void OnClose()
    {
        base.OnClose();
        // With 0 the method clears the subscriptions and returns, so a closed page can't send the
        // player back later.
        SetMapIndex(0);
    }

    private void CheckEvent()
    {
        // Both events lead here, and a change to some other event dungeon ends at this test. When
        // this one no longer runs, the player is told first and then taken back.
        if (EventDungeonManager.instance.IsRunning(m_MapIndex))
            return;
        DungeonText.ShowEventChanged();
        m_parent.BackTo();
    }
}

public sealed class UIPage_AttributeDungeonEnter : UIPage_EventDungeonEnter;
