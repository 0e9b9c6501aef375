/// <summary>A conflict's state, also of one on another map.</summary>
public sealed partial class SC_ConflictFieldNoti() : Packet(CSID.SC_ConflictFieldNoti)
{
    public int conflictIndex;
    public E_CONFLICT_EVENT_STATE eventState;
    public int remainedSeconds;
    public int pointOfTarsk;
    public int pointOfHollin;
    public E_REALM winRealm;
    public ConflictStat[] hollinStats = [];
    public ConflictStat[] tarskStats = [];
    public BaseConquestStat[] baseConquestStats = [];
}

/// <summary>The end of a conflict for a player who gets no reward.</summary>
public sealed partial class SC_ConflictFieldJoinResult() : Packet(CSID.SC_ConflictFieldJoinResult)
{
    public int conflictIndex;
    public E_REALM winningRealm;
    public bool drawInGame;
    public ConflictResult stats;
}

/// <summary>The end of a conflict, with the player's reward.</summary>
public sealed partial class SC_ConflictFieldResult() : Packet(CSID.SC_ConflictFieldResult)
{
    public int conflictIndex;
    public E_REALM winningRealm;
    public bool drawInGame;
    public ConflictResult stats;
    public E_RESULT rewardResult;
    public RewardToInvenResult rewards;
}

public sealed class CS_ConflictFieldList() : Packet(CSID.CS_ConflictFieldList);

public sealed partial class SC_ConflictFieldList() : Packet(CSID.SC_ConflictFieldList)
{
    public E_RESULT result;
    public int numOfNodes;
    [Count(nameof(numOfNodes))] public Node[] nodes = [];

    /// <summary>A conflict, its state and the seconds left in it.</summary>
    public struct Node : ISerializer<Node>
    {
        public int conflictIndex;
        public E_CONFLICT_EVENT_STATE eventState;
        public int remainedSeconds;

        public void Serialize(Serializer se)
        {
            se.Serialize(ref conflictIndex);
            PackHelper.Serialize(se, ref eventState);
            se.Serialize(ref remainedSeconds);
        }
    }
}

/// <summary>Calls the own realm to a place on the map.</summary>
public sealed partial class CS_ConflictFuncActionCmd() : Packet(CSID.CS_ConflictFuncActionCmd)
{
    public HostActionCmd actionCmd;
    public Pos3D actionPos;
}

public sealed partial class SC_ConflictFuncActionCmd() : Packet(CSID.SC_ConflictFuncActionCmd)
{
    public E_RESULT result;
    public uint actorId;
    public E_REALM realm;
    public HostActionCmd actionCmd;
    public Pos3D actionPos;
}

public sealed partial class SC_ConflictFieldPrepareResurrection() : Packet(CSID.SC_ConflictFieldPrepareResurrection)
{
    public E_REALM realm;
}

/// <summary>The ground under the turrets of both realms lights up.</summary>
public sealed partial class SC_ConflictFieldPrepareMapNpcBuff() : Packet(CSID.SC_ConflictFieldPrepareMapNpcBuff)
{
    public int roundValue;
}

public sealed partial class SC_ConflictPlayEvent() : Packet(CSID.SC_ConflictPlayEvent)
{
    public ConflictPlayEvent playEventType;
    public long playEventValue;
    public long who;
    public E_REALM realm;
}
