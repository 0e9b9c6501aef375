using Engine;

/// <summary>Counts down to the player's revival in a week-day dungeon, where he has no other choice but to leave.</summary>
public sealed class UI_WaitRevive : UIPopupTweenSeq, IHasDeadline
{
    /// <summary>So that the 0 is seen.</summary>
    private const float LastDigitTime = 0.3f;

    private int m_curCount;

    /// <summary>Each shows the digit of its place.</summary>
    public SceneObject[] m_numberObjects = [];

    public void StartCount(WeekDayDungeonRuleData data)
    {
        CancelTimers();
        m_curCount = data.ReviveTime;
        After(data.ReviveTime + LastDigitTime, SendResurrect);
        UpdateCount();
        Every(1, 1, UpdateCount);
    }

    /// <summary>Closed, it would leave him dead with no way out.</summary>
    public override bool OnDownBackButton() => true;

    public void OnGotoWeekDayDungeonUI()
    {
        SceneManager.instance.BackToLobby(UIPageBase.UIPageType.UIPage_SpecialDungeon);
        EndWaitUI();
    }

    public void OnGotoField()
    {
        SceneManager.instance.GoToPrevField();
        EndWaitUI();
    }

    private void UpdateCount()
    {
        for (var digit = 0; digit < m_numberObjects.Length; digit++)
            m_numberObjects[digit].Active = digit == m_curCount;
        m_curCount = Math.Max(0, m_curCount - 1);
    }

    private void SendResurrect()
    {
        PacketFlow.Send_CharacterResurrect(ResurrectCostType.NONE, ResurrectPos.CURR_POS, 0, 0);
        EndWaitUI();
    }

    private void EndWaitUI()
    {
        CancelTimers();
        UIManager.instance.Delete(uiFrame);
    }
}
