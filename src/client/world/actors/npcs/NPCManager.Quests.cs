/*
 * Passes quest events on to the registered NPCs. A single quest step or a newly completed main
 * quest group makes each NPC work out his own offers again, while a change of the active quests
 * only redraws the marks. ListenToQuests and StopListeningToQuests must name the same handlers, or
 * one would stay attached after the manager is gone.
 */
using Engine;

// The marks above NPCs follow the player's quests.
public sealed partial class NPCManager
{
    /// <summary>Shows the mark of an accepted quest that leads to the NPC, or none.</summary>
    public void UpdateNPCQuestMark(NPCObject npc)
    {
        var (tag, quests) = (npc.NPCNameTagObject, QuestManager.instance);
        // The tag loads later than the NPC. When it arrives, the NPC calls this method again, so
        // nothing is lost by leaving here.
        if (!tag.Exists())
            return;

        var quest = quests.GetMarkedQuestProcess(npc);
        tag.SetActiveQuestMark(quest is not null, quest is null ? null : quests.GetQuestTitleIcon(quest.ParentQuestGroup.QuestType));
    }

    private void ListenToQuests()
    {
        var quests = QuestManager.instance;
        if (!quests.Exists())
            return;

        quests.OnEventQuestAccept.Add(OnUpdateQuestTargetNPC);
        quests.OnEventQuestComplete.Add(OnUpdateQuestTargetNPC);
        quests.OnEventQuestCancel.Add(OnUpdateQuestTargetNPC);
        quests.OnActiveQuestChanged.Add(UpdateQuestMarks);
        quests.CompletedMainQuestGroupIndex.AddListenerDelegate(OnCompletedMainQuestChanged, getValue: true);
    }

    private void StopListeningToQuests()
    {
        var quests = QuestManager.instance;
        // At shutdown the quest manager may be destroyed first, and then there is nothing to
        // detach from.
        if (!quests.Exists())
            return;

        quests.OnEventQuestAccept.Remove(OnUpdateQuestTargetNPC);
        quests.OnEventQuestComplete.Remove(OnUpdateQuestTargetNPC);
        quests.OnEventQuestCancel.Remove(OnUpdateQuestTargetNPC);
        quests.OnActiveQuestChanged.Remove(UpdateQuestMarks);
        quests.CompletedMainQuestGroupIndex.RemoveListenerDelegate(OnCompletedMainQuestChanged);
    }

    /// <summary>The full state, as after a reconnect, announces no single steps.</summary>
    private void UpdateQuestMarks()
    {
        foreach (var npc in m_npcObjDic.Values.Where(EngineObjects.Exists))
            UpdateNPCQuestMark(npc);
    }

    private void OnUpdateQuestTargetNPC(QuestProcess questProcess)
    {
        // This overload also checks whether the NPC is to be seen at all, which the one for the
        // main quest index does not.
        foreach (var npc in m_npcObjDic.Values.Where(EngineObjects.Exists))
            npc.OnProcessQuestInfoChanged(questProcess);
    }

    private void OnCompletedMainQuestChanged(int questGroupIndex, ParameterType parameter)
    {
        foreach (var npc in m_npcObjDic.Values.Where(EngineObjects.Exists))
            npc.OnProcessQuestInfoChanged(questGroupIndex, parameter);
    }
}
