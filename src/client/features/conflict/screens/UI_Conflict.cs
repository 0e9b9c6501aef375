/*
 * Lists the conflicts and lets the player travel to one. Opening the page loads UI_Conflict and
 * requests the list; UI_Conflict is bound to UserDataStorage.ConflictInfo and passes the entries
 * to its scroll view, where a UI_Conflict_Item shows one of them. The list watches for entries
 * that have run out and requests new data, while a card recounts its own time on a timer. Whether
 * a card can be entered depends first on the character, through WhyNotEnter, and then on the time
 * left.
 */
using Engine;
using static E_CONFLICT_EVENT_STATE;

/// <summary>The day's conflicts.</summary>
[CurrencyView(CurrencyType.Gold, CurrencyType.UserCash, CurrencyType.CharacterCash)]
public sealed class UIPage_ConflictList : UIPageBase
{
    public override TextEnum GetTitleTextKey() => TextEnum.UIPage_ConflictList_100111;

    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUI<UI_Conflict>();
        PacketFlow_Conflict.Send_CS_ConflictFieldList(isForceSend: false);
    }
}

/// <summary>A card for each conflict that is fought now or that the character may still enter, the next one first.</summary>
public sealed class UI_Conflict : PageScreen
{
    private ConflictInformation? m_Info;

    public UI_ScrollViewTemplate m_scrollView;

    [Optional] public SceneObject? m_NoConflict;

    public void UpdateView(ConflictInformation info, ParameterType param1)
    {
        m_Info = info;
        // Running conflicts go before the enterable ones, and both keep the order in which
        // ConflictInformation gives them.
        List<ConflictInformation.Info> cards = [.. info.Running, .. Enumerable.Range(0, info.GetEnterableInfoArenaCount()).Select(info.GetEnterableInfoArena)];
        m_scrollView.SetData(cards);
        m_NoConflict.ShowIf(cards.Count == 0);
    }

    protected override void WhenStarted() => WhileAlive.Bind(UserDataStorage.ConflictInfo, UpdateView);

    /// <summary>The next one has begun, or the last one is over: time for a new list.</summary>
    protected override void EachFrame()
    {
        // Looks only at the first entry of either group, so it depends on the one that runs out
        // soonest being first. An empty Running does not match the pattern and adds nothing, and
        // before any data has come nothing is outdated.
        var isOutdated = m_Info is { Running: [{ RemainTime: var left }, ..] } && left <= 0
            || m_Info is not null && m_Info.GetEnterableInfoArenaCount() > 0 && m_Info.GetEnterableInfo(0).RemainTime <= 0;
        // The list stays outdated on all frames until new data arrives; the lock keeps that from
        // sending a request per frame.
        if (isOutdated && !PacketLock<CS_ConflictFieldList>.IsLock)
            PacketFlow_Conflict.Send_CS_ConflictFieldList(isForceSend: true);
    }
}

/// <summary>A conflict: where, when, what there is to win, and the way there.</summary>
public sealed class UI_Conflict_Item : ScrollViewSlot
{
    /// <summary>It can be entered from half an hour before.</summary>
    public const float EnterableSeconds = 1800;
    /// <summary>
    /// Seconds between two recounts. Half a second is short enough that the countdown in whole
    /// seconds does not visibly skip.
    /// </summary>
    private const float Period = 0.5f;

    private ConflictInformation.Info m_ConflictInfo;
    /// <summary>
    /// Null until the card has been given a conflict that the tables know; the clicks and the
    /// recount do nothing until then.
    /// </summary>
    private ConflictData? m_ConflictData;

    public Label m_ConflictTypeText;
    public Image m_MapImage;
    public Label m_MapNameText;
    public Label m_StartTimeText;
    public Label m_RemainTimeText;
    public SceneObject m_RewardInfoObject;
    public SceneObject m_NoRewardObject;
    public Button m_EnterButton;
    public SceneObject m_CannotEnterButton;
    public Label m_CannotEnterButtonText;

    public override void UpdateView(object? data, bool isSelected)
    {
        // All three lookups must succeed before anything is changed, so the fields and the labels
        // belong to the same conflict.
        if (data is not ConflictInformation.Info info || ConflictDataTable.instance.Get(info.ConflictIndex) is not { } row
            || SceneDataTable.instance.Get(row.MapIndex) is not { } scene)
        {
            return;
        }

        (m_ConflictInfo, m_ConflictData) = (info, row);
        m_MapNameText.Text = scene.SceneName;
        m_ConflictTypeText.Text = row.Title;
        m_MapImage.Sprite = GameResourceManager.instance.GetSpriteFromPool(scene.WorldmapIconName);
        var hasOutgrown = ConflictInformation.HasOutgrown(row);
        (m_NoRewardObject.Active, m_RewardInfoObject.Active) = (hasOutgrown, !hasOutgrown);
        // A slot can be filled again with another conflict, so the running timer is cancelled
        // first, or timers would pile up. The direct call afterwards shows the time at once
        // instead of half a second later.
        CancelTimer(SetConflictInfo);
        Every(Period, Period, SetConflictInfo);
        SetConflictInfo();
    }

    public void OnWinRewardClick() => ShowReward(m_ConflictData?.RewardInfoWin);

    public void OnLoseRewardClick() => ShowReward(m_ConflictData?.RewardInfoDefeat);

    public void OnClick_Enter()
    {
        // Pressing does nothing on the conflict's own map. The callback holds row and not the
        // field, so the destination stays the same even if the slot is refilled before it runs.
        if (m_ConflictData is { } row && SceneManager.instance.CurrentScene?.SceneID != row.MapIndex)
            SceneManager.CancelMatchingFirst(() => SceneManager.instance.GoToNextScene(row.MapIndex, partyMatch: false));
    }

    public void OnClick_Help()
    {
        if (m_ConflictData is { } row)
            UtilCode.ShowHelpConflict(row.Title, row.Type);
    }

    private static void ShowReward(RewardInformation? reward)
    {
        // A list says how much it is. The popup of a single reward leaves that to the slot that was pressed.
        if (reward is not null)
            UI_RewardPopupDetail.Show(UI_RewardPopupUtility.Expand(reward), enableLinkToContents: true, null);
    }

    private void SetConflictInfo()
    {
        if (m_ConflictData is not { } row)
            return;

        float seconds = m_ConflictInfo.RemainTime;
        // Any state but PRE_EVENT ends up here, a conflict in progress included: there is no
        // countdown and the button is closed.
        if (m_ConflictInfo.State != PRE_EVENT)
        {
            ShowTimes(TextEnum.UI_Conflict_7001000.Text(), "", isOver: true);
            UpdateEnterButton(row, TextEnum.UI_Conflict_JoinInSchedule);
        }
        else if (seconds >= EnterableSeconds)
        {
            // The start is the server's time plus the seconds left. At 23:00 with 7200 seconds
            // left it falls on 01:00 of the next day, so a text replaces the clock time; at 20:00
            // with the same 7200 it is still today and BeginTimeString is shown.
            var now = NetworkManager.ServerNow;
            ShowTimes(now.AddSeconds(seconds).Date > now.Date ? TextEnum.UI_Conflict_7001001.Text() : row.BeginTimeString, "", isOver: false);
            UpdateEnterButton(row, TextEnum.CONFLICT_ENTER_TEXT);
        }
        else
        {
            // The cast comes before the division, so 1799 seconds show as 29 and 59.
            ShowTimes(row.BeginTimeString, TextEnum.UI_Conflict_7001005.Text((int)seconds / 60, (int)seconds % 60), isOver: false);
            // Open only below EnterableSeconds and above zero; once the countdown has run out the
            // button closes again.
            UpdateEnterButton(row, seconds > 0 ? null : TextEnum.CONFLICT_ENTER_TEXT);
        }
    }

    private void ShowTimes(string start, string remaining, bool isOver)
    {
        (m_StartTimeText.Text, m_RemainTimeText.Text) = (start, remaining);
        m_StartTimeText.Color = isOver ? Color.FromRgb(0xF0745F) : Color.White;
    }

    /// <param name="closed">Why nobody enters from here now; missing when it is open.</param>
    private void UpdateEnterButton(ConflictData row, TextEnum? closed)
    {
        // The character's own obstacle goes before the time: who is below the level reads that,
        // even while the conflict is closed anyway.
        var refusal = WhyNotEnter(row) ?? closed?.Text();
        m_EnterButton.Owner.Active = refusal is null;
        m_CannotEnterButton.Active = refusal is not null;
        m_CannotEnterButtonText.Text = refusal ?? "";
    }

    /// <summary>Null for who may go there.</summary>
    public static string? WhyNotEnter(ConflictData row)
    {
        var character = CharacterManager.instance.Player;
        if (!character.Exists() || SceneDataTable.instance.Get(row.MapIndex) is not { } scene)
            return TextEnum.UI_Conflict_7001013.Text();
        // The checks stop at the first obstacle, in the order map or character missing, already
        // there, level, quest, so only one reason is told at a time.
        if (SceneManager.instance.CurrentScene == scene)
            return TextEnum.UI_Conflict_7001014.Text();
        if (character.CharacterData.Level < scene.LimitLevel)
            return TextEnum.UI_Conflict_7001011.Text(scene.LimitLevel);
        // The required quests depend on the selected realm. A group of 0 asks for none.
        var group = scene.GetCondQuestGroupIndex(SceneDataTable.SelectedRealm);
        return group != 0 && !QuestManager.instance.IsCompletedMainQuestGroup(group) ? TextEnum.UI_Conflict_7001012.Text(DungeonAccess.DescribeQuestGroup(group)) : null;
    }
}
