/*
 * Lists the raids of the selected event group and opens the entry page of the one that is chosen.
 * While the screen is shown, changes of the event state and of the dungeon records rebuild the
 * list through UpdateView, and page changes bring the event currencies back. A slot adds the boss
 * grade and the player count to what its base class shows, and checks whether the raid may be
 * entered.
 */
using Engine;

/// <summary>The raids of the selected event group.</summary>
public sealed class UI_EventRaidDungeon : BComponent
{
    public UI_ScrollViewTemplate m_RaidDungeonScroll;
    public Label m_RaidSupportNumText;

    private static EventDungeonManager Events => EventDungeonManager.instance;

    public void OnClickEventRaidSupportReward() => UI_BMessageBox_Help.Show(
        TextEnum.UI_EventRaidDungeon_17007080.Text(), TextEnum.UI_EventRaidDungeon_17007083.Text(), "Icon_PartyRaid_03", Align.Center, true, UI_BMessageBox_Help.ButtonType.EventPartyRaidReward);

    protected override void WhenEnabled()
    {
        WhileShown.Add(UIManager.instance.PageController.OnUIPageChaged, OnPageChanged);
        WhileShown.Add(Events.OnEventDungeonDisplayStateChagned, UpdateView);
        WhileShown.Add(Events.OnEventDungeonDisplayStateChagned, DungeonText.ShowIfEventChanged);
        WhileShown.Bind(UserDataStorage.IndunInfo, (_, _) => UpdateView());
        UI_DungeonPartyRaidEnter.ShowEventCurrencies();
    }

    /// <summary>
    /// Read anew each frame, so the number of tickets needs no subscription.
    /// </summary>
    protected override void EachFrame() => m_RaidSupportNumText.Text = TextEnum.UI_EventRaidDungeon_17007081.Text(
        DungeonAccess.Tickets.GetCount(E_TICKET_TYPE.EVENT_RAID_SUPPORT), DungeonAccess.Tickets.GetMaxCount(E_TICKET_TYPE.EVENT_RAID_SUPPORT));

    /// <summary>The way back to another page comes here, too, before this screen goes.</summary>
    private static void OnPageChanged(UIPageBase page, int pageCount)
    {
        if (page is UIPage_EventDungeon or UIPage_DungeonPartyRaidEnter)
            UI_DungeonPartyRaidEnter.ShowEventCurrencies();
    }

    private void UpdateView()
    {
        // The collection is prepared for party raids before the list takes it as its source. With
        // no group selected the preparation is skipped and the list gets null.
        Events.SelectedEventDungeonRuleDataCollection?.PrepareCollection(E_DUNGEON_TYPE.PARTY_RAID);
        m_RaidDungeonScroll.SetDataSource(Events.SelectedEventDungeonRuleDataCollection);
        m_RaidDungeonScroll.UpdateRect(true);
    }
}

public sealed class UI_EventRaidDungeonSlot : UI_EventDungeonSlot
{
    public Image m_GradeIconImage;
    public Label m_NeedPlayerCountText;

    public override void UpdateView(object? data, bool isSelected)
    {
        // Passes false whatever the list says, so the base class never draws this slot as
        // selected.
        base.UpdateView(data, false);
        // Read after the base call; without a rule, map 0 is looked up.
        var map = m_IndunRuleData?.RefMapIndex ?? 0;
        m_GradeIconImage.Sprite = DungeonLooks.SpriteOf(IndunRuleDataTable.instance.GetPartyRaidDataPair(map).PartyRaidData?.BossGrade.ToBossGradeSprite());
        m_NeedPlayerCountText.Text = PartyMatchingManager.GetMatchUserCountText(PartyMatchingManager.PartyMatchTypes.DungeonPartyRaid, map);
    }

    public override void OnClickEnter()
    {
        // The battle check comes last, so it is only made for a raid that is open, has a rule and
        // is not limited.
        if (m_IsOpened && !m_IsEnterLimited && m_IndunRuleData is { } rule && !SceneManager.instance.CheckPlayerBattleMode())
            UIPage_DungeonPartyRaidEnter.OpenFor(IndunRuleDataTable.instance.GetPartyRaidDataPair(rule.RefMapIndex), canEnter: true);
    }
}
