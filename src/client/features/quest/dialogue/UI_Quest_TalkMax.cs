using Engine;

/// <summary>The large talk screen of quests. A talk that offers a step ends in the offer view.</summary>
public sealed class UI_Quest_TalkMax : UI_TalkMax
{
    private QuestProcess? m_talkQuestProcess;
    private NPCObject? m_npc;

    /// <summary>Automatic play has answered the offer before its talk began.</summary>
    private bool m_isAnswered;

    public void SetQuestProcess(QuestProcess process)
    {
        (m_talkQuestProcess, m_npc) = (process, QuestOffer.FindNpc(process));
        if (Configuration.AutoPlay)
            autoAccept();
    }

    public void AcceptQuest() => QuestOffer.Accept(m_talkQuestProcess, m_npc);

    public void autoAccept()
    {
        AcceptQuest();
        m_isAnswered = true;
        if (CurrentEventSayData is not null)
            base.Close();
    }

    public void Clear()
    {
        CancelTimers();
        (m_talkQuestProcess, m_npc, m_isAnswered) = (null, null, false);
    }

    public override void Init()
    {
        base.Init();
        Clear();
    }

    public override void Show(bool open)
    {
        if (Configuration.AutoPlay)
            OnSkipButtonClicked();
        base.Show(open);
    }

    public override void Close()
    {
        if (!Closed && IsLastSay && m_talkQuestProcess is { } process)
            QuestManager.instance.GetUIQuestAccept(true)!.Show(process, false);
        base.Close();
    }

    public override void OnSkipButtonClicked() => SetNext(GetLastSayIndex());

    protected override void OnSetNewData()
    {
        m_nextButtonGameObj.Active = m_skipButtonGameObj.Active = !IsLastSay;
        m_autoSkipButtonGameObj.ShowIf(!IsLastSay);
        if (m_isAnswered)
            base.Close();
    }

    protected override void OnClose()
    {
        base.OnClose();
        HandBack();
    }
}

/// <summary>The player's answer to the NPC who offers a quest step.</summary>
public static class QuestOffer
{
    public static NPCObject? FindNpc(QuestProcess process) =>
        NPCManager.instance.NPCObjectDic.GetValueOrDefault(process.ProcessData.RefTargetIndexList.FirstOrDefault());

    public static void Accept(QuestProcess? process, NPCObject? npc)
    {
        if (process is null || !npc.Exists())
            return;

        QuestManager.instance.AcceptFrom(npc, process);
        process.IsRejectQuest = true;
    }

    public static void Decline(QuestProcess? process, NPCObject? npc)
    {
        if (process is null || !npc.Exists())
            return;

        // It gets no reply. The next quest that is done would pass for one that he has handed in, and speak in the middle of a fight.
        using (Intent.None.Resume())
            PacketFlow.Send_CS_NpcQuestAnswer(npc.m_fieldIDInServer, process.QuestIndex, 0);
        QuestManager.instance.SetRejectQuest(process);
        SceneManager.instance.ReturnToUsualPlayType();
    }
}
