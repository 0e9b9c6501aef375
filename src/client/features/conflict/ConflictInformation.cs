/// <summary>The conflicts that the server has listed, and those of them that the character may still enter.</summary>
public sealed class ConflictInformation
{
    private Info[]? m_AllInfo, m_EnterableInfo, m_EnterableInfoArena;

    /// <summary>What is fought now, without holy wars.</summary>
    public Info[] Running { get; private set; } = [];

    /// <summary>Rebuilds the lists: by map, then by state, then by what begins first.</summary>
    public void OnRecv(SC_ConflictFieldList packet)
    {
        m_AllInfo =
        [
            .. from node in packet.nodes
               orderby ConflictDataTable.instance.Get(node.conflictIndex)?.MapIndex ?? int.MaxValue, node.eventState, node.remainedSeconds
               select new Info { ConflictIndex = node.conflictIndex, State = node.eventState, RemainTime = node.remainedSeconds },
        ];
        m_EnterableInfo = Array.FindAll(m_AllInfo, IsEnterable);
        m_EnterableInfoArena = Array.FindAll(m_EnterableInfo, static info => !IsHolyWar(info));
        Running = Array.FindAll(m_AllInfo, static info => info.State == E_CONFLICT_EVENT_STATE.IN_PROGRESS && !IsHolyWar(info));
    }

    /// <summary>An empty one where there is none.</summary>
    public Info Get(int orderIndex, bool canEnterable) => At(canEnterable ? m_EnterableInfo : m_AllInfo, orderIndex);

    public int GetCount(bool canEnterable) => (canEnterable ? m_EnterableInfo : m_AllInfo)?.Length ?? 0;

    public Info GetAllInfo(int orderIndex) => Get(orderIndex, canEnterable: false);

    public int GetAllInfoCount() => GetCount(canEnterable: false);

    public Info GetEnterableInfo(int orderIndex) => Get(orderIndex, canEnterable: true);

    public int GetEnterableInfoCount() => GetCount(canEnterable: true);

    /// <summary>Without holy wars.</summary>
    public Info GetEnterableInfoArena(int index) => At(m_EnterableInfoArena, index);

    /// <inheritdoc cref="GetEnterableInfoArena"/>
    public int GetEnterableInfoArenaCount() => m_EnterableInfoArena?.Length ?? 0;

    /// <summary>The character has completed the quest after which the conflict pays nothing more. A row may name none.</summary>
    public static bool HasOutgrown(ConflictData row) => UserDataStorage.AccountInfo.Value.SelectedRealm is { } realm
        && row.GetLimitQuestIndex((E_REALM)realm.Index) is > 0 and var quest && QuestManager.instance.IsCompletedMainQuest(quest);

    private static Info At(Info[]? infos, int index) => infos is not null && index >= 0 && index < infos.Length ? infos[index] : default;

    private static bool IsHolyWar(Info info) => ConflictDataTable.instance.Get(info.ConflictIndex)?.Type == E_FIELD_CONFLICT.HOLY_WAR;

    private static bool IsEnterable(Info info) =>
        info.State == E_CONFLICT_EVENT_STATE.PRE_EVENT && ConflictDataTable.instance.Get(info.ConflictIndex) is { } row && !HasOutgrown(row);

    public struct Info
    {
        public int ConflictIndex { get; set; }
        public E_CONFLICT_EVENT_STATE State { get; set; }

        /// <summary>Until the state ends.</summary>
        public RemainTime RemainTime { get; set; }
    }
}
