public sealed partial class CS_Cheat() : Packet(CSID.CS_Cheat)
{
    public E_CHEAT_TYPE cheatType;

    /// <summary>The arguments, as one line of text.</summary>
    public string cmd = "";
}

/// <summary>Which of the new values travel depends on the type alone, not on the result.</summary>
public sealed class SC_Cheat() : Packet(CSID.SC_Cheat)
{
    public E_RESULT result;
    public E_CHEAT_TYPE cheatType;
    /// <summary>
    /// This struct, the three after it and shopDisplaydiffSec stay at zero unless SerializeBody has
    /// a case for the type that fills them, so check cheatType before reading one.
    /// </summary>
    public CheatUserMoney cheatUserMoney;
    public CheatCharMoney cheatCharMoney;
    public CheatCharacterLv cheatCharacterLv;
    public CheatCharacterRptLv cheatCharacterRptLv;
    public int shopDisplaydiffSec;

    /// <summary>
    /// Several codes count as success. The test goes by the numeric order of E_RESULT, both ends
    /// included, so a new success code must lie between these two.
    /// </summary>
    public bool IsSuccess => result is >= E_RESULT.SUCCESSED and <= E_RESULT.SUCCESSED_REWARD_TO_INVEN_PREMADE_ITEM;

    /// <summary>
    /// The order of the calls is the order on the wire and must match the server's. The type has to
    /// come before the switch, which depends on it when a reply is read.
    /// </summary>
    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        PackHelper.Serialize(se, ref cheatType);
        // A type without a case carries only the result and the type.
        switch (cheatType)
        {
            case >= E_CHEAT_TYPE.USER_CASH and <= E_CHEAT_TYPE.USER_OPAL:
                cheatUserMoney.Serialize(se);
                break;
            // The range follows the enum's numbers, so a type inserted between its ends would also
            // be expected to carry this struct.
            case >= E_CHEAT_TYPE.CHARACTER_COIN and <= E_CHEAT_TYPE.CHARACTER_SIEGEWAR_POINT:
            case E_CHEAT_TYPE.CHARACTER_RELIC_PIECE or E_CHEAT_TYPE.CHARACTER_GUILD_MARK:
                cheatCharMoney.Serialize(se);
                break;
            case E_CHEAT_TYPE.CHARACTER_LV or E_CHEAT_TYPE.CHARACTER_EXP:
                cheatCharacterLv.Serialize(se);
                break;
            case E_CHEAT_TYPE.CHARACTER_RPTLV or E_CHEAT_TYPE.CHARACTER_RPT:
                cheatCharacterRptLv.Serialize(se);
                break;
            case E_CHEAT_TYPE.SHOPDISPLAY_DIFF_TIME:
                se.Serialize(ref shopDisplaydiffSec);
                break;
        }
    }
}

public partial struct CheatUserMoney : ISerializer<CheatUserMoney>
{
    /// <summary>
    /// Totals after the cheat, not differences: the currency commands store them as they are.
    /// </summary>
    public long userCash;
    public long userCashBonus;
    public long opal;
}

public partial struct CheatCharMoney : ISerializer<CheatCharMoney>
{
    public long charNo;
    public long coin;
    public long charCash;
    public long honor;
    public long relicPiece;
    public long guildMark;
    public long arenaCoin;
    public long emerald;
    public long sapphire;
    public long siegeWarPoint;
}

public partial struct CheatCharacterLv : ISerializer<CheatCharacterLv>
{
    public long charNo;
    public int lv;
    public long exp;
}

public partial struct CheatCharacterRptLv : ISerializer<CheatCharacterRptLv>
{
    public long charNo;
    public int rptlv;
    public long rpt;
}
