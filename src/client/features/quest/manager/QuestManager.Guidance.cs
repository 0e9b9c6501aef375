using System.Numerics;
using Engine;

// Where the followed step leads: its zones in the order of their distance, and its NPCs.
public sealed partial class QuestManager
{
    private readonly List<Zone> m_targetZoneList = [];
    private readonly List<NPCObject> m_acceptableNPCList = [];
    private Zone? m_targetZone;
    private Vector3 comparePos;
    private List<int> m_QuestGuideUseMapSceneIDs = [];

    /// <summary>What the player has accepted from an NPC last. The server's reply may get lost.</summary>
    private (QuestProcess? Step, float ReplyUntil) m_accepted;

    /// <summary>In these scenes the way to the main quest is shown even when nothing is followed.</summary>
    public bool IsNeedQuestGuide(int sceneID) => m_QuestGuideUseMapSceneIDs.Contains(sceneID);

    public Zone? GetTargetZone() => m_targetZone;

    public bool HasTargetZone() => m_targetZone.Exists();

    public void ClearTargetZoneList()
    {
        m_targetZoneList.Clear();
        m_targetZone = null;
    }

    public void UpdateTargetZoneList()
    {
        ClearTargetZoneList();
        if ((CurTargetQuestProcess ?? GuidedMainStep()) is not { ProcessData: var step })
            return;

        m_targetZoneList.AddRange(step.RefZoneIndexList.Select(ZoneManager.instance.GetZone).OfType<Zone>());
        if (Scenes.IsDungeonScene())
        {
            UpdateTargetZoneInDungeon();
            return;
        }

        SortByDistance(m_targetZoneList);
        if (step.RefZoneIndexList.Count == 0)
            AddZonesOfAreas(step);
        m_targetZone = m_targetZoneList.FirstOrDefault();
        if (m_targetZoneList.Count > 1 && m_targetZoneList[0].IsPlayerInZone)
            NextTargetZone();
    }

    public Zone? NextTargetZone()
    {
        if (Scenes.IsDungeonScene())
            UpdateTargetZoneInDungeon();
        else if (m_targetZoneList.Count > 0)
            m_targetZone = m_targetZoneList[(m_targetZoneList.IndexOf(m_targetZone!) + 1) % m_targetZoneList.Count];
        return m_targetZone;
    }

    public void ForceToUpdateTargetZoneInDungeon() => UpdateTargetZoneInDungeon();

    /// <summary>Any zone counts in which the followed step's monsters or harvests appear.</summary>
    public bool IsPlayerInQuestTargetZones()
    {
        var step = UserTargetQuest?.GetCurQuestProcess();
        foreach (var zone in ZoneManager.instance.CurPlayerZoneList)
        {
            if (m_targetZoneList.Contains(zone) || step is not null && HasTargetOf(zone, step))
                return true;
        }
        return false;
    }

    /// <summary>Automatic play goes on with its quest by talking to who stands here, or by gathering what is here.</summary>
    public bool IsGoalHere => ActiveQuestGroupDic.GetValueOrDefault(RememberedQuest)?.GetCurQuestProcess() is { } step
        && (NPCManager.instance.TargetNPC is var npc && npc.Exists() && LeadsTo(step, npc)
            || HarvestManager.instance.TargetHarvest is var harvest && harvest.Exists() && harvest == HarvestManager.instance.GetNearestHarvestForQuest(step));

    public int compareDist<T>(T a, T b) where T : Component =>
        Vector3.DistanceSquared(comparePos, a.Owner.Position).CompareTo(Vector3.DistanceSquared(comparePos, b.Owner.Position));

    public void UpdateAcceptableNpcList()
    {
        m_acceptableNPCList.Clear();
        m_acceptableNPCList.AddRange(NPCManager.instance.NPCObjectDic.Values.Where(static npc => npc.IsActiveNPC() && npc.HasAcceptableQuest()));
    }

    public bool HasAcceptableQuestInMap() => m_acceptableNPCList.Count > 0;

    public NPCObject? GetNearestAcceptableNpc(bool samePlayerArea)
    {
        if (Player is var player && !player.Exists() || samePlayerArea && player.AreaID == -1)
            return null;

        var candidates = samePlayerArea ? m_acceptableNPCList.FindAll(npc => npc.m_areaID == player.AreaID) : m_acceptableNPCList;
        UtilCode.Object3D.FindNearestObjectInList(player.Owner.Position, candidates, out NPCObject? nearest);
        return nearest;
    }

    public QuestProcess? GetTalkQuestProcessByNPC(NPCObject npc) => GetActiveQuestProcessListByMapIndex(CurrentMap).Find(step => LeadsTo(step, npc));

    /// <summary>The accepted step whose mark is above the NPC.</summary>
    public QuestProcess? GetMarkedQuestProcess(NPCObject npc) => AcceptedNPCTargetQuestProcessList.FindLast(step => LeadsTo(step, npc));

    /// <summary>Whoever speaks to an NPC wants the quest whose mark he sees there, also while another one has its place in the tracker.</summary>
    public void OnClickTalk(NPCObject npc) => TalkToNpcObject(npc, GetTalkQuestProcessByNPC(npc) ?? GetMarkedQuestProcess(npc));

    public void AcceptFrom(NPCObject npc, QuestProcess step)
    {
        TakeUp(step.ParentQuestGroup);
        PacketFlow.Send_CS_NpcQuestAnswer(npc.m_fieldIDInServer, step.QuestIndex, CS_NpcQuestAnswer.Accept);
        m_accepted = (step, Clock.Time + PacketLock<CS_NpcQuestAnswer>.WAIT_SECONDS);
    }

    /// <summary>The server has not taken it: it was lost with the line, or the player had fallen while he read the offer, and stood up far from the NPC.</summary>
    public bool IsAnswerLost(QuestProcess? step) => step is not null && step == m_accepted.Step && Clock.Time >= m_accepted.ReplyUntil;

    /// <summary>False while a quest event is being played, or the server has yet to reply to what the NPC was answered.</summary>
    /// <param name="talkStep">Without one the NPC just greets, unless he is about to say more.</param>
    public bool TalkToNpcObject(NPCObject npc, QuestProcess? talkStep)
    {
        if (CurQuestEvent is not null || (talkStep is null ? ContainQuestEvent() : talkStep == m_accepted.Step && Clock.Time < m_accepted.ReplyUntil))
            return false;

        m_accepted = default;
        if (Player is var player && player.Exists())
            npc.Owner.LookAt(player.Owner.Position with { Y = npc.Owner.Position.Y });
        if (talkStep is null)
        {
            npc.ShowDefaultEventSay();
        }
        else if (talkStep.ProcessData.AskEventTalkIndex is var talk && IsFullScreenTalk(talk))
        {
            EventSayManager.instance.ShowEventSayForQuestAnswer(talk, talkStep);
        }
        else
        {
            AcceptFrom(npc, talkStep);
        }
        if (Controller.Exists())
        {
            Controller.KeepWay();
            Controller.SetConflictAside();
        }
        StopOtherChases();
        return true;
    }

    /// <summary>The player has answered its NPC: it has its place in the tracker again, and leads whoever was led by the other one there.</summary>
    private void TakeUp(QuestGroup group)
    {
        if (IsActiveQuestGroup(group) || !SelectActiveQuest(group))
            return;

        UpdateActiveQuest();
        CancelDailyQuestAutoRepeatIfDiffrentQuest(group.QuestGroupIndex);
        if (LastUserTargetQuestGroupIndex != 0 && !IsActiveQuestGroup(LastUserTargetQuestGroupIndex))
            LastUserTargetQuestGroupIndex = group.QuestGroupIndex;
    }

    private static bool LeadsTo(QuestProcess step, NPCObject npc) =>
        step.TargetType == QUEST_TARGET.NPC_QUEST_ANSWER && step.ProcessData.FirstTarget == npc.m_npcData.Index;

    private static bool HasTargetOf(Zone zone, QuestProcess step)
    {
        if (step.TargetType is not (QUEST_TARGET.KILL or QUEST_TARGET.KILL_BOSS or QUEST_TARGET.GET_HARVEST))
            return false;

        var present = step.TargetType == QUEST_TARGET.GET_HARVEST ? zone.HarvestIndexsInAllWave : zone.MonsterIndexsInAllWave;
        foreach (var target in step.ProcessData.RefTargetIndexList)
        {
            if (present.Contains(target))
                return true;
        }
        return false;
    }

    private QuestProcess? GuidedMainStep() =>
        CurMainQuest?.GetCurQuestProcess() is { } step && IsNeedQuestGuide(CurrentMap) && CanTargetQuestProcess(step) ? step : null;

    private void AddZonesOfAreas(QuestDataBlock.Handle step)
    {
        List<Area> areas = [.. step.RefAreaIndexList.Select(AreaManager.instance.GetArea).OfType<Area>()];
        foreach (var area in SortByDistance(areas))
            m_targetZoneList.AddRange(SortByDistance<Zone>([.. area.ZoneList]));
    }

    private List<T> SortByDistance<T>(List<T> places) where T : Component
    {
        if (Player is var player && player.Exists())
        {
            comparePos = player.Owner.Position;
            places.Sort(compareDist);
        }
        return places;
    }

    private void UpdateTargetZoneInDungeon()
    {
        if (m_targetZoneList is [.., var last])
            m_targetZone = m_targetZoneList.FirstOrDefault(static zone => !zone.IsCleared, last);
    }
}
