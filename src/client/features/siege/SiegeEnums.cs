/// <summary>The phase of the castle war's week.</summary>
public enum E_SIEGE_OPEN_CONTENTS_TYPE : byte
{
    NONE = 0,
    BID = 1,
    SIEGE_WAR = 2,
    BID_WAIT = 3,
    SIEGE_WAR_WAIT = 4,
    HONOR_REWARD = 5,
}

/// <summary>How far a siege is.</summary>
public enum E_SIEGE_WAR_MATCHUP_STATE : byte
{
    REQ = 0,
    MATCH_IN_READY = 1,
    MATCH_IN_SCENE = 2,
    MATCH_IN_PLAY = 3,
    MATCH_FINISHED = 4,
}

/// <summary>Who may enter the siege already.</summary>
public enum E_SIEGE_WAR_JOINABLE_STATE : byte
{
    NONE = 0,
    READY_MASTER = 1,
    READY_SUBMASTER = 2,
    READY_ALL = 3,
    MATCH_ALL = 4,
}

/// <summary>What became of a bid.</summary>
public enum E_SIEGE_BID_STATUS : byte
{
    NONE = 0,
    BIDDING = 1,
    BIDDING_CANCEL = 2,
    SUCCESSFUL_BID = 3,
    FAIL_BID = 4,
}

/// <summary>The four places in a siege.</summary>
public enum SiegePlayParty
{
    INVALID = -1,
    ATTACK_1 = 0,
    ATTACK_2 = 1,
    ATTACK_3 = 2,
    DEFENSE = 3,
    MAX = 4,
}

/// <summary>What the siege skirmish is doing.</summary>
public enum E_SIEGE_SKIRMISH_CONTENTS_TYPE : byte
{
    NONE = 0,
    WAIT = 1,
    SIEGE_SKIRMISH = 2,
    END = 3,
}
