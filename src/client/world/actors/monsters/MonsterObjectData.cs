using static StatusData;

/// <summary>A monster's data: first from its table row, then with the stats that the server sends.</summary>
public sealed class MonsterObjectData : LivingObjectData
{
    public MonsterDataRecordBlock.Handle Record { get; private set; }

    public void SetTableData(MonsterDataRecordBlock.Handle record)
    {
        Record = record;
        ID = record.Index;
        Name = record.Name;
        PrefabFileName = record.PrefabFileName;
        ArmorType = record.ArmorType;

        ResetStatusBase();
        SetBase(StatusTypes.Attack, record.Attack);
        SetBase(StatusTypes.Defence, record.Defence);
        SetBase(StatusTypes.HP, record.HP);
        SetBase(StatusTypes.CriticalRatio, record.CriticalRate);
        SetBase(StatusTypes.AccuracyRatio, record.AccuracyRate);
        SetBase(StatusTypes.DefEffectIgnore, record.DefenceResist);
        SetBase(StatusTypes.EvasionRatio, record.EvasionRate);
        SetBase(StatusTypes.DamageResist, record.DamageResist);
        SetBase(StatusTypes.DamageRatioResist, record.DamageRatioResist);
        SetBase(StatusTypes.SkillDamageRatioResist, record.SkillResist);
        SetBase(StatusTypes.MovingSpeed, record.MovingSpeed);
        SetAttributeTableData(record);

        StatusWithBuff.CloneFrom(StatusBase);
        StatusCurrent.CloneFrom(StatusBase);
        UpdateStatusCurrent();
    }

    public void SetAttributeTableData(MonsterDataRecordBlock.Handle record)
    {
        if (AttributeResistances(record.AttributeOptionType) is not var (resist, resistRate))
            return;

        SetBase(resist, record.AttributeDamageResist);
        SetBase(resistRate, record.AttributeDamageResistRatio);
    }

    /// <summary>The server's values are in the order of the stat table; any beyond its end are ignored.</summary>
    public override void CalcStatusCurrent()
    {
        var stats = StatusWithBuff.StatusList;
        for (var i = 0; i < Math.Min(StatusValue?.Count ?? 0, stats.Count); i++)
            stats[i].Value_Total = StatusValue![i];
        UpdateStatusCurrent();
    }

    public static (StatusTypes Resist, StatusTypes ResistRate)? AttributeResistances(E_ATTRIBUTE_OPTION_TYPE attribute) => attribute switch
    {
        E_ATTRIBUTE_OPTION_TYPE.BEAST => (StatusTypes.ATTRIBUTE_BEAST_DAM_RESIST, StatusTypes.ATTRIBUTE_BEAST_DAM_RESIST_RATE),
        E_ATTRIBUTE_OPTION_TYPE.DEVIL => (StatusTypes.ATTRIBUTE_DEVIL_DAM_RESIST, StatusTypes.ATTRIBUTE_DEVIL_DAM_RESIST_RATE),
        E_ATTRIBUTE_OPTION_TYPE.SPIRIT => (StatusTypes.ATTRIBUTE_SPIRIT_DAM_RESIST, StatusTypes.ATTRIBUTE_SPIRIT_DAM_RESIST_RATE),
        E_ATTRIBUTE_OPTION_TYPE.DRAGON => (StatusTypes.ATTRIBUTE_DRAGON_DAM_RESIST, StatusTypes.ATTRIBUTE_DRAGON_DAM_RESIST_RATE),
        _ => null,
    };

    private void SetBase(StatusTypes type, float roughValue) => StatusBase.Get(type)?.SetRoughValue(roughValue, true);
}
