/// <summary>How a killer is remembered.</summary>
public enum RevengeMemoryState : short
{
    RECENT = 0,
    MEMORY = 1,
    MEMORY_AND_TARGET = 3,
}

/// <summary>What the next revenge costs. The price rises with their number.</summary>
public partial struct RevengeCost : ISerializer<RevengeCost>
{
    public int revengeCount;
    public int cost;
}

/// <summary>Somebody who has killed the player.</summary>
public partial struct RevengeMemberInfo : ISerializer<RevengeMemberInfo>
{
    public long userNo;
    public long charNo;
    public RevengeMemoryState memoryState;

    /// <summary>When he killed him, or when the player chose to remember him.</summary>
    public int regEpochTime;
}

/// <summary>All killers. It comes unasked.</summary>
public sealed partial class SC_RevengeInfo() : Packet(CSID.SC_RevengeInfo)
{
    public const int RecentMembersCount = 20;
    public const int MemorizedMembersCount = 5;

    public E_RESULT result;
    public RevengeCost nextRevengeCost;
    public RevengeMemberInfo[] memberList = [];
}

/// <summary>The player was just killed.</summary>
public sealed partial class SC_RevengeAdd() : Packet(CSID.SC_RevengeAdd)
{
    public E_RESULT result;
    public RevengeMemberInfo attackerMember;

    /// <summary>Who leaves the list for him; 0 if there was room.</summary>
    public long removeAttackerCharNo;
}

public sealed partial class CS_RevengeMemoryAdd() : Packet(CSID.CS_RevengeMemoryAdd)
{
    public long attackerCharNo;

    /// <summary>Whether the player goes after him at once.</summary>
    public bool targetOnRevenge;
}

public sealed partial class SC_RevengeMemoryAdd() : Packet(CSID.SC_RevengeMemoryAdd)
{
    public E_RESULT result;
    public RevengeMemberInfo memoryMember;
    public long targetReleaseCharNo;
    public bool targetOnRevenge;
}

public sealed partial class CS_RevengeMemoryRemove() : Packet(CSID.CS_RevengeMemoryRemove)
{
    public long targetCharNo;

    /// <summary>Only ends the pursuit; the killer stays remembered.</summary>
    public bool forgetTarget;
}

public sealed partial class SC_RevengeMemoryRemove() : Packet(CSID.SC_RevengeMemoryRemove)
{
    public E_RESULT result;
    public long targetCharNo;
    public bool forgetTarget;

    /// <summary>The player has had his revenge.</summary>
    public bool isKilled;
}

/// <summary>Asks who the killers are and where: all (0) or one.</summary>
public sealed partial class CS_RevengeList() : Packet(CSID.CS_RevengeList)
{
    public long targetCharNo;
    public bool preRevengeTryStep;
}

public sealed partial class SC_RevengeListSummary() : Packet(CSID.SC_RevengeListSummary)
{
    public E_RESULT result;
    public CharacterInfoSummary[] charInfoSummaryList = [];
}

public sealed partial class SC_RevengeListLive() : Packet(CSID.SC_RevengeListLive)
{
    public E_RESULT result;
    public RevengeCost nextRevengeCost;
    public long targetCharNo;
    public UserInfoSummaryLive[] userInfoSummaryList = [];
}

/// <summary>The player has killed another one.</summary>
public sealed partial class SC_KillPlayerReward() : Packet(CSID.SC_KillPlayerReward)
{
    public uint victimActorId;

    /// <summary>The first is the usual honour, the last that for infiltrators.</summary>
    [Count(3)] public int[] honorArr = new int[3];
    public long remainHonor;
}

/// <summary>Whether the character takes part in fights between players.</summary>
public sealed partial class SC_UpdateCharacterWarModeFlag() : Packet(CSID.SC_UpdateCharacterWarModeFlag)
{
    public bool isWarModeFlagOn;
}
