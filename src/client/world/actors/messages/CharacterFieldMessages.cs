public sealed partial class SC_CharacterHP() : Packet(CSID.SC_CharacterHP)
{
    public long charNo;

    /// <summary>0 leaves the maximum as it is.</summary>
    public uint maxHP;
    public uint CurrentHP;
}

public sealed partial class SC_CharacterDamageHP() : Packet(CSID.SC_CharacterDamageHP)
{
    public long attackCharNo;
    public long targetCharNo;
    public uint damage;
}

public sealed partial class CS_CharacterAttack() : Packet(CSID.CS_CharacterAttack)
{
    public uint dwFieldMobIndex;
    public int nDamage;
}

public sealed partial class CS_CharacterAttackToPlayer() : Packet(CSID.CS_CharacterAttackToPlayer)
{
    public long targetCharNo;
    public int nDamage;
}

public sealed partial class CS_CharacterAddHP() : Packet(CSID.CS_CharacterAddHP)
{
    public long targetCharNo;
    public uint addHP;
}

public sealed partial class SC_CharacterForm() : Packet(CSID.SC_CharacterForm)
{
    public long charNo;
    /// <summary>
    /// Starts as an empty array, so code that reads a form by index needs a message that has been
    /// filled first.
    /// </summary>
    [Count((int)E_CHARACTER_FORM.MAX)] public ushort[] pForm = [];
}

/// <summary>The stats of one of the account's characters with one of its presets.</summary>
public sealed partial class SC_CharacterStatus() : Packet(CSID.SC_CharacterStatus)
{
    public long charNo;
    /// <summary>
    /// SC_CharacterStatus compares this with the preset in use: stats of another preset go to the
    /// preset cache and leave the character's own data alone.
    /// </summary>
    public byte presetIdx;
    /// <summary>
    /// Its statArr has to reach at least the cooldown rate's position, because the handler reads
    /// that element by index.
    /// </summary>
    public StatusList statusData;
}

/// <summary>The stats of any character of the field.</summary>
public sealed partial class SC_CharacterStatusHost() : Packet(CSID.SC_CharacterStatusHost)
{
    public long charNo;
    public byte presetIdx;
    public StatusList statusData;
}

public sealed partial class SC_CharacterLevelup() : Packet(CSID.SC_CharacterLevelup)
{
    public long charNo;
    /// <summary>
    /// Can lie several levels above the one held, since one message may cover all the levels
    /// reached at once.
    /// </summary>
    public int lv;
    public long exp;
    /// <summary>
    /// The total after the level-up, not the gain. The handler subtracts the points held so far: 4
    /// held and 7 sent means 3 gained.
    /// </summary>
    public short freeSkillPoint;
    [Count(4)] public SkillInfo[] charAllSlotSkill = [];
    public byte freeMagicEnchantLv;
    public StatusList statusData;
}

public sealed partial class CS_CharacterResurrect() : Packet(CSID.CS_CharacterResurrect)
{
    public ResurrectCostType costType;
    public ResurrectPos pos;
    public int itemSerial;
    public int reqUseUserCash;
}

/// <summary>Settles the cost. The revival itself is <see cref="SC_CharacterResurrectHost"/>.</summary>
public sealed partial class SC_CharacterResurrect() : Packet(CSID.SC_CharacterResurrect)
{
    public E_RESULT result;
    /// <summary>
    /// This and the two balances below are what is left after payment. The handler sets them as
    /// they are, and only when the result is a success.
    /// </summary>
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;
}

public sealed partial class SC_CharacterResurrectHost() : Packet(CSID.SC_CharacterResurrectHost)
{
    public long charNo;
    public uint currentHP;
    /// <summary>
    /// Where the character stands up, and also the point from which a camp's nearest start position
    /// is looked up.
    /// </summary>
    public Pos3D currentPos;

    /// <summary>The host has forgotten which area the character is in.</summary>
    public bool isRegionCleared;
}

public sealed partial class SC_CharacterResurrectCooltimeChanged() : Packet(CSID.SC_CharacterResurrectCooltimeChanged)
{
    /// <summary>Milliseconds.</summary>
    public int revivalCooltime;
}

public sealed partial class CS_PlayerControlTypeUpdate() : Packet(CSID.CS_PlayerControlTypeUpdate)
{
    public PlayerControlType controlType;
    public bool isAutoQuest;
}
