public sealed partial class CS_CharacterAwake() : Packet(CSID.CS_CharacterAwake)
{
    /// <summary>
    /// PacketFlow_Awaken.CS_CharacterAwake fills it by casting the int class index used in the
    /// client to uint.
    /// </summary>
    public uint awakeCharIndex;
}

public sealed partial class SC_CharacterAwake() : Packet(CSID.SC_CharacterAwake)
{
    /// <summary>
    /// Recv_SC_CharacterAwake does not look at it: the reply goes on to CharacterManager whatever
    /// the result.
    /// </summary>
    public E_RESULT eResult;
    public uint awakeCharIndex;
    public long charNo;
    public RewardToInvenResult rewardResult;
}

public sealed partial class SC_CharacterAwakeNotify() : Packet(CSID.SC_CharacterAwakeNotify)
{
    public uint actorId;
    public uint awakeCharindex;
}

public sealed partial class CS_CharacterJobChange() : Packet(CSID.CS_CharacterJobChange)
{
    /// <summary>
    /// Serial of the one item offered for the change, not its table index.
    /// </summary>
    public int itemSerialMaterial;
    public uint changeCharIndex;
}

public sealed partial class SC_CharacterJobChange() : Packet(CSID.SC_CharacterJobChange)
{
    /// <summary>
    /// PacketFlow_Awaken.SC_CharacterJobChange passes the reply on only for SUCCESSED; another
    /// result is just logged.
    /// </summary>
    public E_RESULT eResult;
    public uint changeCharIndex;
    public int itemSerial;
    public ushort remainCnt;
    public int jobchangeCoolTimeExpire;
    public RewardToInvenResult resultReward;
}

public sealed partial class SC_CharacterJobChangeNotify() : Packet(CSID.SC_CharacterJobChangeNotify)
{
    public uint actorId;
    public uint changeCharIndex;
}
