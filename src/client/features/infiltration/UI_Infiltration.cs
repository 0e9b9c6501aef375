/*
 * Shows the lands that can be infiltrated as a scrolling list and takes a click on one through to
 * party matching. Each UI_Infiltration_ListItem draws one table row, asks about a missing wing
 * where the land needs one, and hands the click to the screen that owns it. The screen checks the
 * field state, conflicts and tickets in CanStart, then queues an automatic match, opens manual
 * matching, or lets UI_Infiltration_Popup ask before StartInfiltration runs. Slots change the row
 * they show, so the screen keeps the scroll position of the rewards by map. Ticket and inventory
 * changes update the list while the screen is enabled.
 */
using System.Numerics;
using Engine;
using static E_CONFLICT_EVENT_STATE;
using AutoRepeatState = QuestManager.AutoRepeatState;

/// <summary>A card for each land that players of the realm steal into.</summary>
public sealed class UI_Infiltration : PageScreen
{
    /// <summary>
    /// Decides whether the back button shows and whether closing also steps the page controller
    /// back.
    /// </summary>
    public enum UIType
    {
        Popup = 0,
        Page = 1,
    }

    /// <summary>So long before a conflict there, and after its start, nobody gets in.</summary>
    private const int ConflictSeconds = 600;

    /// <summary>By map: how far the card's rewards are scrolled.</summary>
    private readonly Dictionary<int, Vector2> m_rewardItemScrollPos = [];

    /// <summary>
    /// Counts as a page until SetUIType is called; OnClick_Close reads it.
    /// </summary>
    private UIType m_uiType = UIType.Page;

    public UI_ScrollViewTemplate m_scrollView;
    public SceneObject m_previousBtn;

    private static E_REALM Realm => SceneDataTable.SelectedRealm;

    /// <summary>
    /// Only the quest group required for the selected realm counts, so one row can be open for one
    /// realm and locked for another.
    /// </summary>
    public static bool IsAvaliableInfiltration(InfiltrationData data) => QuestManager.instance.IsCompletedMainQuestGroup(data.GetRequiredQuestGroup(Realm));

    /// <summary>
    /// Goes through all conflicts, and the first one that blocks this map ends the search. Before
    /// the start, 600 seconds left block and 601 do not. During a conflict the elapsed time is
    /// worked out: with MaxMinutes 30 and 1300 seconds left, 1800 - 1300 = 500 blocks, while 1100
    /// left gives 700 and lets the player in.
    /// </summary>
    public static bool CanStartInfiltrationWithConflictState(int refMapIndex)
    {
        var conflicts = UserDataStorage.ConflictInfo.Value;
        for (var i = 0; i < conflicts.GetAllInfoCount(); i++)
        {
            var conflict = conflicts.GetAllInfo(i);
            // The switch belongs to conflict.State alone and is reached only once a table row for
            // this map was found; a conflict without a row blocks nothing.
            if (ConflictDataTable.instance.Get(conflict.ConflictIndex) is { } row && row.MapIndex == refMapIndex && conflict.State switch
            {
                PRE_EVENT => conflict.RemainTime <= ConflictSeconds,
                IN_PROGRESS => row.MaxMinutes * 60 - conflict.RemainTime <= ConflictSeconds,
                _ => false,
            })
            {
                return false;
            }
        }
        return true;
    }

    /// <summary>
    /// The repeat is handed on as a callback for the start of the match, so the click itself does
    /// not yet change the auto-repeat state. Manual matching takes no such callback, and no button
    /// of the slots combines the two.
    /// </summary>
    public void OnClick_Start(int refMapIndex, bool autoMatching, bool autoRepeat)
    {
        if (!CanStart(refMapIndex, autoRepeat))
            return;

        if (autoMatching)
            StartInfiltration(refMapIndex, autoRepeat ? () => Repeat(refMapIndex) : null);
        else
            PartyMatchingManager.instance.StartManualMatchingUI(PartyMatchingManager.PartyMatchTypes.Infiltration, refMapIndex, requireTicket: 1);
    }

    /// <summary>
    /// Checks nothing itself: OnClick_Start and OnClick_Picture run CanStart beforehand. A null
    /// callback means a single run without repeat.
    /// </summary>
    public void StartInfiltration(int mapIndex, Action? onMatchStart)
    {
        PartyMatchingManager.instance.StartAutoMatch(PartyMatchingManager.PartyMatchTypes.Infiltration, mapIndex, 0, onMatchStart);
        UIManager.instance.PageController.BackToFirst();
        Close();
    }

    /// <summary>Asks first; the map's picture leads here.</summary>
    public void OnClick_Picture(int refMapIndex)
    {
        if (CanStart(refMapIndex, autoRepeat: false))
            UIManager.instance.New<UI_Infiltration_Popup>().UpdateView(this, refMapIndex);
    }

    public void SetUIType(UIType uiType)
    {
        m_uiType = uiType;
        m_previousBtn.Active = uiType == UIType.Page;
    }

    /// <summary>
    /// A page has to leave the page controller's stack as well; the screen is deleted in both
    /// modes.
    /// </summary>
    public void OnClick_Close()
    {
        if (m_uiType == UIType.Page)
            UIManager.instance.PageController.BackTo();
        UIManager.instance.Delete<UI_Infiltration>();
    }

    public void OnClick_Back() => UIManager.instance.PageController.BackTo();

    /// <summary>
    /// A map whose position was never kept gives (0, 0).
    /// </summary>
    public Vector2 GetRewardScroll(int map) => m_rewardItemScrollPos.GetValueOrDefault(map);

    public void KeepRewardScroll(int map, Vector2 position) => m_rewardItemScrollPos[map] = position;

    protected override void WhenStarted()
    {
        var rows = InfiltrationDataTable.instance.GetAll();
        m_scrollView.SetData(rows);
        // Counts the open rows only up to the first locked one: open, open, open, locked gives 3
        // and a move by 2, to the last open land of that run. With 0 or 1 the list stays where it
        // is.
        var open = rows.TakeWhile(IsAvaliableInfiltration).Count();
        if (open > 1)
            m_scrollView.MoveLeft(open - 1);
    }

    /// <summary>The buttons follow the tickets.</summary>
    protected override void WhenEnabled()
    {
        DungeonAccess.Tickets.AddTicketChangedCallback(E_TICKET_TYPE.INFILTRATION, OnTicketsChanged, getValue: false);
        WhileShown.Listen(UserDataStorage.ItemInventoryInfo, OnUpdateInvenInfo);
    }

    /// <summary>
    /// Must name the same method that WhenEnabled added; the inventory listener goes through
    /// WhileShown and has no counterpart here.
    /// </summary>
    protected override void WhenDisabled() => DungeonAccess.Tickets.RemoveTicketChangedCallback(E_TICKET_TYPE.INFILTRATION, OnTicketsChanged);

    /// <summary>
    /// The tickets passed in are not read, because ShowState counts them anew.
    /// </summary>
    private void OnTicketsChanged(TicketInfos.TicketInfo tickets) => m_scrollView.UpdateRect(true);

    private void OnUpdateInvenInfo(InvenItemInformation inventory, ParameterType parameter) => m_scrollView.UpdateRect(true);

    /// <summary>It needs no hand over there, whatever he does at home.</summary>
    private static void Repeat(int map)
    {
        (QuestManager.instance.AutoRepeat, QuestManager.instance.AutoRepeatIndex) = (AutoRepeatState.infiltration, map);
        UserDataStorage.BattleInfo.ForgetRefusal();
    }

    /// <summary>
    /// Tells the player the first obstacle only, so a true result is the only silent one. Tickets
    /// come last, so the shop is not offered for a land that is closed anyway. A repeat needs two
    /// tickets, one for this run and one for the next: with a single ticket a plain start passes
    /// and a repeat opens the shop.
    /// </summary>
    private static bool CanStart(int map, bool autoRepeat)
    {
        if (FieldManager.instance.ShouldInfiltrationDisabled(map))
            UI_BMessageBox.Show(TextEnum.PVP_OK, TextEnum.FIELD_BOSS_INFILTRATION_TEXT);
        else if (!CanStartInfiltrationWithConflictState(map))
            UI_BMessageBox.Show(TextEnum.PVP_OK, TextEnum.MESSAGE_UI_Infiltration_Popup_02);
        else if (PartyMatchingManager.CountOwnTickets(E_TICKET_TYPE.INFILTRATION) < (autoRepeat ? 2 : 1))
            ShopManager.instance.ShowBuyPopup(ShopItemKey.BuyTicketInfiltration, false);
        else
            return true;
        return false;
    }
}

/// <summary>A land to steal into: locked, open, or the one where the player is at work.</summary>
public sealed class UI_Infiltration_ListItem : ScrollViewSlot
{
    /// <summary>
    /// Null until the first valid row arrives; until then clicks do nothing.
    /// </summary>
    private InfiltrationData? m_data;

    public Label areaName;
    public Label desc;
    public Label requireTickets;
    public Image icon;
    public SceneObject m_TextNeedWing;
    public Label lockedDesc;
    public Label m_PartyMatchText;
    public Label m_PartyMatchDisableText;
    public SceneObject m_Repeat;
    public SceneObject m_RepeatDisable;
    public SceneObject m_AutoMatching;
    public SceneObject m_AutoMatchingDisable;
    public SceneObject m_ManualMatching;
    public SceneObject m_ManualMatchingDisable;
    public SceneObject m_Locked;
    public SceneObject m_Playing;
    public UI_ScrollViewTemplate m_RewardScrollView;

    /// <summary>
    /// Looked up through the owner at each use, so a slot works only beneath a UI_Infiltration.
    /// </summary>
    private UI_Infiltration Screen => Owner.GetAbove<UI_Infiltration>()!;

    public override void UpdateView(object? data, bool isSelected)
    {
        // Data of another type, or a map without a scene row, leaves the slot as it was.
        if (data is not InfiltrationData row || SceneDataTable.instance.Get(row.RefMapIndex) is not { } scene)
            return;

        // Has to come before m_data changes and ShowRewards refills the list, or the position
        // would be kept under the wrong map or lost. It also carries the position over when the
        // same row is drawn again.
        if (m_data is { } former)
            Screen.KeepRewardScroll(former.RefMapIndex, m_RewardScrollView.NormalizedPosition);
        m_data = row;
        (areaName.Text, desc.Text, requireTickets.Text) = (scene.SceneName, scene.SceneDesc, $"{row.RequireTickets}");
        DungeonLooks.ShowPicture(icon, scene);
        m_TextNeedWing.Active = row.NeedWing;
        ShowState(row);
        ShowRewards(row);
    }

    public void OnClick_AutoMatchingStart() => Start(autoMatching: true, autoRepeat: false);

    public void OnClick_ManualMatchingStart() => Start(autoMatching: false, autoRepeat: false);

    public void OnClick_Repeat() => Start(autoMatching: true, autoRepeat: true);

    /// <summary>
    /// Does nothing for a locked land or while an infiltration runs; otherwise the wing question
    /// comes before the screen's own checks.
    /// </summary>
    public void OnClick_Picture()
    {
        if (m_data is { } row && WhyLocked(row) is null && QuestManager.instance.CurInfiltrationQuest is null)
            AskForWing(row, () => Screen.OnClick_Picture(row.RefMapIndex));
    }

    protected override void WhenStarted()
    {
        WhileAlive.CaptionPartyButton(m_PartyMatchText);
        WhileAlive.CaptionPartyButton(m_PartyMatchDisableText);
    }

    /// <summary>
    /// Null means not locked. The order decides which reason is shown when several apply: quest,
    /// then field boss, then conflict.
    /// </summary>
    private static string? WhyLocked(InfiltrationData row)
    {
        if (!UI_Infiltration.IsAvaliableInfiltration(row))
            return TextEnum.MESSAGE_UI_Infiltration_ListItem_01.Text(DungeonAccess.DescribeQuestGroup(row.GetRequiredQuestGroup(DungeonAccess.Realm)));
        if (FieldManager.instance.ShouldInfiltrationDisabled(row.RefMapIndex))
            return TextEnum.FIELD_BOSS_INFILTRATION.Text();
        // A running infiltration lifts the conflict lock, so that ShowState can show it as being
        // played instead of locked.
        return QuestManager.instance.CurInfiltrationQuest is not null || UI_Infiltration.CanStartInfiltrationWithConflictState(row.RefMapIndex)
            ? null
            : TextEnum.MESSAGE_UI_Infiltration_ListItem_02.Text();
    }

    /// <summary>
    /// Runs the action at once when no wing is needed or one is worn; otherwise the answer in the
    /// message box decides.
    /// </summary>
    private static void AskForWing(InfiltrationData row, Action then)
    {
        if (row.NeedWing && !MovingController.PlayerCharacterEquipWing())
            ShowWingMessageBox(then);
        else
            then();
    }

    private static void ShowWingMessageBox(Action startsAnyway)
    {
        var box = UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, TextEnum.UI_BMessageBox_06);
        box.SetOKCancelText(TextEnum.UI_BMessageBox_07.Text(), TextEnum.UI_BMessageBox_08.Text());
        // The roles are turned round here: OK leads to the inventory and drops the start, while
        // Cancel goes on without a wing.
        box.OnOK = static () => UIManager.instance.PageController.Open<UIPage_Inventory>();
        box.OnCancel = startsAnyway;
    }

    private void Start(bool autoMatching, bool autoRepeat)
    {
        // The row is captured at the click, so a late answer to the wing question still means that
        // land, even if the slot shows another by then.
        if (m_data is { } row)
            AskForWing(row, () => Screen.OnClick_Start(row.RefMapIndex, autoMatching, autoRepeat));
    }

    /// <summary>
    /// The slot is in one of three states. Locked shows the reason and the disabled buttons;
    /// playing shows m_Playing and no start or repeat button; open shows both matching buttons,
    /// even without a ticket, since CanStart then offers the shop. In an open land one ticket gives
    /// m_RepeatDisable, two give m_Repeat.
    /// </summary>
    private void ShowState(InfiltrationData row)
    {
        var reason = WhyLocked(row);
        var isPlaying = reason is null && QuestManager.instance.CurInfiltrationQuest is not null;
        var isOpen = reason is null && !isPlaying;
        var canRepeat = isOpen && PartyMatchingManager.CountOwnTickets(E_TICKET_TYPE.INFILTRATION) >= 2;
        lockedDesc.Text = reason ?? "";
        m_Locked.Active = m_AutoMatchingDisable.Active = m_ManualMatchingDisable.Active = reason is not null;
        m_AutoMatching.Active = m_ManualMatching.Active = isOpen;
        (m_Playing.Active, m_Repeat.Active, m_RepeatDisable.Active) = (isPlaying, canRepeat, !isPlaying && !canRepeat);
    }

    /// <summary>Those of all quests that may wait there.</summary>
    private void ShowRewards(InfiltrationData row)
    {
        // Without a character the rewards cannot be chosen, and the list stays as it is.
        if (DungeonAccess.Character is not { CharacterTableIndex: var character })
            return;

        // Quest groups missing from the table drop out. Equal type, index and amount count as one
        // reward: two groups that give 100 of a thing show it once, but 100 and 200 of it show
        // twice.
        List<RewardItem> rewards =
        [
            .. row.GetQuestGroups(DungeonAccess.Realm).Select(QuestGroupDataTable.instance.Get).OfType<QuestGroupData>()
                .SelectMany(group => RewardDataTable.instance.GetRewardPackageDatas(group.RewardRefIndex, character))
                .Select(static part => part.RewardInfoInfiltration).DistinctBy(static reward => (reward.Type, reward.RefIndex, reward.Amount))
                .SelectMany(reward => RewardItem.CreateRewardItems(reward, character, getDetailList: false)),
        ];
        m_RewardScrollView.SetOnClickSlot(static (_, reward) => UI_RewardPopupUtility.ShowPopup(reward as RewardItem, 0, true, null));
        m_RewardScrollView.SetData(rewards);
        // Only after SetData, because the position is a share of the new content.
        m_RewardScrollView.NormalizedPosition = Screen.GetRewardScroll(row.RefMapIndex);
    }
}

/// <summary>Asks whether to steal into a land now.</summary>
public sealed class UI_Infiltration_Popup : UIPopup
{
    private UI_Infiltration? parent;
    private int mapIndex;

    public Label desc;

    public void UpdateView(UI_Infiltration parent, int refMapIndex)
    {
        this.parent = parent;
        if (InfiltrationDataTable.instance.Get(refMapIndex) is not { } row)
            return;
        (mapIndex, desc.Text) = (row.RefMapIndex, TextEnum.MESSAGE_UI_Infiltration_Popup_01.Text(row.Title));
    }

    public void OnClick_Confirm()
    {
        // The screen may have gone while the question stood open, so the match starts only if it
        // still exists.
        Close();
        if (parent.Exists())
            parent.StartInfiltration(mapIndex, null);
    }

    public void OnClick_Cancel() => Close();
}
