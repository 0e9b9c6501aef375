/*
 * Shows an arena's ranking in two tabs, with the player's own row below the list. The abstract
 * list does the work; each subclass only supplies the arena's data and the packet that asks for a
 * range of ranks. Changing the tab or pulling past the bottom sends a request, and any change of
 * the bound ranking, rank or record data rebuilds the rows. Each row is an ArenaRanker drawn by
 * UI_ArenaRankSlot, and the player's own row uses the same slot type.
 */
using Engine;

/// <summary>The duel's ranking.</summary>
public sealed class UI_ArenaRankingListPage : UI_ArenaRankingList
{
    protected override ArenaInformation Arena => UserDataStorage.ArenaPvpInfo;

    protected override void Ask(E_ARENA_LEAGUE league, byte from, byte to) => PacketFlow_ArenaPvp.Send_CS_ArenaPvpRangeRanker(league, from, to);
}

/// <summary>The colosseum's ranking.</summary>
public sealed class UI_ColosseumRankList : UI_ArenaRankingList
{
    protected override ArenaInformation Arena => UserDataStorage.ArenaColosseumInfo;

    protected override void Ask(E_ARENA_LEAGUE league, byte from, byte to) => PacketFlow_ArenaColosseum.Send_CS_ArenaColosseumRangeRanker(league, from, to);
}

/// <summary>An arena's ranking of the player's league and of all leagues, with his own row below.</summary>
public abstract class UI_ArenaRankingList : BComponent
{
    /// <summary>
    /// Compared with &lt;=, so an index below 0 also counts as the league tab, and any higher one
    /// as the overall ranking.
    /// </summary>
    private const int LeagueTab = 0;

    public UI_ArenaRankSlot m_MyInfo;
    public UI_ScrollViewTemplate m_RankingList;
    public UI_TabControl_Basic m_RankingTab;

    protected abstract ArenaInformation Arena { get; }

    /// <summary>The list that is shown.</summary>
    private E_ARENA_LEAGUE LeagueType => m_RankingTab.SelectedIndex <= LeagueTab ? Arena.RankInfo.Value.LeagueType : E_ARENA_LEAGUE.OVERALL;

    /// <summary>
    /// The old entries go first: SendNextRankers counts what is known, and with nothing left it
    /// asks from rank 1 again. The redraw then shows the emptied list at once instead of waiting
    /// for the answer.
    /// </summary>
    public void OnRankingTabChanged(int newTabIndex)
    {
        Arena.RangeRankerInfo.Value.Clear();
        SendNextRankers();
        UpdateAll();
        m_RankingList.ScrollToTop();
    }

    /// <summary>Asks for more, up to the hundredth.</summary>
    public void SendNextRankers()
    {
        const int Last = (int)E_ARENA.MAX_RANKING_SIZE;
        // The count of known entries stands for the last known rank: with 20 known it asks from 21
        // up to Last, and with Last known it asks nothing. As known is below Last, known + 1
        // cannot exceed it and fits the byte.
        if (Arena.RangeRankerInfo.Value.GetCount(LeagueType) is < Last and var known)
            Ask(LeagueType, (byte)(known + 1), Last);
    }

    protected abstract void Ask(E_ARENA_LEAGUE league, byte from, byte to);

    protected override void WhenStarted()
    {
        WhileAlive.Bind(Arena.RangeRankerInfo, (_, _) => UpdateAll());
        WhileAlive.Bind(Arena.RankInfo, (_, _) => UpdateAll());
        WhileAlive.Bind(Arena.RecordInfo, (_, _) => UpdateAll());
        WhileAlive.Add(m_RankingTab.OnSelectTabEvent, OnRankingTabChanged);
        m_RankingList.OnBottomBounce.Add(SendNextRankers);
    }

    private void UpdateAll()
    {
        var (rank, own) = (Arena.RankInfo.Value, CharacterManager.instance.GetSelectedCharacterObjectData());
        // Entries whose league has no data are left out, so fewer rows may show than GetCount
        // reports. The key of an entry is its rank.
        m_RankingList.SetData(Arena.RangeRankerInfo.Value.GetAll(LeagueType)
            .Where(ranker => Arena.GetLeagueData((int)ranker.Value.leagueIndex) is not null)
            .Select(ranker => new ArenaRanker(Arena, ranker.Key, ranker.Value, Arena.ToShownScore(ranker.Value.rankScore)))
            .ToList());

        // League index 0 means that the player has no league yet; without a league or a selected
        // character his row is hidden.
        m_MyInfo.Owner.Active = own is not null && rank.LeagueIndex != 0;
        if (own is null || rank.LeagueIndex == 0)
            return;
        // Built from the player's local data, so he has a row even when the loaded ranks don't
        // reach him. The tab decides which of his two ranks is shown. His score goes in as the
        // record holds it, while the scores in the list pass through ToShownScore.
        m_MyInfo.UpdateView(new ArenaRanker(Arena, m_RankingTab.SelectedIndex <= LeagueTab ? rank.RankingOfLeague : rank.Ranking, new()
        {
            charNo = own.CharacterNumber,
            userNo = own.UserNumber,
            charIndex = (uint)own.CharacterTableIndex,
            charLv = own.Level,
            charNick = own.CharacterNick,
            attackPoint = own.TotalAttack,
            defensePoint = own.TotalDefence,
            leagueIndex = (uint)rank.LeagueIndex,
        }, Arena.RecordInfo.Value.RankScore), isSelected: false);
        // UpdateView has just lit the marker, since this row is the selected character's; it must
        // be put out afterwards, not before.
        if (m_MyInfo.m_SelectedMarker.Exists())
            m_MyInfo.m_SelectedMarker.Active = false;
    }
}

/// <param name="Score">As players see it.</param>
public sealed record ArenaRanker(ArenaInformation Arena, int Rank, ArenaCharRanker Character, int Score);

/// <summary>One fighter of the ranking.</summary>
public sealed class UI_ArenaRankSlot : ScrollViewSlot
{
    /// <summary>
    /// Kept for OnClickDetail, which needs the fighter's user and character numbers.
    /// </summary>
    private ArenaRanker? m_SlotData;

    public Label m_RankText;
    public Label m_ScoreText;
    public UI_LeagueBadge m_League;
    public Label m_NickText;
    public Label m_AttackStatText;
    public Label m_DefenseStatText;
    [Optional] public SceneObject m_SelectedMarker;

    public override void UpdateView(object? data, bool isSelected)
    {
        // The assignment comes before the test, so a slot that gets null or other data forgets its
        // former fighter and a click on it sends nothing. Its labels keep their texts.
        if ((m_SlotData = data as ArenaRanker) is not { Character: var fighter } ranker)
            return;

        // Rank 0 stands for unranked, which can happen in the player's own row.
        m_RankText.Text = ranker.Rank == 0 ? "-" : TextEnum.COLOSEUM_MSG_41.Text(ranker.Rank);
        m_ScoreText.Text = TextEnum.UI_Arena_7002042.Text(ranker.Score);
        m_NickText.Text = $"Lv{fighter.charLv} {fighter.charNick}";
        m_AttackStatText.Text = UtilCode.UnitPoint(fighter.attackPoint);
        m_DefenseStatText.Text = UtilCode.UnitPoint(fighter.defensePoint);
        if (m_SelectedMarker.Exists())
            m_SelectedMarker.Active = fighter.charNo == CharacterManager.instance.SelectedCharacterNumber.Value;

        // The list has dropped fighters without league data, but the player's own row has not been
        // checked for it, so null is handled here. A character that the table doesn't know gets
        // realm 0.
        var league = ranker.Arena.GetLeagueData((int)fighter.leagueIndex);
        var realm = (E_REALM)(CharacterDataTable.instance.GetItemFromPool((int)fighter.charIndex)?.Realm ?? 0);
        m_League.Show(league, league is null ? 0 : ranker.Arena.GetLeagueLevelMax(league.Index), realm);
    }

    /// <summary>Shows the fighter's equipment.</summary>
    public void OnClickDetail()
    {
        if (m_SlotData is { Character: var fighter })
            PacketFlow_Friend.Send_CS_CharacterPublicInfo(fighter.userNo, fighter.charNo);
    }
}
