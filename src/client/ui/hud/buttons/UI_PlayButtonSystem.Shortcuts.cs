/*
 * Runs the shortcut menu of the play screen: which buttons are seen, which marks they carry and
 * what a press opens. MainMenuRefresh decides the visibility from the options and the scene, while
 * FollowShortcutMarks ties marks and event buttons to their sources for as long as the screen is
 * shown. Several click handlers pass IsOpenOrGuide first, so a locked content leads to its guide
 * instead of its page. Buttons are reached by the number of their ShortcutMenuItems value.
 */
using Engine;

namespace Brask.UI;

public sealed partial class UI_PlayButtonSystem
{
    public enum ShortcutMenuItems
    {
        /// <summary>
        /// The numbers are indexes into m_ShortcutMenuButtons, so changing one without reordering
        /// the array would move marks and visibility to another button.
        /// </summary>
        MainMenu = 0,
        Mailbox = 1,
        Quest = 2,
        Inventory = 3,
        Battle = 4,
        Shop = 5,
        Plaza = 6,
        SpecialAchieve = 7,
        EventDungeon = 8,
        Exit = 9,
        /// <summary>
        /// The number of items, not an item: it has no button, and using it as an index would run
        /// past an array of ten.
        /// </summary>
        Max = 10,
    }

    /// <summary>
    /// Pairs each indicator with the button that carries its mark. Plaza, SpecialAchieve and Exit
    /// are not here, so FollowShortcutMarks binds no indicator to them.
    /// </summary>
    private static readonly (IndicatorTarget Target, ShortcutMenuItems Item)[] RedDots =
    [
        (IndicatorTarget.MainMenu, ShortcutMenuItems.MainMenu),
        (IndicatorTarget.Quest, ShortcutMenuItems.Quest),
        (IndicatorTarget.Inventory, ShortcutMenuItems.Inventory),
        (IndicatorTarget.Mail, ShortcutMenuItems.Mailbox),
        (IndicatorTarget.Battle, ShortcutMenuItems.Battle),
        (IndicatorTarget.Shop, ShortcutMenuItems.Shop),
        (IndicatorTarget.EventDungeon, ShortcutMenuItems.EventDungeon),
    ];

    /// <summary>In the order of <see cref="ShortcutMenuItems"/>.</summary>
    public UI_ButtonState[] m_ShortcutMenuButtons = [];
    public SceneObject m_InventoryMaxIndicator;
    public UI_SceneLayout m_SceneLayoutShortcutMenu;

    private static UIPageController Pages => UIManager.instance.PageController;

    /// <summary>Shows the shortcuts, or folds them as the options say.</summary>
    public void MainMenuRefresh()
    {
        for (var i = 0; i < m_ShortcutMenuButtons.Length; i++)
        {
            var item = (ShortcutMenuItems)i;
            // MainMenu is left alone so that a folded menu keeps its own button; Plaza and
            // SpecialAchieve are switched by FollowShortcutMarks and the event information. Exit
            // needs both an unfolded menu and a guild hall.
            if (item is not (ShortcutMenuItems.MainMenu or ShortcutMenuItems.Plaza or ShortcutMenuItems.SpecialAchieve))
                Shortcut(item).SetActive(!Configuration.MainMenuMinimize && (item != ShortcutMenuItems.Exit || Scene.IsGuildHallScene()));
        }
    }

    /// <summary>
    /// Goes through the DirectionManager instead of opening the page directly, so the page opens as
    /// one of its queued directions.
    /// </summary>
    public void OnClick_MainMenu() => DirectionManager.instance.Add(
        static (_, _) => UIManager.instance.PageOpenDirection<UIPage_MainMenu>(), new DirectionParameter(DirectionType.MainMenu, 0), null);

    public void OnClick_MenuMail()
    {
        if (IsOpenOrGuide(E_CONTENT_TYPE.MAIL))
            UIManager.instance.GetOrNewAsync<UI_MailSystem>(UI_ScreenLock.UntilLoaded(ScreenLockKeys.OPEN_MAIL, static (_, screen) => screen.uiFrame.Open()));
    }

    public void OnClick_MenuQuest()
    {
        if (IsOpenOrGuide(E_CONTENT_TYPE.SUB_QUEST))
            Pages.Open<UIPage_Quest>();
    }

    public void OnClickQuestList() => OnClick_MenuQuest();

    public void OnClick_MenuEquipment() => Pages.Open<UIPage_Inventory>();

    public void OnClick_MenuBattle() => Pages.Open<UIPage_MenuArena>();

    public void OnClick_MenuShop() => UtilCode.OpenShop();

    public void OnClick_MenuPlaza() => Pages.Open<UIPage_Plaza>();

    public void OnClick_MenuSpecialAchieve()
    {
        if (IsOpenOrGuide(E_CONTENT_TYPE.ACHIEVE))
        {
            // The view is updated from the loading callback, because the popup does not exist yet
            // when this call returns.
            UIManager.instance.NewAsync<UI_SpecialAchieve_Popup>(
                UI_ScreenLock.UntilLoaded(ScreenLockKeys.OPEN_SPECIAL_ACHIEVE, static (_, screen) => ((UI_SpecialAchieve_Popup)screen).UpdateView()));
        }
    }

    public void OnClickEventDungeon()
    {
        if (IsOpenOrGuide(E_CONTENT_TYPE.EVENT_DUNGEON))
            Pages.Open<UIPage_EventDungeonLobby>();
    }

    public void OnClick_MenuSkill()
    {
        // During an awaken transformation the skills may be barred; the text key is handed over
        // for that case, and the page stays closed.
        if (!UtilCode.CanUseContentInAwakenTransformaion(TextEnum.AWAKEN_SYSTEM_MSG_40))
            return;

        // Static, so it must be set before the page opens to decide which inner page comes first.
        UIPage_Skill.NextInnerPage = UIPage_Skill.InnerPageTypes.Select;
        Pages.Open<UIPage_Skill>();
    }

    /// <summary>Asks whether to go back to the field.</summary>
    public void OnClick_PrevFieldEvent()
    {
        // Does nothing while the dungeon is already being left or the popup is open, so repeated
        // presses do not stack popups.
        if (!Scene.ProcessingDungeonAbort && !UI_Exit_Popup.IsShow())
            UI_Exit_Popup.Show();
    }

    public void OnClick_BackToLobby() => Scene.BackToLobby(UIPageBase.UIPageType.UIPage_Lobby);

    /// <summary>Opens the options.</summary>
    public void OnClickZoom() => UIManager.instance.NewAsync<UI_Configuration>(UI_ScreenLock.UntilLoaded(ScreenLockKeys.OPEN_OPTION));

    /// <summary>A locked content shows its guide instead.</summary>
    private static bool IsOpenOrGuide(E_CONTENT_TYPE content)
    {
        // Reads the lock at the moment of the press, so a content unlocked a moment ago opens
        // without a refresh of the menu.
        var isLocked = UserDataStorage.ContentLimitInfo.Value.IsContentLock(content, 0, 0);
        if (isLocked)
            ContentLimitManager.instance.ShowContentGuide(content, false);
        return !isLocked;
    }

    /// <summary>
    /// Throws if the array has no button at that index, so it must cover each item used here.
    /// </summary>
    private UI_ButtonState Shortcut(ShortcutMenuItems item) => m_ShortcutMenuButtons[(int)item];

    private void FollowShortcutMarks()
    {
        foreach (var (target, item) in RedDots)
        {
            WhileShown.Bind(target, _ => ShowMark(target, item));
            // The main quest also decides what ShowMark lets through, so a change in it must
            // redraw each mark even if its own indicator stays the same.
            WhileShown.Listen(QuestManager.instance.CompletedMainQuestGroupIndex, (_, _) => ShowMark(target, item));
        }
        // Plaza starts hidden here, and MainMenuRefresh leaves it so.
        Shortcut(ShortcutMenuItems.Plaza).SetActive(false);
        WhileShown.Bind(UserDataStorage.ItemInventoryInfo, OnInvenIsMaxChanged);
        WhileShown.Bind(UserDataStorage.InGameEventInfo, OnUpdateInGameEventInfo);

        var (achievements, schedule) = (IndicatorManager.AchieveIndicatorInformation, TimeScheduleManager.instance);
        // The same method is added and removed, which lets the event find it again; leaving out
        // the removal would keep calling a screen no longer shown.
        WhileShown.Add(() => achievements.OnNeedToCheckHasReward += OnSpecialAchieveIndicator, () => achievements.OnNeedToCheckHasReward -= OnSpecialAchieveIndicator);
        // The event tells of later changes, so the present state is drawn once by hand.
        OnSpecialAchieveIndicator();
        // Asked once a second, because what the shop offers can change with the clock alone.
        WhileShown.Add(() => schedule.AddCallbackPerSecond(UpdateShopEventInfo), () => schedule.RemoveCallbackPerSecond(UpdateShopEventInfo));
    }

    /// <summary>Before his first quest is done, a newcomer has nothing else to look at.</summary>
    private void ShowMark(IndicatorTarget target, ShortcutMenuItems item)
    {
        var state = IndicatorManager.GetIndicatorState(target);
        // At group index 0 the mask keeps the lock and drops the other flags: a locked content
        // still looks locked, but a reward mark stays hidden. From the first completed group on,
        // the full state is shown.
        Shortcut(item).SetIndicatorState(QuestManager.instance.CompletedMainQuestGroupIndex.Value == 0 ? state & IndicatorState.Lock : state);
    }

    /// <summary>
    /// Looks at the item bag alone; other bags being full does not light the indicator.
    /// </summary>
    private void OnInvenIsMaxChanged(InvenItemInformation inven, ParameterType p) =>
        m_InventoryMaxIndicator.Active = inven.GetPlayerInventory()[InventoryOfCharacter.Bag.item].IsFull;

    /// <summary>
    /// Shows or hides the button with the event, whether the menu is folded or not, since
    /// MainMenuRefresh skips this item.
    /// </summary>
    private void OnUpdateInGameEventInfo(InGameEventInformation info, ParameterType p) =>
        Shortcut(ShortcutMenuItems.SpecialAchieve).SetActive(info.IsEventSpecialAchieve());

    private void OnSpecialAchieveIndicator() => Shortcut(ShortcutMenuItems.SpecialAchieve).SetStateType(
        IndicatorManager.AchieveIndicatorInformation.HasSpecialAchieveReward() ? UI_ButtonState.StateType.Attention : UI_ButtonState.StateType.Normal, false);

    /// <summary>
    /// Either reason is enough. The raised gacha rate is asked for only if no purchasable item was
    /// found.
    /// </summary>
    private void UpdateShopEventInfo() => Shortcut(ShortcutMenuItems.Shop).setEventState(
        ShopManager.instance.HasPurchasableOmakeItem(false) is not null || UserDataStorage.InGameEventInfo.Value.IsEventContent(E_EVENT_TYPE.GACHA_RATE_UP));
}
