using System.Collections;
using Engine;

/// <summary>What is shown when a mission begins or ends, one popup after the other.</summary>
public abstract class MissionEvent : EventCoroutine.INode
{
    public bool Check() => GameApp.instance.OpeningQueue.IsClear;

    public abstract IEnumerator Excute();
}

public sealed class MissionEvent_MissionEventSay(int m_eventSayIndex) : MissionEvent
{
    public override IEnumerator Excute()
    {
        if (m_eventSayIndex == 0 || EventSayDataTable.instance.Get(m_eventSayIndex) is null)
            yield break;

        var talk = UIManager.instance.Open<UI_Mission_TalkMax>();
        talk.StartSpeech(m_eventSayIndex);
        yield return new WaitForClosePopupTweenSeq(talk);
    }
}

public sealed class MissionEvent_MissionReward(int m_missionIndex) : MissionEvent
{
    public override IEnumerator Excute()
    {
        while (PacketFlow.TryGetScreen<UI_Reputation_Increase>(out var reputation) && reputation.IsLive)
            yield return null;

        var popup = UIManager.instance.OnlyNewOpen<UI_MissionComplete>();
        popup.UpdateView(m_missionIndex);
        yield return new WaitForClosePopupTween(popup);
    }
}

public sealed class MissionEvent_NewReturnLastMission(bool m_NewReturnMissionAllClear) : MissionEvent
{
    public override IEnumerator Excute()
    {
        var popup = UIManager.instance.OnlyNewOpen<UI_MissionComplete>();
        popup.NewReturnMissionComplete(m_NewReturnMissionAllClear);
        yield return new WaitForClosePopupTween(popup);

        // A change of map takes it away before it has turned the page.
        if (!popup.Closed)
            MissionManager.instance.CallNewReturnMissionUpdateEvent();
    }
}

/// <summary>The talk screen of missions, so that they do not take that of a quest.</summary>
public sealed class UI_Mission_TalkMax : UI_TalkMax;
