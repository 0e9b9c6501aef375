/*
 * Shows a stage's best times and the player's own runs, and on a click the details of one run.
 * Opening a popup makes it listen to the events of PacketFlow_DimensionRaid, and its
 * RequestGetData then sends the requests; the replies come back through those events. The ranking
 * popup keeps both replies and redraws on each of them and on each change of tab, so their order
 * does not matter. Its slots hold the run they show and pass its rule and key on to the detail
 * popup, which keeps no data and writes each reply straight to its labels.
 */
using Engine;

/// <summary>The best times of a stage, of this week and the last, and the player's own runs.</summary>
public sealed class UI_DimensionRaidRanking_Popup : UIPopup
{
    /// <summary>
    /// The values are the tab positions, and the first two are also the positions in m_Ranks, so
    /// tabs, enum and array have to be changed together.
    /// </summary>
    private enum DimensionRecordType
    {
        CurrentWeekRank = 0,
        PreviousWeekRank = 1,
        MyRecord = 2,
    }

    /// <summary>
    /// This week at 0 and last week at 1. It starts with two empty lists so that UpdateView can
    /// index it before a reply has come.
    /// </summary>
    private List<DimensionRankData>[] m_Ranks = [[], []];
    private List<DimensionRecordData> m_MyRecordList = [];
    private DimensionRaidRuleData? m_Stage;
    /// <summary>
    /// m_HasRanks tells a ranking not yet answered from an empty one: until it is set, the week
    /// tabs show no message. m_HasFailed makes them count as empty and picks the error text.
    /// </summary>
    private bool m_HasRanks, m_HasFailed;

    public Label m_Title;
    public UI_TabControl_Basic m_Tab;
    public UI_ScrollViewTemplate m_WeekRanksScrollView;
    public UI_ScrollViewTemplate m_MyRecordScrollView;
    public SceneObject m_NoneRecord;
    public Image m_NoneRecordIcon;
    public Label m_NoneRecordMSG;

    public void RequestGetData(DimensionRaidRuleData stage)
    {
        // Set before the requests go out, because the replies are compared with it.
        m_Stage = stage;
        m_Title.Text = TextEnum.UI_DIMENSIONRAID_TEXT_36.Text(stage.StageName);
        m_NoneRecordIcon.Sprite = DungeonLooks.SpriteOf(stage.StartNotifyIcon);
        // Two separate requests, whose replies fill the week tabs and the player's own tab
        // independently.
        PacketFlow_DimensionRaid.CS_DimensionRaidRankingRecord(stage.Index);
        PacketFlow_DimensionRaid.CS_DimensionRaidPersonalRecord(stage.Index);
    }

    public void OnSelectRecords(int tab) => UpdateView();

    protected override void WhenEnabled()
    {
        // Registered through WhileShown, so replies reach the popup only while it is shown; it has
        // to be open before the requests are sent.
        WhileShown.Add(PacketFlow_DimensionRaid.OnDimensionRaidRank, UpdateRankPacket);
        WhileShown.Add(PacketFlow_DimensionRaid.OnDimensionRaidRecord, UpdateRecordPacket);
    }

    private void UpdateRankPacket(SC_DimensionRaidRankingRecord reply)
    {
        // Drops a late reply for a stage shown earlier. With no stage set the right side is null,
        // which differs from any number, so the reply is dropped then too.
        if (reply.ruleIndex != m_Stage?.Index)
            return;
        (m_HasRanks, m_HasFailed) = (true, reply.result != E_RESULT.SUCCESSED);
        m_Ranks = [RanksOf(reply.topRecordVec), RanksOf(reply.lastWeekTopRecordVec)];
        UpdateView();
    }

    private void UpdateRecordPacket(SC_DimensionRaidPersonalRecord reply)
    {
        // The same check as for the ranks, needed here as well since each reply arrives by itself.
        if (reply.ruleIndex != m_Stage?.Index)
            return;
        m_MyRecordList = [.. reply.topRecordVec.Select(static run =>
        {
            var row = new DimensionRecordData();
            row.Initialize(run);
            return row;
        })];
        UpdateView();
    }

    /// <summary>
    /// Keeps the order in which the server sent the runs; nothing is sorted here.
    /// </summary>
    private static List<DimensionRankData> RanksOf(DimensionRaidRecordSummary[] runs) => [.. runs.Select(static (run, index) =>
    {
        var row = new DimensionRankData();
        row.Initialize(run, index);
        return row;
    })];

    private void UpdateView()
    {
        // A selected index of -1 is raised to 0, so that it shows this week and does not fall
        // outside m_Ranks.
        var tab = (DimensionRecordType)Math.Max(m_Tab.SelectedIndex, 0);
        var isOwn = tab == DimensionRecordType.MyRecord;
        // The count decides what is visible. Five runs of last week on tab 1 give 5, so only the
        // rank list shows; after a failed reply the count is 0 and the message panel shows
        // instead.
        var count = isOwn ? m_MyRecordList.Count : m_HasFailed ? 0 : m_Ranks[(int)tab].Count;
        (m_NoneRecord.Active, m_WeekRanksScrollView.Owner.Active, m_MyRecordScrollView.Owner.Active) = (count == 0 && (isOwn || m_HasRanks), count > 0 && !isOwn, count > 0 && isOwn);
        // The player's own tab comes first in the choice, so a failed ranking does not change its
        // text.
        if (count == 0)
            m_NoneRecordMSG.Text = (isOwn ? TextEnum.UI_DIMENSIONRAID_TEXT_35 : m_HasFailed ? TextEnum.UI_DIMENSIONRAID_TEXT_33 : TextEnum.UI_DIMENSIONRAID_TEXT_34).Text();
        else if (isOwn)
            m_MyRecordScrollView.SetData(m_MyRecordList);
        else
            m_WeekRanksScrollView.SetData(m_Ranks[(int)tab]);
    }
}

public sealed class UI_DimensionRaidRanking_PopupRankSlot : ScrollViewSlot
{
    private const int TopRanks = 3;

    private DimensionRankData? m_Run;

    public SceneObject m_TopRankImage;
    public Label m_RankText;
    public Image m_RealmImage;
    public Label m_PartyNames;
    public Label m_PlayTime;
    public Label m_PlayDay;

    public override void UpdateView(object? data, bool isSelect)
    {
        // Data of another type, or null, leaves the slot as it was.
        if (data is not DimensionRankData run)
            return;

        // Kept for OnClickInfo, so it has to change together with the labels, or a click would
        // open another run than the one shown.
        m_Run = run;
        // Ranks 1 to 3 show the image, rank 4 and below do not.
        m_TopRankImage.Active = run.rank <= TopRanks;
        (m_RankText.Text, m_RealmImage.Sprite) = (TextEnum.RANKING_RANK_FORMAT.Text(run.rank), DungeonLooks.SpriteOf(run.GetRealmLoadImage()));
        (m_PartyNames.Text, m_PlayTime.Text, m_PlayDay.Text) = (run.leaderCharNick, run.GetPlayTimeString(), run.GetStartPlayDay());
    }

    public void OnClickInfo()
    {
        // GetOrNew opens the popup before the request is sent, so that it is already listening
        // when the reply comes.
        if (m_Run is { } run)
            UIManager.instance.GetOrNew<UI_DimensionRaidRank_DetailView>().RequestGetData(RankRecord: true, run.ruleIndex, run.uniqKey);
    }
}

public sealed class UI_DimensionRaidRanking_PopupRecordSlot : ScrollViewSlot
{
    private DimensionRecordData? m_Run;

    public SceneObject m_Victory;
    public Label m_Defeat;
    public Label m_TimeOver;
    public Label m_PartyNames;
    public Label m_PlayTime;
    public Label m_PlayDay;

    public override void UpdateView(object? data, bool isSelect)
    {
        if (data is not DimensionRecordData run)
            return;

        m_Run = run;
        // A run that ran out of time is set apart from the other failures; any result that is
        // neither this nor a success counts as a defeat.
        var isTimeOver = run.playResult == DimensionRaidPlayResult.FAILED_TIME_OUT;
        // Has to be set before the next line, which reads it back to decide on the defeat label.
        // For a timeout with a progress of 42.4, only the time label shows, ending in (42%). After
        // a win the text still goes to the defeat label, which is hidden.
        m_Victory.Active = run.playResult == DimensionRaidPlayResult.SUCCESSED;
        (m_TimeOver.Owner.Active, m_Defeat.Owner.Active) = (isTimeOver, !isTimeOver && !m_Victory.Active);
        (isTimeOver ? m_TimeOver : m_Defeat).Text = $"{(isTimeOver ? TextEnum.UI_DungeonPartyRaidResult_1732 : TextEnum.Dimension_Defeat).Text()} ({run.progressRate:F0}%)";
        (m_PartyNames.Text, m_PlayTime.Text, m_PlayDay.Text) = (run.leaderCharNick, run.GetPlayTimeString(), run.GetStartPlayDay());
    }

    public void OnClickInfo()
    {
        if (m_Run is { } run)
            UIManager.instance.GetOrNew<UI_DimensionRaidRank_DetailView>().RequestGetData(RankRecord: false, run.ruleIndex, run.uniqKey);
    }
}

/// <summary>One run with everybody who was in it.</summary>
public sealed class UI_DimensionRaidRank_DetailView : UIPopup
{
    public Image m_BossGrade;
    public Image m_RealmImage;
    public Label m_Result;
    public Label m_PlayTime;
    public Label m_PlayDate;
    public UI_ScrollViewTemplate m_Members;

    /// <summary>
    /// Personal and ranked runs are asked for by different packets, but both replies come back
    /// through the same event.
    /// </summary>
    public void RequestGetData(bool RankRecord, int ruleIndex, long key)
    {
        if (RankRecord)
            PacketFlow_DimensionRaid.CS_DimensionRaidRankingRecordDetail(ruleIndex, key);
        else
            PacketFlow_DimensionRaid.CS_DimensionRaidPersonalRecordDetail(ruleIndex, key);
    }

    protected override void WhenEnabled() => WhileShown.Add(PacketFlow_DimensionRaid.OnDimensionRaidClearRecordDetail, UpdateRecordDetailPacket);

    private void UpdateRecordDetailPacket(DimensionRaidRecord record)
    {
        var run = record.summary;
        // If the table does not know the rule, the icon and the result text stay as they are and
        // the rest is still filled in.
        if (DimensionRaidRuleDataTable.instance.Get(run.ruleIndex) is { } stage)
        {
            m_BossGrade.Sprite = DungeonLooks.SpriteOf(stage.StartNotifyIcon);
            // Only a success takes the win text; a timeout shares the lose text with a defeat.
            m_Result.Text = TextDataTable.instance.GetText(run.playResult == DimensionRaidPlayResult.SUCCESSED ? stage.ResultWinTextIndex : stage.ResultLoseTextIndex);
        }
        m_RealmImage.Sprite = GuildManager.GetRealmSprite(run.realm);
        m_PlayTime.Text = DimensionRaidManager.PlayTimeOf(run.playTimeMilliSec);
        m_PlayDate.Text = FormattableString.Invariant($"{UtilCode.EpochToDateTime(run.playEndTime):yyyy-MM-dd HH:mm}");
        // The record does not mark the leader among the members, so the leader is found by
        // comparing each name with the one in the summary.
        m_Members.SetData(record.playerStatVec.Select(member => new DimensionRaidClearRecordDetail(member, member.charNick == run.leaderCharNick)).ToList());
    }
}

/// <summary>
/// Pairs a member with the leader mark, because a slot is handed a single object and cannot see the
/// summary.
/// </summary>
public sealed record DimensionRaidClearRecordDetail(DimensionRaidPlayerStat Record, bool IsPartyMaster);

public sealed class UI_DimensionRaidRank_DetailViewSlot : ScrollViewSlot
{
    public Image m_ClassIcon;
    public SceneObject m_PartyMaster;
    public Label m_Level;
    public Label m_Name;
    public Label m_Attack;
    public Label m_Defence;

    /// <summary>Damage, healing, damage taken and deaths.</summary>
    public Label[] m_Figures = [];

    public override void UpdateView(object? data, bool isSelect)
    {
        // Checks the type and takes the member out in one step; other data leaves the slot
        // unchanged.
        if (data is not DimensionRaidClearRecordDetail { Record: var member } detail)
            return;

        (m_ClassIcon.Sprite, m_PartyMaster.Active) = (UtilCode.GetIconByCharacterClassEmblem((int)member.charIndex), detail.IsPartyMaster);
        (m_Level.Text, m_Name.Text) = ($"Lv {member.charLevel}", DimensionRaidManager.NameOf(member));
        (m_Attack.Text, m_Defence.Text) = ($"{member.attackPoint:n0}", $"{member.defencePoint:n0}");
        // The labels must stand in the order of these values. Zip ends with the shorter side, so a
        // missing label drops the last figures without an error. The array is of longs so that all
        // four values fit one type.
        foreach (var (label, value) in m_Figures.Zip((long[])[member.sumOfDamage, member.sumOfHeal, member.sumOfBeDamaged, member.deathCount]))
            label.Text = $"{value:n0}";
    }
}
