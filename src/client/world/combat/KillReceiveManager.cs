/*
 * Puts each kill on the screen at once, or in a queue while the newest notice is still opening.
 * ShowPending takes one kill from the queue per call, so it has to be called again as notices open
 * and leave. Notices that are done come back through ReturnSkillReceive and are used again.
 */
using Engine;

/// <summary>Shows the experience and gold of each kill as a notice that rises; kills that come too fast wait their turn.</summary>
public sealed class KillReceiveManager : Singleton<KillReceiveManager>
{
    private const int m_LimitCount = 4, PreparedCount = 5;

    /// <summary>Those on the screen, the newest first.</summary>
    private readonly List<UI_Kill_Receive> m_uiKillReceives = [];
    private readonly Queue<ExpGoldStruct> m_uiKillReceivesPending = [];
    private readonly Stack<UI_Kill_Receive> m_uiKillReceivesReturn = [];

    /// <summary>The notices that are still opening; they count themselves.</summary>
    public int m_AvailableCount { get; set; }

    public void Show(int exp, int gold)
    {
        // A kill also waits when others are waiting, which keeps the order of the kills.
        if (m_uiKillReceivesPending.Count > 0 || m_uiKillReceives.Count > 0 && !m_uiKillReceives[0].m_bOpenCompleted)
            m_uiKillReceivesPending.Enqueue(new(exp, gold));
        else
            ShowExpGold(exp, gold);
    }

    public void ShowPending()
    {
        // TryDequeue stands last, so a kill leaves the queue only when there is room for it.
        if (m_AvailableCount < m_LimitCount && m_uiKillReceives.Count < m_LimitCount && m_uiKillReceivesPending.TryDequeue(out var kill))
            ShowExpGold(kill.exp, kill.gold);
    }

    public void ReturnSkillReceive(UI_Kill_Receive notice)
    {
        // Only a notice that was on the screen is kept, so returning it twice cannot put it on the
        // stack twice.
        if (m_uiKillReceives.Remove(notice))
            m_uiKillReceivesReturn.Push(notice);
    }

    public void OnSceneLoaded(SceneData scene)
    {
        if (!SceneManager.instance.IsBattleScene(scene))
            return;

        while (m_uiKillReceivesReturn.Count < PreparedCount)
        {
            var notice = NewNotice();
            notice.SetPosition(SystemDefine.OFFSCREEN);
            m_uiKillReceivesReturn.Push(notice);
        }
    }

    /// <summary>The notices themselves go with their scene.</summary>
    public void Clear()
    {
        m_AvailableCount = 0;
        m_uiKillReceives.Clear();
        m_uiKillReceivesPending.Clear();
        m_uiKillReceivesReturn.Clear();
    }

    private static UI_Kill_Receive NewNotice() => UIManager.instance.New<UI_Kill_Receive>();

    private void ShowExpGold(int exp, int gold)
    {
        // A spare that no longer exists is dropped and a new notice made.
        var notice = m_uiKillReceivesReturn.TryPop(out var spare) && spare.Exists() ? spare : NewNotice();
        notice.UpdateView(exp, gold);
        // The older ones move up before the new one is inserted, or it would move too.
        foreach (var older in m_uiKillReceives)
            older.IncreaseUpperHeight();
        m_uiKillReceives.Insert(0, notice);
    }

    private readonly record struct ExpGoldStruct(int exp, int gold);
}
