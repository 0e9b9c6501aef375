/*
 * Works out which quests an NPC can offer and whether he is visible. The manager hands over his
 * quest groups once and then reports each quest change; the offers are rebuilt from the whole list
 * each time, not adjusted. Visibility needs both the realm and the quest filter to agree, and
 * hiding him also takes him out of the player's reach.
 */
using Engine;

// Which quests an NPC has to give, and to whom he shows himself.
public sealed partial class NPCObject
{
    private const int ShownToNoRealm = 3;

    private readonly List<QuestGroupData> m_acceptableQuestList = [];
    private List<QuestGroupData> m_questGroupDataList = [];

    public IReadOnlyList<QuestGroupData> AcceptableQuestGroupList => m_acceptableQuestList;

    private static int CompletedMainQuestGroup => QuestManager.instance.CompletedMainQuestGroupIndex.Value;

    public bool HasAcceptableQuest() => m_acceptableQuestList.Count > 0;

    public void SetQuestGroupDataList(List<QuestGroupData> list)
    {
        m_questGroupDataList = list;
        // Fills the offers at once, without waiting for the next quest event.
        OnProcessQuestInfoChanged(CompletedMainQuestGroup, ParameterType.None);
    }

    public void OnProcessQuestInfoChanged(QuestProcess questProcess)
    {
        // A quest step can make him appear or vanish, so the filter runs before his offers are
        // rebuilt.
        OnUpdateNPCViewFilter();
        OnProcessQuestInfoChanged(CompletedMainQuestGroup, ParameterType.None);
    }

    /// <param name="questGroupIndex">The last completed group of the main quest.</param>
    public void OnProcessQuestInfoChanged(int questGroupIndex, ParameterType param)
    {
        var quests = QuestManager.instance;
        m_acceptableQuestList.Clear();
        // With 12 as the last completed group, groups that require 12 or less are offered and one
        // that requires 13 is not. Groups already active are left out.
        m_acceptableQuestList.AddRange(m_questGroupDataList.Where(
            group => group.ConditionQuestGroup <= questGroupIndex && !quests.ActiveQuestGroupDic.ContainsKey(group.QuestGroupIndex)));

        // Without a tag the icon is skipped here; OnNameTagLoaded sets it later.
        if (NPCNameTagObject.Exists())
            NPCNameTagObject.SetActiveIcon(HasAcceptableQuest());
        quests.UpdateAcceptableNpcList();
        NpcMessageDataTable.instance.UpdateSpeechEntry(this);
    }

    public void OnUpdateNPCViewFilter()
    {
        if (IsShowByRealm() && IsShowByQuest())
            ShowNPCObject();
        else
            HideNPCObject();
    }

    /// <summary>
    /// Below 1 everyone sees him, at 3 nobody does. Any other number must equal the player's realm,
    /// and without a player he stays hidden.
    /// </summary>
    public bool IsShowByRealm() => m_npcData.NPCViewRealm switch
    {
        < 1 => true,
        ShownToNoRealm => false,
        var realm => CharacterManager.instance.Player is var player && player.Exists() && (int)player.Realm == realm,
    };

    public bool IsShowByQuest() => m_npcData.NPCViewFilter switch
    {
        NPCData.NPC_VIEW_FILTER.SHOW_BY_QUEST => IsViewQuestAccepted(),
        NPCData.NPC_VIEW_FILTER.HIDE_BY_QUEST => !IsViewQuestAccepted(),
        _ => true,
    };

    /// <summary>The name tag is his child and comes and goes with him.</summary>
    public void ShowNPCObject() => Owner.Active = true;

    public void HideNPCObject()
    {
        Owner.Active = false;
        // Otherwise a hidden NPC could remain the target of the action button.
        NPCManager.instance.RemoveInteractableNPC(this);
    }

    /// <summary>
    /// One accepted quest or group from either list is enough. With both lists empty this is false,
    /// so SHOW_BY_QUEST hides him and HIDE_BY_QUEST shows him.
    /// </summary>
    private bool IsViewQuestAccepted() =>
        m_npcData.NPCViewQuestList.Exists(QuestManager.instance.AcceptedQuestProcessDic.ContainsKey) ||
        m_npcData.NPCViewQuestGroupList.Exists(QuestManager.instance.AcceptedQuestGroupDic.ContainsKey);
}
