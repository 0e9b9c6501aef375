/// <summary>The quest book. It opens at the quest that the player follows, unless something else was asked for.</summary>
[CurrencyView(CurrencyType.QuestTicket, CurrencyType.Gold, CurrencyType.UserCash, CurrencyType.CharacterCash)]
public sealed class UIPage_Quest : UIPageBase
{
    /// <summary>
    /// The limit handed to LoadUILocked, which holds the LOAD_QUEST_PAGE_UI lock during the load.
    /// </summary>
    private const float LongestLoad = 20;

    public override TextEnum GetTitleTextKey() => TextEnum.MESSAGE_UIPageList_32;

    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUILocked<UI_QuestPage>(ScreenLockKeys.LOAD_QUEST_PAGE_UI, OnLoadCompleted, LongestLoad);
    }

    /// <summary>
    /// A reservation that exists when the load ends goes first; the followed quest is reserved only
    /// if there is none. When the player follows no quest, nothing is reserved here.
    /// </summary>
    private static void OnLoadCompleted(string path, UIBase loaded)
    {
        if (QuestManager.instance.UserTargetQuest is { } followed && !UI_QuestPage.IsAlreadyReservedOpen)
            UI_QuestPage.ReserveOpenQuest(followed.QuestGroupData);
    }
}

public partial class LinkToContentsInfomation
{
    [ContentsLink(ContentsLinks.MAINQUEST)]
    private static void QuestMain()
    {
        // The main quest link alone steps back through the pages before it opens the book; the
        // other three go straight to OpenQuests.
        Pages.BackTo(1);
        OpenQuests(QUEST_TYPE.MAIN);
    }

    [ContentsLink(ContentsLinks.SUBQUEST)] private static void QuestSub() => OpenQuests(QUEST_TYPE.SUB);

    [ContentsLink(ContentsLinks.DAILYQUEST)] private static void QuestDaily() => OpenQuests(QUEST_TYPE.DAILY);

    [ContentsLink(ContentsLinks.CONTINUOUSQUEST)] private static void QuestContinuous() => OpenQuests(QUEST_TYPE.REPEATABLE);

    /// <summary>
    /// The reservation is a static call, so it needs no reference to the page that has just been
    /// asked for.
    /// </summary>
    private static void OpenQuests(QUEST_TYPE type)
    {
        Pages.Open<UIPage_Quest>();
        UI_QuestPage.ReserveOpenQuestType(type);
    }
}
