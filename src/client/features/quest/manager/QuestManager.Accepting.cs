using Engine;

// Accepting and cancelling at the player's wish, and the tickets that accepting costs.
public sealed partial class QuestManager
{
    private double m_ticketUpdateTime;
    private QuestGroupData? m_acceptQuestGroupData;
    private Action? m_okCallback;

    public int OwnQuestTicketCount { get; private set; }
    public int MaxQuestTicketCount { get; private set; }

    public XAction OnQuestTicketCountChanged { get; } = new();

    public void UpdateQuestTicket(SC_TicketSync packet)
    {
        (OwnQuestTicketCount, MaxQuestTicketCount) = (packet.info.tickets, packet.info.capacity);
        m_ticketUpdateTime = Clock.RealTime + packet.info.remainSeconds;
        OnQuestTicketCountChanged.DoEach();
    }

    /// <summary>Counts the refills between two reports of the server.</summary>
    public void UpdateQuestTicketTime()
    {
        if (OwnQuestTicketCount >= MaxQuestTicketCount || Clock.RealTime <= m_ticketUpdateTime
            || TicketDataTable.instance.GetTicketRefillCycleBySec((int)E_TICKET_TYPE.QUEST) is not (> 0 and var cycle))
        {
            return;
        }

        var refills = (int)Math.Ceiling((Clock.RealTime - m_ticketUpdateTime) / cycle);
        m_ticketUpdateTime += (double)refills * cycle;
        OwnQuestTicketCount = Math.Min(OwnQuestTicketCount + refills, MaxQuestTicketCount);
        OnQuestTicketCountChanged.DoEach();
    }

    public bool IsAcceptableQuestGroupData(QuestGroupData row) =>
        !IsAcceptedQuestGroup(row.QuestGroupIndex) && !IsCompletedQuestGroup(row.QuestGroupIndex)
        && (!IsEventQuest(row.QuestType) || IsAcceptableLevelQuestGroupData(row.QuestGroupIndex))
        && IsEquipQuestGroupData(row) && (row.ConditionQuestGroup == 0 || IsCompletedQuestGroup(row.ConditionQuestGroup));

    public bool IsAcceptableLevelQuestGroupData(int groupIndex) =>
        QuestGroupDataTable.instance.Get(groupIndex) is not { } row || (Character?.Level ?? 0) >= row.ProgressConditionLevel;

    public bool IsEquipQuestGroupData(int groupIndex) => IsEquipQuestGroupData(QuestGroupDataTable.instance.Get(groupIndex));

    public bool IsEquipQuestGroupData(QuestGroupData? row) => row is not null && (row.ProgressConditionEquipTopGrade == 0
        || UserDataStorage.ItemInventoryInfo.Value.GetInventory(Character?.CharacterNumber ?? 0)?.HasEquip(
            row.ProgressConditionEquipSubType, row.ProgressConditionEquipTopGrade, row.ProgressConditionEquipTopLevel) == true);

    /// <summary>A held quest of the same type is given up first, if the player agrees.</summary>
    /// <param name="okCallback">Runs when the request has been sent.</param>
    public void OnClickAcceptNewQuest(QuestGroupData row, Action? okCallback)
    {
        (m_acceptQuestGroupData, m_okCallback) = (row, okCallback);
        if (!HasTicketsFor(row))
            ShopManager.instance.ShowBuyPopup(ShopItemKey.BuyTicketQuest, false);
        else if (GetAcceptedQuestGroupByQuestType(row.QuestType) is not { } held)
            AcceptQuest();
        else if (IsCantoCancelQuest(held))
            UI_BMessageBox.ShowOkCancel(TextEnum.QuestManager_100038).OnOK = CancelQuest;
        else
            UI_BMessageBox.Show(TextEnum.QuestManager_12000128);
    }

    public void AcceptQuest()
    {
        if (QuestDataTable.instance.GetQuestGroupQuests(m_acceptQuestGroupData?.QuestGroupIndex ?? 0) is not [var first, ..])
            return;

        PacketFlow.Send_CS_QuestAccept(first.QuestIndex);
        var callback = m_okCallback;
        m_okCallback = null;
        callback?.Invoke();
    }

    /// <summary>True when the group may be cancelled: its dungeon step has not begun to count.</summary>
    public bool IsCantoCancelQuest(QuestGroup group) =>
        group.GetQuestProcessList().LastOrDefault(static step => IndunRuleDataTable.instance.GetItemFromPool(step.ProcessData.RefMapIndex) is not null)
            is not { ProgressCount: >= 1 };

    /// <summary>Makes room for the quest that is being accepted, and accepts it then.</summary>
    public void CancelQuest()
    {
        // It may have ended while the player was asked.
        if (GetAcceptedQuestGroupByQuestType(m_acceptQuestGroupData?.QuestType ?? QUEST_TYPE.NONE) is not { } held)
        {
            AcceptQuest();
            return;
        }

        CancelQuest(held);
        WhenCancelled(held, AcceptQuest);
    }

    public void CancelQuest(QuestGroup? group)
    {
        if (group?.GetCurQuestProcess() is { } step)
            PacketFlow.Send_CS_QuestCancel(step.QuestIndex);
    }

    public void CancelPartyQuest(QuestGroup? group)
    {
        CancelQuest(group);
        if (group is not null && group == CurInfiltrationQuest && AutoRepeat == AutoRepeatState.infiltration)
            WhenCancelled(group, () => CancelIfAutoRepeat(AutoRepeatState.infiltration));
    }

    /// <summary>Nothing follows if another quest ends next: the server had dropped this one already.</summary>
    private void WhenCancelled(QuestGroup group, Action then) => Once(OnEventQuestCancel, step =>
    {
        if (step.ParentQuestGroup == group)
            then();
    });
}
