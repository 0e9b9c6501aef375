/*
 * Shows who holds each castle and which guilds lead a season in defence, attack and bidding.
 * UI_CastleWarBoard_Honor fills one scroll view with a row per castle and another with the best
 * guild of each kind, and the item classes draw those rows. The chosen castle is kept in
 * UIPage_CastleWar, outside this screen, while the season is a place in m_seasons that the arrows
 * move. Clicking a ranking row opens UI_CastleWarHonorRank_Popup with the whole list of that kind.
 * CastleFame gives both the same titles and figures.
 */
using Engine;
using static CastleWarInformation;

/// <summary>The holders of the castles, and who was best at the selected one in a season: at defending, attacking and bidding.</summary>
public sealed class UI_CastleWarBoard_Honor : UIBase
{
    private const string ChosenColor = "#F7BD73FF", Separator = " ~ ";

    /// <summary>
    /// In the order of GetSeasonList. The right arrow moves toward the end, and the last place is
    /// where the screen starts.
    /// </summary>
    private List<int> m_seasons = [];

    /// <summary>The place of the chosen season, and of the one before it.</summary>
    private int m_SelectIndex, m_OldSelectIndex = -1;

    public UI_ScrollViewTemplate m_ScrollViewTemplateCastle, m_ScrollViewTemplateRank;
    public Label m_TextSeason;
    public Button m_ButtonLeft, m_ButtonRight;

    private static CastleWarInformation CastleWar => UserDataStorage.CastleWarInfo.Value;
    /// <summary>
    /// The place must lie inside the list, which the clamps in OnUpdateHallOfFame and ChooseSeason
    /// see to. Without seasons it is -1, which is handed to the lookups as it is.
    /// </summary>
    private int SeasonNo => m_seasons.Count == 0 ? -1 : m_seasons[m_SelectIndex];

    /// <summary>
    /// A castle index of 0 counts as no choice and becomes 1, so that a row can be marked. Both
    /// lists are then filled from what is already stored, before the answer to the request in
    /// WhenEnabled comes.
    /// </summary>
    public override void OnAwake()
    {
        WhileAlive.Listen(UserDataStorage.CastleWarInfo, (_, _) => UpdateScrollViewCastle());
        m_ScrollViewTemplateCastle.SetOnClickSlot((_, data) => OnClickSlotCastle(data));
        m_ScrollViewTemplateRank.SetOnClickSlot((_, data) => OnClickSlotRank(data));
        if (UIPage_CastleWar.CastleInfoSelectIndex == 0)
            UIPage_CastleWar.CastleInfoSelectIndex = 1;
        UpdateScrollViewCastle();
        OnUpdateHallOfFame();
    }

    public void OnClickLeft() => ChooseSeason(m_SelectIndex - 1);

    public void OnClickRight() => ChooseSeason(m_SelectIndex + 1);

    protected override void WhenEnabled()
    {
        // Another castle may have been chosen on another tab.
        m_ScrollViewTemplateCastle.UpdateRect(true);
        // Listens before the request below goes out, so that the answer finds its handler.
        WhileShown.Add(CastleWar.OnHallOfFame, OnUpdateHallOfFame);

        // Each siege and each bid changes it.
        PacketFlow_Siege.Send_CS_SiegeWarHallOfFameInfoReq();
    }

    /// <summary>
    /// The first seasons to arrive put the player on the last one: three seasons give place 2 and
    /// an old place of -1. Later updates keep his place, cut to the new length, so a fourth season
    /// doesn't move him away from place 2.
    /// </summary>
    private void OnUpdateHallOfFame()
    {
        var isFirst = m_seasons.Count == 0;
        m_seasons = [.. CastleWar.GetSeasonList()];
        (m_SelectIndex, m_OldSelectIndex) = isFirst ? (Math.Max(m_seasons.Count - 1, 0), -1) : (Math.Clamp(m_SelectIndex, 0, Math.Max(m_seasons.Count - 1, 0)), m_OldSelectIndex);
        ShowSeason();
    }

    /// <summary>
    /// The old place is saved before the new one is set, because SeasonLine compares the two to
    /// tell which way the player moved. A step past either end stays on the end.
    /// </summary>
    private void ChooseSeason(int place)
    {
        m_OldSelectIndex = m_SelectIndex;
        m_SelectIndex = Math.Clamp(place, 0, Math.Max(m_seasons.Count - 1, 0));
        ShowSeason();
    }

    private void ShowSeason()
    {
        m_TextSeason.Text = SeasonLine();
        (m_ButtonLeft.Interactable, m_ButtonRight.Interactable) = (m_SelectIndex > 0, m_SelectIndex < m_seasons.Count - 1);
        UpdateScrollViewRank();
    }

    /// <summary>The chosen season beside the one that the player comes from.</summary>
    private string SeasonLine()
    {
        // Without seasons there is no place to name, so the line falls back on the text of the
        // current siege time, or stays empty if there is none.
        if (m_seasons.Count == 0)
            return CastleWar.GetNowSiegeTimeTableData()?.SeasonText ?? "";

        var chosen = $"<color={ChosenColor}>{Season(m_SelectIndex)}</color>";
        // With three seasons, going from place 0 to 1 shows 0 ~ 1, and going back from 2 to 1
        // shows 1 ~ 2, with place 1 coloured both times. The last place counts as reached from the
        // left, so the season after the chosen one is read only where it exists. A single season
        // stands alone.
        var comesFromLeft = m_OldSelectIndex < m_SelectIndex || m_SelectIndex == m_seasons.Count - 1;
        return comesFromLeft ? m_SelectIndex > 0 ? Season(m_SelectIndex - 1) + Separator + chosen : chosen : chosen + Separator + Season(m_SelectIndex + 1);

        string Season(int place) => TextEnum.CastleWarInformation_17006142.Text(m_seasons[place]);
    }

    /// <summary>
    /// The rows come from the table, so a castle without an entry in SiegeInfoDic still gets its
    /// row, with a default SiegeInfo.
    /// </summary>
    private void UpdateScrollViewCastle() => m_ScrollViewTemplateCastle.SetData(
        SiegeDataTable.instance.GetAll().Select(static castle => new CastleWarBoardHonorData(castle, CastleWar.SiegeInfoDic.GetValueOrDefault(castle.SiegeIndex))).ToList());

    /// <summary>
    /// There are three rows whether or not a kind has a ranking, so the player can open the popup
    /// for each of them.
    /// </summary>
    private void UpdateScrollViewRank() => m_ScrollViewTemplateRank.SetData(new CastleWarBoardHonorRankData[]
    {
        new(Best(HollOfFrameType.Defence), HollOfFrameType.Defence),
        new(Best(HollOfFrameType.Attack), HollOfFrameType.Attack),
        new(Best(HollOfFrameType.Bid), HollOfFrameType.Bid),
    });

    /// <summary>
    /// Takes the first entry as the best, so it relies on the order in which the list comes. A
    /// missing or empty list gives a default value.
    /// </summary>
    private SiegeWarHallOfFameInfo Best(HollOfFrameType type) => CastleWar.GetSiegeWarHallOfFameInfoList(SeasonNo, type)?.FirstOrDefault() ?? default;

    /// <summary>
    /// The index is stored before the refresh, because the castle rows read it to place their
    /// selection mark. The season stays as it was.
    /// </summary>
    private void OnClickSlotCastle(object? data)
    {
        if (data is not CastleWarBoardHonorData castle)
            return;
        UIPage_CastleWar.CastleInfoSelectIndex = castle.SiegeData.SiegeIndex;
        m_ScrollViewTemplateCastle.UpdateRect(true);
        UpdateScrollViewRank();
    }

    /// <summary>
    /// Only the kind and the season go along; the popup looks up the full list itself.
    /// </summary>
    private void OnClickSlotRank(object? data)
    {
        if (data is CastleWarBoardHonorRankData ranking)
            UIManager.instance.GetOrNew<UI_CastleWarHonorRank_Popup>().Set(ranking.HollOfFrameType, SeasonNo);
    }
}

public sealed record CastleWarBoardHonorData(SiegeData SiegeData, SiegeInfo SiegeInfo);

public sealed record CastleWarBoardHonorRankData(SiegeWarHallOfFameInfo SiegeWarHallOfFameInfo, HollOfFrameType HollOfFrameType);

/// <summary>
/// A castle's row: its map and name, and either its owner or the block for a castle without one.
/// </summary>
public sealed class UI_CastleWarBoardHonorScrollItem : ScrollViewSlot
{
    public Image m_ImageMap, m_ImageRealm;
    public Label m_LocaleTextCastleName, m_LocaleTextGuildLv, m_LocaleTextGuildName, m_LocaleTextGuildMaster;
    public SceneObject m_Info, m_InfoNone, m_ImageSelect;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not CastleWarBoardHonorData { SiegeData: var row, SiegeInfo: var castle })
            return;

        // The mark follows the shared castle index and not isSelected, so it is also right after a
        // choice on another tab once the row is refreshed.
        m_ImageSelect.Active = UIPage_CastleWar.CastleInfoSelectIndex == row.SiegeIndex;
        ItemLooks.SetSprite(m_ImageMap, row.Icon);
        m_LocaleTextCastleName.Text = PacketFlow_Siege.NameOf(row.SiegeIndex);
        m_Info.Active = castle.ownerGuildNo != 0;
        m_InfoNone.Active = castle.ownerGuildNo == 0;
        // The owner's labels keep their old content, which doesn't show because m_Info is hidden.
        if (castle.ownerGuildNo == 0)
            return;
        CastleWarLooks.ShowRealm(m_ImageRealm, castle.ownerGuildRealm);
        m_LocaleTextGuildLv.Text = CastleWarLooks.Level(castle.ownerGuildLevel);
        m_LocaleTextGuildName.Text = castle.ownerGuildName;
        m_LocaleTextGuildMaster.Text = CastleWarLooks.LevelAndName(castle.ownerGuildMasterLevel, castle.ownerGuildMasterNick);
    }
}

/// <summary>
/// The best guild of one kind. A realm of NONE stands for no guild, and then level and name become
/// "-" and the realm image is hidden.
/// </summary>
public sealed class UI_CastleWarBoardHonorRankScrollItem : ScrollViewSlot
{
    public Label m_LocaleTextTitle, m_LocaleTextGuildLv, m_LocaleTextGuildName;
    public Image m_ImageRealm, m_ImageTagRankIcon;
    public Label m_TextParam1, m_TextParamValue1, m_TextParam2, m_TextParamValue2;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not CastleWarBoardHonorRankData { SiegeWarHallOfFameInfo: var best, HollOfFrameType: var type })
            return;

        m_LocaleTextTitle.Text = CastleFame.Title(type).Text();
        m_ImageRealm.ShowIf(best.guildRealm != E_REALM.NONE);
        CastleWarLooks.ShowRealm(m_ImageRealm, best.guildRealm);
        m_LocaleTextGuildLv.Text = best.guildRealm == E_REALM.NONE ? "-" : CastleWarLooks.Level(best.guildLevel);
        m_LocaleTextGuildName.Text = best.guildRealm == E_REALM.NONE ? "-" : best.guildName;
        ItemLooks.SetSprite(m_ImageTagRankIcon, type switch
        {
            HollOfFrameType.Defence => "Icon_CastleWarRank_Defense",
            HollOfFrameType.Attack => "Icon_CastleWarRank_Attack",
            _ => "Icon_CastleWarRank_Active",
        });
        // Columns and Values must keep the same order for each kind, since the first title stands
        // beside the first figure.
        var (first, second) = CastleFame.Columns(type);
        (m_TextParam1.Text, m_TextParam2.Text) = (first.Text(), second.Text());
        (m_TextParamValue1.Text, m_TextParamValue2.Text) = CastleFame.Values(best, type);
    }
}

/// <summary>The two figures that a guild's fame of each kind goes by.</summary>
internal static class CastleFame
{
    /// <summary>
    /// Bid takes the default arm, here and in the other switches over the kind, so a new kind would
    /// be treated as bidding until it gets its own arm.
    /// </summary>
    public static TextEnum Title(HollOfFrameType type) => type switch
    {
        HollOfFrameType.Defence => TextEnum.Siege_OutGame_Message126,
        HollOfFrameType.Attack => TextEnum.Siege_OutGame_Message127,
        _ => TextEnum.CastleWarInformation_17006130,
    };

    public static (TextEnum First, TextEnum Second) Columns(HollOfFrameType type) => type switch
    {
        HollOfFrameType.Defence => (TextEnum.CastleWarInformation_17006119, TextEnum.CastleWarInformation_17006120),
        HollOfFrameType.Attack => (TextEnum.CastleWarInformation_17006121, TextEnum.CastleWarInformation_17006122),
        _ => (TextEnum.CastleWarInformation_17006124, TextEnum.Siege_OutGame_Message121),
    };

    /// <summary>
    /// Defence gives deffenseCount and participationCount, attack totalPlayerKillCount and
    /// participationCount, bidding participationCount and bidCount. The cast makes the first
    /// element an int: with var there is no target type, so the arms need a tuple type in common.
    /// </summary>
    public static (string First, string Second) Values(SiegeWarHallOfFameInfo info, HollOfFrameType type)
    {
        var (first, second) = type switch
        {
            HollOfFrameType.Defence => (info.deffenseCount, info.participationCount),
            HollOfFrameType.Attack => (info.totalPlayerKillCount, info.participationCount),
            _ => ((int)info.participationCount, info.bidCount),
        };
        return (TextEnum.CastleWarInformation_17006131.Text(first), TextEnum.CastleWarInformation_17006131.Text(second));
    }
}

/// <summary>One of the rankings of a season, and the player's own guild in it.</summary>
public sealed class UI_CastleWarHonorRank_Popup : UIPopup
{
    public Label m_TextTitle, m_TextParam1, m_TextParam2, m_NoRanks;
    public UI_ScrollViewTemplate m_ScrollView;
    public UI_CastleWarHonorRankPopupScrollItem m_Mine;

    /// <summary>
    /// Builds the rows anew from the stored list. A missing list counts as empty and shows
    /// m_NoRanks.
    /// </summary>
    public void Set(HollOfFrameType hollOfFrameType, int seasonNo)
    {
        var (guild, rows) = (UserDataStorage.GuildInfo.Value.Guild.guildNo, new List<CastleWarHonorRankPopupData>());
        foreach (var info in UserDataStorage.CastleWarInfo.Value.GetSiegeWarHallOfFameInfoList(seasonNo, hollOfFrameType) ?? [])
        {
            // Each entry is compared only with the row before it, so equal figures must stand next
            // to each other in the list. Defence figures (5, 3), (5, 3), (4, 9) get the ranks 1, 1
            // and 3, as a new rank is the row's own position. Bids are compared by
            // participationCount alone.
            var rank = rows.LastOrDefault() is { } last && KeyOf(last.SiegeWarHallOfFameInfo) == KeyOf(info) ? last.Rank : rows.Count + 1;
            rows.Add(new(rank, info.guildNo == guild, info, hollOfFrameType));
        }
        m_TextTitle.Text = CastleFame.Title(hollOfFrameType).Text();
        var (first, second) = hollOfFrameType switch
        {
            HollOfFrameType.Defence => (TextEnum.Siege_OutGame_Message109, TextEnum.Siege_OutGame_Message110),
            HollOfFrameType.Attack => (TextEnum.Siege_OutGame_Message111, TextEnum.Siege_OutGame_Message112),
            _ => (TextEnum.Siege_OutGame_Message114, TextEnum.Siege_OutGame_Message113),
        };
        (m_TextParam1.Text, m_TextParam2.Text) = (first.Text(), second.Text());
        m_ScrollView.SetData(rows);
        m_NoRanks.ShowIf(rows.Count == 0);
        // Null when the player's guild isn't in the ranking. The row is then hidden, and
        // UpdateView returns without touching it.
        var mine = rows.FindLast(static row => row.Mind);
        m_Mine.ShowIf(mine is not null);
        m_Mine.UpdateView(mine, isSelected: false);

        // Equal figures share a place.
        (int, int) KeyOf(SiegeWarHallOfFameInfo info) => hollOfFrameType switch
        {
            HollOfFrameType.Defence => (info.deffenseCount, info.participationCount),
            HollOfFrameType.Attack => (info.totalPlayerKillCount, info.participationCount),
            _ => (info.participationCount, 0),
        };
    }
}

/// <param name="Mind">The player's own guild.</param>
public sealed record CastleWarHonorRankPopupData(int Rank, bool Mind, SiegeWarHallOfFameInfo SiegeWarHallOfFameInfo, HollOfFrameType HollOfFrameType);

/// <summary>
/// Draws a row of the popup's list and also the separate row of the player's own guild, which Set
/// updates directly.
/// </summary>
public sealed class UI_CastleWarHonorRankPopupScrollItem : ScrollViewSlot
{
    /// <summary>
    /// Goes by rank and not by row, so with the ranks 1, 2, 3, 3 four rows get the mark.
    /// </summary>
    private const int LowestTopRank = 3;

    public SceneObject m_Mind, m_TopRank;
    public Label m_TextRank, m_TextGuildLv, m_TextGuildName, m_TextParam1, m_TextParam2, m_TextMember;
    public Image m_ImageRealm;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not CastleWarHonorRankPopupData { SiegeWarHallOfFameInfo: var info } row)
            return;

        (m_Mind.Active, m_TopRank.Active) = (row.Mind, row.Rank <= LowestTopRank);
        m_TextRank.Text = TextEnum.Siege_OutGame_Message103.Text(row.Rank);
        CastleWarLooks.ShowRealm(m_ImageRealm, info.guildRealm);
        m_TextGuildLv.Text = CastleWarLooks.Level(info.guildLevel);
        m_TextGuildName.Text = info.guildName;
        (m_TextParam1.Text, m_TextParam2.Text) = CastleFame.Values(info, row.HollOfFrameType);
        m_TextMember.Text = $"{info.guildMemberCount}";
    }
}
