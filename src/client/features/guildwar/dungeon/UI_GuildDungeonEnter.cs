/*
 * Presents one floor of the guild's dungeon and starts a run on it. GuildDungeonEnterUiOpen stores
 * the floor and fills the window; both play buttons then pass through Check, which refuses with a
 * message or calls back with the map. A solo run goes straight to the scene, while a party run
 * goes on through Enter to the manual matching window. Whether the floor is still the guild's
 * current one is read live, so the window closes when the guild clears it meanwhile.
 */
using Engine;
using Rating = GuildDungeonRuleData.RatingTypes;

/// <summary>One floor: what it asks for, what each rating earns, and the ways in, alone or with members of the guild.</summary>
public sealed class UI_GuildDungeonEnter : UIPopup, IGuildWindow
{
    /// <summary>As the rewards stand on the screen.</summary>
    private static readonly Rating[] Ratings = [Rating.C, Rating.B, Rating.A, Rating.S];

    private GuildDungeonRuleDataPair? m_DataSource;
    /// <summary>
    /// Counted from 1, like GuildDungeonFloor.Number.
    /// </summary>
    private int m_SelectedFloor;

    public Label m_TextTitle;
    public Image m_ImageIcon;
    public Image m_ImageBack;
    public Label m_TextDifficult;
    public Label m_TextAttackPower;
    public Label m_TextDefencePower;
    public Label m_TextUserCount;
    public Label m_TextTicketCount;
    public Label m_AhieveScoreText;
    public UI_GaugeSimple m_ScoreGauge;
    /// <summary>
    /// This array and the two below run parallel to Ratings: entry 0 is C and entry 3 is S.
    /// UpdateView indexes all three by that place, so each needs at least four entries.
    /// </summary>
    public UI_ItemSlotHolder[] m_RewardSlotHolders = [];
    public Label[] m_TextProgress = [];
    public Label[] m_TextPoint = [];

    private static GuildDungeonInformation Info => UserDataStorage.GuildDungeonInfo;

    /// <summary>
    /// Only the floor right after the last cleared one: with 3 cleared that is floor 4. The answer
    /// can change while the window is open.
    /// </summary>
    private bool CanEnter => m_SelectedFloor == Info.FloorCleared + 1;

    public static void GuildDungeonEnterUiOpen(GuildDungeonRuleDataPair dataPair, int selectedFloor)
    {
        // The window may exist already with another floor, so both fields are replaced before
        // UpdateView reads them.
        var screen = UIManager.instance.GetOrNew<UI_GuildDungeonEnter>();
        (screen.m_DataSource, screen.m_SelectedFloor) = (dataPair, selectedFloor);
        screen.UpdateView();
    }

    public void OnClick_SoloPlay() => Check(map =>
    {
        (IndunManager.instance.LastEntryType, IndunManager.instance.IsLastEntryPortal) = (IndunEntryType.GuildDungeon_Single, IndunEnterMethod.BY_UI_INTERACTION);
        SceneManager.instance.GoToNewRun(map);
    });

    /// <summary>
    /// A quest squad has to be given up first. Enter then runs from the callback, so nothing is
    /// opened until the cancelling has gone through.
    /// </summary>
    public void OnClick_PartyPlay() => Check(map =>
    {
        IndunManager.instance.ShopEntryType = IndunEntryType.GuildDungeon_Party;
        if (PartyManager.instance.PlayerSquadType == E_SQUAD_TYPE.QUEST_SUQAD)
            PartyManager.instance.AskPartyCancel(PartyManager.PartyCancelReason.OtherContentsStart, () => Enter(map));
        else
            Enter(map);
    });

    /// <summary>Lets the player choose who of the guild goes with him.</summary>
    public void Enter(int mapIndex)
    {
        // Looks the price up by map, as it is all that callers pass. A map without rule data needs
        // 0 tickets, which HasTickets accepts.
        var tickets = IndunRuleDataTable.instance.GetGuildDungeonDataPair(mapIndex)?.RuleData?.TicketCountPerEnter ?? 0;
        if (HasTickets(tickets))
            PartyMatchingManager.instance.StartManualMatchingUI(PartyMatchingManager.PartyMatchTypes.GuildDungeon, mapIndex, tickets);
    }

    public void OnClick_Help() =>
        UI_BMessageBox_Help.Show(TextEnum.UI_GUILDMAIN_1.Text(), TextEnum.PartyMatchingManager_11100136.Text(),
            SystemDefine.SpecialSpriteNames.PictogramGuildDungeon, Align.Center, true, UI_BMessageBox_Help.ButtonType.None);

    protected override void WhenStarted()
    {
        foreach (var slot in m_RewardSlotHolders)
            slot.AddOnClick(static item => UI_RewardPopupUtility.ShowPopup(item, 0, true, null));
        WhileAlive.Add(PacketFlow_GuildDungeon.RxGuildDungeonFloorClearedChanged, OnFloorCleared);
    }

    private void OnFloorCleared()
    {
        // FloorCleared is already updated when this runs. If it goes from 3 to 4, a window on
        // floor 4 closes, while one on floor 5 stays, having just become enterable.
        if (CanEnter)
            return;
        UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.PartyMatchingManager_11100165);
        Close();
    }

    private void Check(Action<int> enter)
    {
        if (m_DataSource is not { RuleData: { } rule } floor)
            return;

        var matching = PartyMatchingManager.instance;
        // The first obstacle found is the only one reported. A running party matching isn't a
        // refusal: once the player agrees it is ended, and the run starts from that callback.
        if (!CanEnter)
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.PartyMatchingManager_11100165);
        else if (PartyPlayManager.instance.IsMatching)
            UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.BATTLEFIELD_MSG_115);
        else if (matching.IsPartyMatching)
            UI_BMessageBox.ShowOkCancel(TextEnum.PVP_OK, TextEnum.MESSAGE_IndunManager_12).OnOK = () => matching.EndMatchFor(() => enter(floor.MapIndex));
        else if (HasTickets(rule.TicketCountPerEnter) && !SceneManager.instance.CheckPlayerBattleMode())
            SceneManager.AskLoneInfiltratorFirst(() => enter(floor.MapIndex));
    }

    /// <summary>False when the player was told that he has too few.</summary>
    private static bool HasTickets(int needed)
    {
        if (DungeonAccess.Tickets.GetCount(E_TICKET_TYPE.GUILD_DUNGEON) >= needed)
            return true;
        UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.PartyMatchingManager_11100156);
        return false;
    }

    private void UpdateView()
    {
        // Check needs only RuleData, but the view also needs the dungeon's own row for its
        // pictures, points and rewards.
        if (m_DataSource is not { RuleData: { } rule, GuildDungeonData: { } row } floor)
            return;

        m_TextTitle.Text = floor.SceneData?.SceneName ?? "";
        (m_ImageIcon.Sprite, m_ImageBack.Sprite) = (DungeonLooks.SpriteOf(row.PortraitIconMax), DungeonLooks.SpriteOf(row.Background));
        DungeonLooks.ShowOwnNeeds(m_TextDifficult, m_TextAttackPower, m_TextDefencePower, rule);
        m_TextTicketCount.Text = $"{DungeonAccess.Tickets.GetCount(E_TICKET_TYPE.GUILD_DUNGEON)} / {rule.TicketCountPerEnter}";
        // A map without a party rule is shown as needing one player.
        m_TextUserCount.Text = TextEnum.PartyMatchingManager_11100132.Text(PartyRuleDataTable.instance.Get(floor.MapIndex)?.StartUserNum ?? 1);
        (m_ScoreGauge.MaxValue, m_ScoreGauge.CurValue) = (row.TotalpointForComplete, CanEnter ? Info.CurrentFloorPoint : 0);
        // The guild's points belong to the current floor, so the gauge of another floor stands at
        // 0.
        m_ScoreGauge.UpdateView();
        m_AhieveScoreText.Text = $"{m_ScoreGauge.CurValue:n0}/{row.TotalpointForComplete:n0}";
        // The place on the screen comes from the order of Ratings, the figures from the row's
        // indexer by rating; reordering Ratings moves slot and labels together.
        foreach (var (place, rating) in Ratings.Index())
        {
            m_RewardSlotHolders[place].UpdateView(row.CreateRewardItem(rating, CharacterManager.instance.SelectedCharacterIndex.Value));
            (m_TextProgress[place].Text, m_TextPoint[place].Text) = ($"{row[rating].Percent}%{TextEnum.PartyMatchingManager_11100134.Text()}", TextEnum.GuildDungeon_Points.Text(row[rating].Points));
        }
    }
}
