/*
 * Runs the screen where the player picks a genocide dungeon and enters it. WhenStarted turns the
 * entry buttons off and asks for the dungeons; Init joins the reply with the rules, hands the maps
 * to the list, the records and the ranking, and selects the first open one. Select then fills the
 * details and the buffs and stores the map in IndunManager.RefMapIndex, which the list slots read
 * to mark the chosen one. Entering takes a ticket, a selected map and the buff held by
 * GenocideBuffChoice. Opening the record tab sends a request of its own, answered through
 * SetGenocideDungeonRecord.
 */
using Engine;

/// <summary>The genocide dungeons: what each is like and gives, the buff to take along, own records and the week's ranking.</summary>
public sealed class UI_GenocideDungeon : PageScreen
{
    /// <summary>
    /// The numbers are tab positions and also index m_GenocideDungeonMenuObjects and the tab nodes,
    /// so all three have to keep the same order.
    /// </summary>
    public enum GenocideDungeonMenu
    {
        Challenge = 0,
        Record = 1,
        WeeklyRanking = 2,
    }

    /// <summary>
    /// Null until Init finds an open map or the player clicks one. Entry, the support panel and the
    /// record request all do nothing or stay hidden without it.
    /// </summary>
    private GenocideDungeonMap? m_SelectItem;

    public Label m_TitleText;
    public Label m_InfoText;
    public Label m_MemberText;
    public Label m_GenocideSupportNumText;
    public UI_ScrollViewTemplate m_ScrollView;
    public UI_ScrollViewTemplate m_ScrollViewReward;
    public GenocideBuffChoice m_Buffs;
    public Label m_BuffDesc;
    public Button m_BtnEnter;
    public Button m_BtnParty;
    public UI_Tab m_GenocideDungeonMenuTab;
    [KeyedBy(typeof(GenocideDungeonMenu))] public SceneObject[] m_GenocideDungeonMenuObjects = [];
    public UI_GenocideDungeonRecord m_RecordTabPage;
    public UI_GenocideDungeonRanking m_RankingTabPage;
    public SceneObject m_SupportInfo;

    private static IndunManager Dungeons => IndunManager.instance;

    /// <summary>
    /// The maps follow the order of the rule table, not of the reply. A dungeon appears only if its
    /// rule is visible and the reply has an entry for it.
    /// </summary>
    public void Init(SC_GenocideDungeonInfo reply)
    {
        List<GenocideDungeonMap> maps =
        [
            .. from rule in IndunRuleDataTable.instance.GetGenocideDungeonDataList()
               where rule.Visible
               from entry in reply.entries
               where entry.dungeonIndex == rule.RefMapIndex
               select new GenocideDungeonMap(entry.dungeonIndex, entry.isDungeonOpended, entry.maxScore),
        ];
        m_ScrollView.SetData(maps);
        m_RecordTabPage.SetBestRecordData(maps);
        m_RankingTabPage.m_RankingBoard.SetAvailableGenocideDungeonMapData(maps);
        // Selects only when nothing is selected, so a later reply does not move the player to
        // another map. If all maps are closed, none is selected and the entry buttons stay off.
        if (m_SelectItem is null && maps.Find(static map => map.DungeonOpen) is { } first)
            Select(first);
    }

    public void SetGenocideDungeonRecord(SC_IndunHistory reply)
    {
        // The answer may come after the player has left the tab; it is then dropped, and ShowTab
        // asks again the next time the tab is opened.
        if (m_RecordTabPage.Owner.IsLive)
            m_RecordTabPage.Init(reply);
    }

    public void OnClick_GenocideDungeon(bool manual)
    {
        // The ticket is checked before the selection, so with none left the shop offer opens even
        // if no map is selected.
        if (DungeonAccess.Tickets.GetCount(E_TICKET_TYPE.GENOCIDE_DUNGEON) < 1)
            ShopManager.instance.ShowBuyPopup(ShopItemKey.BuyTicketGenocideDungeon, false);
        else if (m_SelectItem is { } map)
            Dungeons.GenocideDungeonEnter(map.MapIndex, manual, m_Buffs.Chosen);
    }

    public void OnClickGenoCideSupportReward() => UI_BMessageBox_Help.Show(
        TextEnum.UI_GENO_SUPPORT_GUIDE_TITLE.Text(), TextEnum.UI_GENO_SUPPORT_GUIDE_DESC.Text(), "Icon_PartyRaid_03", Align.Center, true, UI_BMessageBox_Help.ButtonType.None);

    /// <summary>
    /// Attention marks have two triggers, the indicator and the arrival of a rank reward, and both
    /// lead to the same full refresh.
    /// </summary>
    protected override void WhenEnabled()
    {
        WhileShown.Add(m_GenocideDungeonMenuTab.OnSelectedIndexChanged, _ => ShowTab());
        WhileShown.Bind(IndicatorTarget.GeoncideDungeon, _ => ShowAttention());
        WhileShown.Add(PacketFlow_Rank.RxRankReward, ShowAttention);
    }

    protected override void WhenStarted()
    {
        // Nothing can be entered before a map is known; Select turns the buttons on, and only for
        // an open one.
        m_BtnEnter.Interactable = m_BtnParty.Interactable = false;
        m_ScrollView.SetOnClickSlot((_, map) => Select((GenocideDungeonMap)map!));
        m_ScrollViewReward.SetOnClickSlot(static (_, tier) => GenocideDungeonRewardItemSlot.Explain(tier as GenocideDungeonRewardData));
        m_GenocideDungeonMenuTab.SelectedIndex = (int)GenocideDungeonMenu.Challenge;
        // No map is selected yet, so this hides the support panel and sends no record request.
        ShowTab();
        // Asks with 0, where ShowTab passes the selected map for the record tab.
        Dungeons.ReqGenocideDungeonInfo(0);
    }

    /// <summary>
    /// Written anew each frame, so a used or regained support ticket shows without an event.
    /// </summary>
    protected override void EachFrame() => m_GenocideSupportNumText.Text = TextEnum.UI_GENO_SUPPORT_TICKET.Text(
        DungeonAccess.Tickets.GetCount(E_TICKET_TYPE.GENOCIDE_DUNGEON_SUPPORT), DungeonAccess.Tickets.GetMaxCount(E_TICKET_TYPE.GENOCIDE_DUNGEON_SUPPORT));

    /// <summary>A closed map can be looked at too.</summary>
    private void Select(GenocideDungeonMap map)
    {
        m_SelectItem = map;
        // Has to be set before the list is refreshed: the slots compare their map with this index
        // and ignore the selection flag they are given.
        Dungeons.RefMapIndex = map.MapIndex;
        m_ScrollView.UpdateRect(true);
        m_ScrollViewReward.SetData(GenocideDungeonRewardDataTable.instance.GetRewards(map.MapIndex));
        // Here and below, a missing table row leaves the text of the map shown before in place.
        if (SceneDataTable.instance.Get(map.MapIndex) is { } scene)
            m_TitleText.Text = scene.SceneName;
        if (GenocideDungeonRuleDataTable.instance.GetItemFromPool(map.MapIndex) is { } rule)
        {
            m_InfoText.Text = rule.MapDesc;
            // Puts the choice back to the first buff, so one picked for another map is not taken
            // along.
            m_Buffs.Init(rule);
        }

        m_BuffDesc.Text = TextEnum.UI_GENO_SELECT_BUFF_DESC.Text();
        if (PartyRuleDataTable.instance.Get(map.MapIndex) is { } party)
            m_MemberText.Text = TextEnum.UI_GENO_MAN.Text(party.StartUserNum);
        m_BtnEnter.Interactable = m_BtnParty.Interactable = map.DungeonOpen;
        // The support panel depends on the map as well as on the tab, so both Select and ShowTab
        // refresh it.
        ShowSupport();
    }

    private void ShowTab()
    {
        var tab = m_GenocideDungeonMenuTab.SelectedIndex;
        m_GenocideDungeonMenuObjects.ShowOnly(tab);
        ShowSupport();
        // The runs are requested each time the record tab opens, so a run finished in the meantime
        // is included.
        if (tab == (int)GenocideDungeonMenu.Record && m_SelectItem is { } map)
            Dungeons.ReqGenocideDungeonInfo(map.MapIndex);
        ShowAttention();
    }

    /// <summary>Only where supporters are taken.</summary>
    private void ShowSupport() => m_SupportInfo.Active = m_GenocideDungeonMenuTab.SelectedIndex != (int)GenocideDungeonMenu.WeeklyRanking
        && m_SelectItem is { MapIndex: var map } && GenocideDungeonRuleDataTable.instance.GetItemFromPool(map) is { IsActiveSupport: true };

    /// <summary>
    /// Works both marks out from the current state and can be called at any time. The record tab
    /// has no mark.
    /// </summary>
    private void ShowAttention()
    {
        Mark(GenocideDungeonMenu.Challenge, GenocideDungeonIndicatorInformation.IsGenocideDungeonAttention());
        Mark(GenocideDungeonMenu.WeeklyRanking, GenocideDungeonIndicatorInformation.HasWeekGenocideReward());

        void Mark(GenocideDungeonMenu tab, bool hasNews)
        {
            // A tab node may be missing or gone, and its mark is then skipped.
            if (m_GenocideDungeonMenuTab.TabNodes[(int)tab] is var node && node.Exists())
                node.IsAttention = hasNews;
        }
    }
}

/// <summary>
/// One object serves the map list, the record page and the ranking tabs. It is a snapshot of one
/// reply, and a new reply brings new ones.
/// </summary>
public sealed record GenocideDungeonMap(int MapIndex, bool DungeonOpen, int MaxScore);

/// <summary>The button of a map.</summary>
public sealed class UI_GenocideDungeonViewSlot : ScrollViewSlot
{
    public Label m_TextTitle;
    public SceneObject m_Select;
    public SceneObject m_Lock;
    public Image m_image;

    public override void UpdateView(object? data, bool isSelected)
    {
        // Without a scene row there is neither name nor picture, so the slot is left untouched.
        if (data is not GenocideDungeonMap map || SceneDataTable.instance.Get(map.MapIndex) is not { } scene)
            return;
        m_TextTitle.Text = scene.SceneName;
        DungeonLooks.ShowPicture(m_image, scene);
        (m_Lock.Active, m_Select.Active) = (!map.DungeonOpen, IndunManager.instance.RefMapIndex == map.MapIndex);
    }
}

/// <summary>A reward, and the score that it takes.</summary>
public sealed class GenocideDungeonRewardItemSlot : ScrollViewSlot
{
    public UI_ItemSlotHolder m_itemSlot;
    public Label m_point;

    public static void Explain(GenocideDungeonRewardData? tier) => UI_RewardPopupUtility.ShowPopup(ItemOf(tier), 0, enableLinkToContents: true, null);

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not GenocideDungeonRewardData tier)
            return;
        // Takes the same ItemOf as Explain, so the popup describes the very item that the slot
        // shows.
        m_itemSlot.UpdateView(ItemOf(tier));

        // Just as many points as a tier names still earn the one below; the first is everybody's.
        m_point.Text = (tier.RewardScore > 0 ? TextEnum.Hunt_Above : TextEnum.GUILDWAR_UI_9).Text($"{tier.RewardScore:n0}");
    }

    /// <summary>
    /// Passes a click on the item on to the row, whose handler in UI_GenocideDungeon opens the
    /// explanation.
    /// </summary>
    protected override void WhenStarted() => m_itemSlot.AddOnClick(_ => RaiseClick());

    /// <summary>
    /// The reward is built for the character selected at this moment, so it can differ between
    /// characters. Null stays null.
    /// </summary>
    private static RewardItem? ItemOf(GenocideDungeonRewardData? tier) => tier is null ? null
        : RewardItem.CreateRewardItem(tier.RewardType, tier.RewardRefIndex, tier.RewardAmout, CharacterManager.instance.SelectedCharacterIndex.Value, isUnique: false);
}

/// <summary>The three buffs of a dungeon, one of which goes along.</summary>
public sealed class GenocideBuffChoice : BComponent
{
    public Label[] m_BuffTexts = [];
    public SceneObject[] m_BuffSelects = [];

    /// <summary>
    /// Entries keep the position they have in the rule. A state without a table row stays as null
    /// and does not shift the ones after it, so that labels, marks and buffs share one index.
    /// </summary>
    private StateData?[] m_Buffs = [];

    /// <summary>
    /// Null when the chosen position has no state; OnClick_GenocideDungeon passes it on as it is.
    /// </summary>
    public StateData? Chosen { get; private set; }

    public void Init(GenocideDungeonRuleData rule)
    {
        // A rule with "11/12" gives two entries. With three labels, the third finds no entry and
        // is emptied, which also removes the text of the map before; entries beyond the last label
        // are not shown.
        m_Buffs = System.Array.ConvertAll(rule.Buff.Split('/'), static state => StateDataTable.instance.GetItemFromPool(state.ToInt32()));
        for (var i = 0; i < m_BuffTexts.Length; i++)
            m_BuffTexts[i].Text = m_Buffs.ElementAtOrDefault(i)?.Desc ?? "";
        OnClick_Buff(0);
    }

    /// <summary>
    /// The index is the position of the label, counted from 0. Past the end, Chosen becomes null.
    /// </summary>
    public void OnClick_Buff(int index)
    {
        m_BuffSelects.ShowOnly(index);
        Chosen = m_Buffs.ElementAtOrDefault(index);
    }
}
