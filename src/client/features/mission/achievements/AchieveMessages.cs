/*
 * Defines the packets exchanged with the game server about turns, progress, finished goals and
 * claimed rewards, along with the entries they carry. PacketFlow_Achieve handles those received
 * and sends the claim.
 */
using BNLib;

public partial struct ProgressAchieve : ISerializer<ProgressAchieve>
{
    public int achieveIndex;
    /// <summary>
    /// The total so far, not an increase: SetProgressing assigns it as it stands.
    /// </summary>
    public long achieveProgressValue;
    public int achieveResetCount;
}

public partial struct DoneAchieve : ISerializer<DoneAchieve>
{
    public int achieveIndex;
    public int achieveResetCount;
}

/// <summary>Achievements whose rewards are taken, both ends included.</summary>
public partial struct CompletedAchieves : ISerializer<CompletedAchieves>
{
    /// <summary>
    /// A range from 10 to 12 covers 10, 11 and 12, as far as the table has them.
    /// </summary>
    public int completeBegin;
    public int completeEnd;
}

/// <summary>The running period of an <see cref="AchieveTurnType"/>.</summary>
public partial struct AchieveTurn : ISerializer<AchieveTurn>
{
    public int turnType;
    /// <summary>
    /// Read from SC_TurnInit only; on SC_TurnChange the manager adds one to its own number.
    /// </summary>
    public int turnSeq;
    public long remainSec;
}

public sealed partial class SC_TurnInit() : Packet(CSID.SC_TurnInit)
{
    public AchieveTurn[] turns = [];
}

public sealed partial class SC_TurnChange() : Packet(CSID.SC_TurnChange)
{
    public AchieveTurn turn;
}

public sealed partial class SC_AchieveInit() : Packet(CSID.SC_AchieveInit)
{
    public CompletedAchieves[] completeList = [];
    public DoneAchieve[] doneList = [];
    public ProgressAchieve[] progressList = [];
}

public sealed partial class SC_AchieveProgress() : Packet(CSID.SC_AchieveProgress)
{
    public ProgressAchieve[] progressList = [];
}

public sealed partial class SC_AchieveDone() : Packet(CSID.SC_AchieveDone)
{
    public DoneAchieve done;
}

public sealed partial class CS_AchieveComplete() : Packet(CSID.CS_AchieveComplete)
{
    public uint achieveIndex;
}

public sealed partial class SC_AchieveComplete() : Packet(CSID.SC_AchieveComplete)
{
    public int achieveIndex;
    public E_RESULT result;
    public RewardToInvenResult rewards;
}
