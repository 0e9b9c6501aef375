/*
 * Opens content pages and then steers them to an entry, such as a quest tab, a dungeon map, an
 * attribute or an inventory tab. The page or its data may not be ready at once, so the second step
 * is often held back: as an action reserved with IndunManager before the request is sent, in a
 * coroutine that waits for frames or a screen lock, or through WhenReady, which waits for the
 * screen's own signal. Openers of dungeons and wars check the content lock first and do nothing
 * more when it is closed.
 */
using System.Collections;
using Engine;

// Screens of contents, opened on a chosen entry.
public static partial class UtilCode
{
    public static void QuestPageInitTab(UI_QuestPage.QuestPageType initQuestPageType, int[] GoalRefList, UI_QuestBoard_Event.EVENT_MENU initEventPageType)
    {
        if (initQuestPageType == UI_QuestPage.QuestPageType.Event && !UserDataStorage.InGameEventInfo.Value.IsQuestEvent())
        {
            UI_BMessageBox.Show(TextEnum.msg_shortcut13);
            return;
        }

        PageStack.Open<UIPage_Quest>();
        // Only the first goal is used; an empty list passes 0.
        UI_QuestPage.SetInitTab(initQuestPageType, GoalRefList.FirstOrDefault(), initEventPageType);
    }

    public static void Open_UIPage_Inventory(ItemGrowTypes devType, int invenTab)
    {
        if (CanUseContentInAwakenTransformaion(TextEnum.AWAKEN_SYSTEM_MSG_40))
            UIPage_Inventory.OpenAnd(window => ChangeCharacterInfoTab(window, devType, invenTab));
    }

    /// <summary>
    /// Both steps wait until the window has started, and the development view is set before the tab
    /// is chosen.
    /// </summary>
    public static void ChangeCharacterInfoTab(UI_CharacterInfo uiCharacterInfo, ItemGrowTypes devType, int invenTab) => uiCharacterInfo.RunWhenStarted(() =>
    {
        uiCharacterInfo.ShowUIItemDevelopment(devType, null, ItemPartTypes.None);
        uiCharacterInfo.SelectTab(invenTab, false);
    });

    public static void OpenDungeonList(int RefMapIndex)
    {
        if (Links.IsContentLocked(E_CONTENT_TYPE.DUNGEON))
            return;

        // The follow-up is reserved before the request, so it is in place when the answer comes. A
        // map below 1 reserves null, that is, no particular entry.
        IndunManager.instance.Reserve_IndunInfo_OpenDungeonUIPage(DungeonEntry(RefMapIndex));
        PacketFlow_Indun.CS_IndunInfo(0);
    }

    public static void OpenAttributeDungeonByMapIndex(int RefMapIndex) => OpenAttributeDungeon(DungeonEntry(RefMapIndex));

    public static void OpenAttributeDungeonByAttributeType(E_ATTRIBUTE_OPTION_TYPE attributeType) => OpenAttributeDungeon(() =>
    {
        // This runs after the page was asked for, so the screen is looked up now and not when the
        // action is built.
        if (PacketFlow.TryGetScreen<UI_AttributeDungeon>(out var screen))
            WhenReady(screen.IsInit, screen.OnInitFinished, () => screen.ForceSelectAttributeType(attributeType));
    });

    public static void OpenDungeonPartyRaidListByMapIndex(int RefMapIndex)
    {
        // The screen is null when entry was refused. The coroutine runs on the UI manager, not on
        // the raid screen.
        if (OpenPartyRaids() is var screen && screen.Exists())
            UIManager.instance.StartRoutine(CoOpenDungeonPartyRaidList(screen, RefMapIndex));
    }

    public static void OpenDungeonPartyRaidListByAttributeType(E_ATTRIBUTE_OPTION_TYPE attributeType)
    {
        if (OpenPartyRaids() is var screen && screen.Exists())
            WhenReady(screen.IsInit, screen.OnInitFinished, () => screen.ForceSelectAttributeType(attributeType));
    }

    public static void OpenGuildDungeonList(int RefMapIndex)
    {
        if (!MayEnter(E_CONTENT_TYPE.GUILD_DUNGEON))
            return;

        // Set before the page opens, so that it already holds during the opening.
        UserDataStorage.GuildDungeonInfo.OpGuildDungeonPage = true;
        PageStack.Open<UIPage_Guild>();
        UIManager.instance.StartRoutine(CoOpenGuildDungeonList(RefMapIndex));
    }

    /// <summary>
    /// IfOpen only builds an action; the last pair of brackets runs it at once.
    /// </summary>
    public static void OpenGenocideDungeon() => IfOpen(E_CONTENT_TYPE.GENOCIDE_DUNGEON, Page<UIPage_InGameGenocideDungeonStage>())();

    public static void OpenHolyWar() => IfOpen(E_CONTENT_TYPE.HOLY_WAR, Page<UIPage_InGameHolyWarStage>())();

    public static void OpenHolyDungeon()
    {
        if (Links.IsContentLocked(E_CONTENT_TYPE.HOLY_DUNGEON))
            return;

        PageStack.Open<UIPage_InGameHolyWarStage>();
        // The dungeon is reached through the holy war page, as if the player had pressed the
        // button there.
        if (PacketFlow.TryGetScreen<UI_HolyWar>(out var screen))
            screen.OnClickDungeon();
    }

    /// <summary>The page opens before the new list arrives.</summary>
    public static void GotoConflict()
    {
        if (Links.IsContentLocked(E_CONTENT_TYPE.FIELD_CONFLICT))
            return;

        UserDataStorage.ConflictInfo.AddListenerDelegate(UpdateConflictInfo, getValue: true);
        PacketFlow_Conflict.Send_CS_ConflictFieldList(true);
    }

    public static void UpdateConflictInfo(ConflictInformation info, ParameterType param1)
    {
        // The listener takes itself off first, so that later changes of the conflict data do not
        // open the page again.
        UserDataStorage.ConflictInfo.RemoveListenerDelegate(UpdateConflictInfo);
        PageStack.Open<UIPage_ConflictList>();
    }

    public static IEnumerator CoOpenDungeonPartyRaidList(UI_DungeonPartyRaid ui, int mapIndex)
    {
        // One frame passes before the items are read. The screen may be gone by then, so it is
        // checked again.
        yield return null;
        if (ui.Exists() && ui.ScrollItems.FirstOrDefault(item => item.Data is null || item.Data.RefMapIndex == mapIndex) is var item && item.Exists())
            item.PerformClick();
    }

    public static IEnumerator CoOpenGuildDungeonList(int mapIndex)
    {
        while (UI_ScreenLock.IsLock(ScreenLockKeys.OPEN_GUILD))
            yield return null;
        // One more frame passes after the lock is lifted. An item without data does not match, and
        // when no item fits, the page stays open with nothing clicked.
        yield return null;
        if (PacketFlow.TryGetScreen<UI_GuildDungeon>(out var screen) && screen.MapListItems.FirstOrDefault(item => item.Data?.RefMapIndex == mapIndex) is var item && item.Exists())
            item.PerformClick();
    }

    /// <summary>For contents of parties: open, and no other match is being looked for. The player is told why not.</summary>
    private static bool MayEnter(E_CONTENT_TYPE content) => !Links.IsContentLocked(content) && !LinkToContentsInfomation.IsMatching();

    private static Action? DungeonEntry(int map) => map < 1 ? null : () => UIPage_DungeonEnterBase.OpenFor(map);

    /// <summary>
    /// The ways by map and by attribute share this lock check and request and differ only in the
    /// step they reserve.
    /// </summary>
    private static void OpenAttributeDungeon(Action? then)
    {
        if (Links.IsContentLocked(E_CONTENT_TYPE.ELITE_DUNGEON))
            return;

        IndunManager.instance.Reserve_IndunInfo_OpenAttributeDungeonUIPage(then);
        PacketFlow_Indun.CS_IndunInfo(0);
    }

    private static UI_DungeonPartyRaid? OpenPartyRaids()
    {
        if (!MayEnter(E_CONTENT_TYPE.PARTY_RAID_DUNGEON))
            return null;

        PageStack.Open<UIPage_DungeonPartyRaid>();
        return UIManager.instance.Get<UI_DungeonPartyRaid>();
    }

    /// <summary>
    /// On a ready screen the step runs at once, since the signal may already have passed; otherwise
    /// the signal runs it. The caller reads the flag just before the call.
    /// </summary>
    private static void WhenReady(bool isReady, XAction onReady, XAction.Func then)
    {
        if (isReady)
            then();
        else
            onReady.Add(then);
    }
}
