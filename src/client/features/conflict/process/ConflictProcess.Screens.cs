/*
 * Holds the gauge from notice to notice and opens the screens that follow a result.
 * UpdateGaugeUIFromServer finds or creates the gauge, passes the notice on, keeps the points and
 * offers the merge popup. OnUpdateFromServer takes the result packets, stores the winner and
 * starts the banner, whose callback leads to the reward screen for the type of conflict. As these
 * screens open later, when the gauge may be gone, the scores are read beforehand.
 */
using Engine;
using static E_CONFLICT_EVENT_STATE;

// The gauge during the conflict, and the screens after it.
public abstract partial class ConflictProcess
{
    private UI_Conflict_Gauge? m_GaugeUI;
    private UI_BMessageBox_MergeRoom? m_MergeRoomPopup;
    private bool m_hasOfferedMerge;

    protected UI_Conflict_Gauge? GaugeUI => m_GaugeUI;

    /// <summary>As the gauge has shown them last.</summary>
    private (int Tarsk, int Hollin) Points { get; set; }

    /// <param name="delay">Seconds that it still stays.</param>
    public void CloseGaugeUI(float delay)
    {
        if (m_GaugeUI.Exists())
            m_GaugeUI.Close(delay);
        // Forgotten at once, even when the gauge stays for some seconds: chase marks no longer
        // reach it, but the next notice can fetch it again through GetOrNew.
        m_GaugeUI = null;
    }

    public static bool IsValidToOpenMergePopup(SC_ConflictFieldNoti notice) => notice.eventState == PRE_EVENT_CANCELED;

    public void UserCancelToMerge()
    {
        if (m_GaugeUI.Exists())
            m_GaugeUI.ShowMergeToolTip();
    }

    public void MergeTimerExpire() => CloseGaugeUI(0);

    public T? UpdateGaugeUIFromServer<T>(Packet packet) where T : UI_Conflict_Gauge
    {
        if (packet is SC_ConflictFieldNoti notice)
        {
            if (!m_GaugeUI.Exists())
                m_GaugeUI = UIManager.instance.GetOrNew<T>();
            m_GaugeUI.UpdateViewFromServer(this, notice);
            Points = (notice.pointOfTarsk, notice.pointOfHollin);
            // RemainTime is read only after UpdateViewFromServer has given the gauge the new
            // notice.
            OfferMerge(notice, m_GaugeUI.RemainTime);
        }
        // Null when no gauge is held, or when it is of another type than T.
        return m_GaugeUI as T;
    }

    /// <summary>Calls <see cref="UpdateGaugeUIFromServer"/> for the gauge of the type.</summary>
    protected abstract void UpdateGauge(Packet packet);

    protected virtual void OnUpdateFromServer(Packet packet)
    {
        switch (packet)
        {
            case SC_ConflictFieldResult result:
                WinRealm = result.winningRealm;
                // The var pattern also matches null, so the check is left to Exists.
                if (CharacterManager.instance.Player is var player && player.Exists() && player.Realm == result.winningRealm && !player.IsDie())
                    player.SetAiState(AIStateTypes.Ending);
                ShowResult(result.conflictIndex, result.drawInGame, result.stats, result);
                break;
            case SC_ConflictFieldJoinResult result:
                WinRealm = result.winningRealm;
                ShowResult(result.conflictIndex, result.drawInGame, result.stats, null);
                break;
        }
    }

    private void OfferMerge(SC_ConflictFieldNoti notice, float gaugeSeconds)
    {
        // One offer for each process: the flag stays set, and later notices only renew the time of
        // a popup that still exists.
        if (!m_hasOfferedMerge && IsValidToOpenMergePopup(notice) && Configuration.AutoConflictChase)
        {
            m_hasOfferedMerge = true;
            m_MergeRoomPopup = UIManager.instance.GetOrNew<UI_BMessageBox_MergeRoom>();
            m_MergeRoomPopup.OnCancel += UserCancelToMerge;
            m_MergeRoomPopup.OnTimerExpired += MergeTimerExpire;
        }
        if (m_MergeRoomPopup.Exists())
            m_MergeRoomPopup.SetRemainTime(notice.remainedSeconds, gaugeSeconds);
    }

    /// <summary>The banner first, then the player's own figures and what he has earned.</summary>
    /// <param name="paid">Null for who took no real part.</param>
    private void ShowResult(int conflictIndex, bool isDraw, ConflictResult stats, SC_ConflictFieldResult? paid)
    {
        var row = ConflictDataTable.instance.Get(conflictIndex);
        // Copied here rather than in the callback, because the gauge may have closed by then. A
        // side without a text, or a missing gauge, gives "-".
        var scores = m_GaugeUI.Exists() ? System.Array.ConvertAll(m_GaugeUI.m_RealmGauges, static side => side.m_GaugeText.Exists() ? side.m_GaugeText.Text : "-") : ["-", "-"];
        UIManager.instance.GetOrNewAsync<UI_Conflict_Result>((_, screen) => ((UI_Conflict_Result)screen).UpdateView(row, WinRealm, isDraw, () =>
        {
            // A missing row goes the ordinary way, so UpdateView and SetRewards there can receive
            // null.
            if (row?.Type == E_FIELD_CONFLICT.HOLY_WAR)
                ShowHolywarReward(row, isDraw, stats, paid);
            else
                ShowConflictReward(row, isDraw, stats, paid, scores);
        }));
    }

    /// <param name="scores">Of Tarsk and of Hollin, as the gauge had them.</param>
    private void ShowConflictReward(ConflictData? row, bool isDraw, ConflictResult stats, SC_ConflictFieldResult? paid, string[] scores)
    {
        // It may open on another map, where nobody knows the fighters any more.
        var (winner, conflict) = (WinRealm, ConflictManager.instance);
        ConflictStat[] tarsk = [.. conflict.TarskConflictStats], hollin = [.. conflict.HollinConflictStats];
        GameApp.instance.OpeningQueue.AddResult(() =>
        {
            // An older reward screen goes first, and New then makes one for this result.
            UIManager.instance.Close<UI_Conflict_Reward>();
            var reward = UIManager.instance.New<UI_Conflict_Reward>();
            reward.UpdateView(row, winner, isDraw, stats.totalPlaySeconds);
            reward.SetScores(scores);
            reward.SetResultStats(stats);
            reward.SetRewards(paid, row);
            reward.m_Ranking.UpdateView(tarsk, hollin);
            return reward;
        });
    }

    private void ShowHolywarReward(ConflictData row, bool isDraw, ConflictResult stats, SC_ConflictFieldResult? paid)
    {
        UIManager.instance.Close<UI_HolyWar_Reward>();
        // Opens without the queue; the model is filled before UpdateView is called.
        UIManager.instance.NewAsync<UI_HolyWar_Reward>((_, screen) =>
        {
            var reward = (UI_HolyWar_Reward)screen;
            reward.Model.SetWinInfo(WinRealm, isDraw, stats.totalPlaySeconds);
            reward.Model.SetResultStats(stats);
            reward.Model.SetRewards(paid, row);
            // Kept from the last notice, so they are there even when the gauge is gone.
            reward.Model.Points = Points;
            reward.UpdateView();
        });
    }
}
