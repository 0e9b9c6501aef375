public sealed class SC_CharacterHP() : Packet(CSID.SC_CharacterHP)
{
    public long charNo;

    /// <summary>0 leaves the maximum as it is.</summary>
    public uint maxHP;
    public uint CurrentHP;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref maxHP);
        se.Serialize(ref CurrentHP);
    }
}

public sealed class SC_CharacterDamageHP() : Packet(CSID.SC_CharacterDamageHP)
{
    public long attackCharNo;
    public long targetCharNo;
    public uint damage;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref attackCharNo);
        se.Serialize(ref targetCharNo);
        se.Serialize(ref damage);
    }
}

public sealed class CS_CharacterAttack() : Packet(CSID.CS_CharacterAttack)
{
    public uint dwFieldMobIndex;
    public int nDamage;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref dwFieldMobIndex);
        se.Serialize(ref nDamage);
    }
}

public sealed class CS_CharacterAttackToPlayer() : Packet(CSID.CS_CharacterAttackToPlayer)
{
    public long targetCharNo;
    public int nDamage;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref targetCharNo);
        se.Serialize(ref nDamage);
    }
}

public sealed class CS_CharacterAddHP() : Packet(CSID.CS_CharacterAddHP)
{
    public long targetCharNo;
    public uint addHP;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref targetCharNo);
        se.Serialize(ref addHP);
    }
}

public sealed class SC_CharacterForm() : Packet(CSID.SC_CharacterForm)
{
    public long charNo;
    public ushort[] pForm = [];

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref pForm, (int)E_CHARACTER_FORM.MAX);
    }
}

/// <summary>The stats of one of the account's characters with one of its presets.</summary>
public sealed class SC_CharacterStatus() : Packet(CSID.SC_CharacterStatus)
{
    public long charNo;
    public byte presetIdx;
    public StatusList statusData;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref presetIdx);
        statusData.Serialize(se);
    }
}

/// <summary>The stats of any character of the field.</summary>
public sealed class SC_CharacterStatusHost() : Packet(CSID.SC_CharacterStatusHost)
{
    public long charNo;
    public byte presetIdx;
    public StatusList statusData;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref presetIdx);
        statusData.Serialize(se);
    }
}

public sealed class SC_CharacterLevelup() : Packet(CSID.SC_CharacterLevelup)
{
    public long charNo;
    public int lv;
    public long exp;
    public short freeSkillPoint;
    public SkillInfo[] charAllSlotSkill = [];
    public byte freeMagicEnchantLv;
    public StatusList statusData;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref lv);
        se.Serialize(ref exp);
        se.Serialize(ref freeSkillPoint);
        se.SerializeRecords(ref charAllSlotSkill, 4);
        se.Serialize(ref freeMagicEnchantLv);
        statusData.Serialize(se);
    }
}

public sealed class CS_CharacterResurrect() : Packet(CSID.CS_CharacterResurrect)
{
    public ResurrectCostType costType;
    public ResurrectPos pos;
    public int itemSerial;
    public int reqUseUserCash;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref costType);
        PackHelper.Serialize(se, ref pos);
        se.Serialize(ref itemSerial);
        se.Serialize(ref reqUseUserCash);
    }
}

/// <summary>Settles the cost. The revival itself is <see cref="SC_CharacterResurrectHost"/>.</summary>
public sealed class SC_CharacterResurrect() : Packet(CSID.SC_CharacterResurrect)
{
    public E_RESULT result;
    public long remainCharCash;
    public long remainUserCash;
    public long remainUserCashBonus;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref result);
        se.Serialize(ref remainCharCash);
        se.Serialize(ref remainUserCash);
        se.Serialize(ref remainUserCashBonus);
    }
}

public sealed class SC_CharacterResurrectHost() : Packet(CSID.SC_CharacterResurrectHost)
{
    public long charNo;
    public uint currentHP;
    public Pos3D currentPos;

    /// <summary>The host has forgotten which area the character is in.</summary>
    public bool isRegionCleared;

    public override void SerializeBody(Serializer se)
    {
        se.Serialize(ref charNo);
        se.Serialize(ref currentHP);
        currentPos.Serialize(se);
        se.Serialize(ref isRegionCleared);
    }
}

public sealed class SC_CharacterResurrectCooltimeChanged() : Packet(CSID.SC_CharacterResurrectCooltimeChanged)
{
    /// <summary>Milliseconds.</summary>
    public int revivalCooltime;

    public override void SerializeBody(Serializer se) => se.Serialize(ref revivalCooltime);
}

public sealed class CS_PlayerControlTypeUpdate() : Packet(CSID.CS_PlayerControlTypeUpdate)
{
    public PlayerControlType controlType;
    public bool isAutoQuest;

    public override void SerializeBody(Serializer se)
    {
        PackHelper.Serialize(se, ref controlType);
        se.Serialize(ref isAutoQuest);
    }
}
