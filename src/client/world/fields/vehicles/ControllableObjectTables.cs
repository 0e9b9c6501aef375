/*
 * Holds what the table says about each vehicle and turns it into the stats of a living object.
 * ControllableObjectDataTable reads the rows on first use and finds them by index; a row is then
 * given to ControllableObjectData.SetTableData. That calls the row's ToStatus with the stat
 * definitions and copies the result into the base, buffed and current stats. Later,
 * CalcStatusCurrent puts received values over the buffed stats and leaves the base stats alone.
 * SetTableData therefore has to come first, or there are no table values to start from.
 */
using Engine;
using static StatusData;

[Table(SystemDefine.TableFileNames.ControllableObject)]
public sealed class ControllableObjectDataRecord
{
    /// <summary>
    /// The numbers are written out because table data refers to them; reordering the members is
    /// harmless, renumbering them changes what existing rows mean.
    /// </summary>
    public enum ControlCondTypes
    {
        None = 0,
        Realm = 1,
        Level = 2,
        QuestGroup = 3,
        HardCodeSiegeParty = 4,
    }

    public enum AimType
    {
        /// <summary>Steered like a character.</summary>
        eNone = 0,

        /// <summary>Turned, and driven forwards and backwards, by the cross pad.</summary>
        eCross = 1,

        /// <summary>Only turned.</summary>
        eWidth = 2,
    }

    [CSVFieldInfo("index", IsPrimaryKey = true)] public int Index { get; set; }
    /// <summary>
    /// Texts start empty and not null, because a blank record is in use until a row has been set.
    /// </summary>
    [CSVFieldInfo("name", Localize = true)] public string Name { get; set; } = "";
    /// <summary>
    /// Also the length of the progress shown on the action buttons after a request to board.
    /// </summary>
    [CSVFieldInfo("control_casting_sec")] public float ControCastingSec { get; set; }

    /// <summary>The length of a ride; 0 for one without an end.</summary>
    [CSVFieldInfo("control_duration_sec")] public float ControlDurationSec { get; set; }
    [CSVFieldInfo("control_casting_range")] public float ControlCastingRange { get; set; }

    /// <summary>With so many seconds left, the timer warns.</summary>
    [CSVFieldInfo("tweenAlphaStartTime")] public float TweenAlphaStartTime { get; set; }
    [CSVFieldInfo("can_disembark")] public int CanDisembark { get; set; }
    [CSVFieldInfo("control_cond_type")] public ControlCondTypes ControlCondType { get; set; }
    [CSVFieldInfo("control_cond_value")] public int ControlCondValue { get; set; }
    /// <summary>
    /// Given to the cross pad when the vehicle opens its aiming screens.
    /// </summary>
    [CSVFieldInfo("is_aim_type")] public AimType Aimtype { get; set; }
    [CSVFieldInfo("aimPositionY")] public float AimPosY { get; set; }

    /// <summary>Degrees a second, reached after <see cref="RotationMaxArrivalTime"/> seconds.</summary>
    [CSVFieldInfo("rotationSpeed")] public float RotationSpeed { get; set; }
    [CSVFieldInfo("rotationMaxArrivalTime")] public float RotationMaxArrivalTime { get; set; }
    /// <summary>
    /// The range in which the controller searches for a monster when the driver has picked no
    /// target.
    /// </summary>
    [CSVFieldInfo("target_sight")] public float TargetSight { get; set; }
    /// <summary>
    /// Starts at 1, so that a blank record means full size; the usual 0 would shrink the vehicle to
    /// nothing.
    /// </summary>
    [CSVFieldInfo("scale", SpecialDataType = SpecialDataTypes.FLOAT_PERCENTAGE)] public float Scale { get; set; } = 1;
    [CSVFieldInfo("rotationEasetype")] public Ease RotationEasetype { get; set; }
    [CSVFieldInfo("prefabFileName")] public string PrefabFileName { get; set; } = "";
    [CSVFieldInfo("icon_name", IsSprite = true)] public string IconName { get; set; } = "";
    [CSVFieldInfo("ref_camera_index")] public int CameraIndex { get; set; }
    /// <summary>
    /// The status columns have no effect by themselves: a new one also needs a line in ToStatus to
    /// reach the vehicle.
    /// </summary>
    [CSVFieldInfo("status_hp")] public float StatusHP { get; set; }
    [CSVFieldInfo("status_move_speed")] public float StatusMoveSpeed { get; set; }
    [CSVFieldInfo("status_attack")] public float StatusAttack { get; set; }
    [CSVFieldInfo("status_defence")] public float StatusDefence { get; set; }
    [CSVFieldInfo("status_critical_rate")] public float StatusCriticalRate { get; set; }
    [CSVFieldInfo("status_accuracy_rate")] public float StatusAccuracyRate { get; set; }
    [CSVFieldInfo("status_defence_resist")] public float StatusDefenceResist { get; set; }
    [CSVFieldInfo("status_evasion_rate")] public float StatusEvasionRate { get; set; }
    [CSVFieldInfo("status_damage_resist")] public float StatusDamageResist { get; set; }
    [CSVFieldInfo("status_damage_ratio_resist")] public float StatusDamageRatioResist { get; set; }
    [CSVFieldInfo("status_skill_resist")] public float StatusSkillResist { get; set; }
    [CSVFieldInfo("skill_attack_1", FKPath = typeof(Skill))] public int SkillAttack01 { get; set; }
    [CSVFieldInfo("skill_1", FKPath = typeof(Skill))] public int Skill01 { get; set; }
    [CSVFieldInfo("skill_2", FKPath = typeof(Skill))] public int Skill02 { get; set; }
    [CSVFieldInfo("skill_3", FKPath = typeof(Skill))] public int Skill03 { get; set; }
    [CSVFieldInfo("skill_4", FKPath = typeof(Skill))] public int Skill04 { get; set; }
    [CSVFieldInfo("skill_passive_1")] public int SkillPassive01 { get; set; }
    [CSVFieldInfo("skill_passive_2")] public int SkillPassive02 { get; set; }
    [CSVFieldInfo("skill_passive_3")] public int SkillPassive03 { get; set; }
    [CSVFieldInfo("skill_passive_4")] public int SkillPassive04 { get; set; }
    [CSVFieldInfo("skill_passive_5")] public int SkillPassive05 { get; set; }
    /// <summary>
    /// An index into the effect table, played on the vehicle when its controller is initialised; an
    /// index without a row there plays nothing.
    /// </summary>
    [CSVFieldInfo("controlling_effect", FKPath = typeof(EffectExpressionData))] public int BoardingEffect { get; set; }
    [CSVFieldInfo("move_effect", FKPath = typeof(EffectExpressionData))] public int MoveEffect { get; set; }

    /// <summary>It touches no loaded table, so the server uses it too.</summary>
    public StatusCollection ToStatus(List<StatusData> definitions)
    {
        var status = new StatusCollection();
        // The definitions must go in first, since Set only changes entries that are already there
        // and adds none.
        status.AddItemRange(definitions);
        Set(StatusTypes.HP, StatusHP);
        Set(StatusTypes.MovingSpeed, StatusMoveSpeed);
        Set(StatusTypes.Attack, StatusAttack);
        Set(StatusTypes.Defence, StatusDefence);
        Set(StatusTypes.CriticalRatio, StatusCriticalRate);
        Set(StatusTypes.AccuracyRatio, StatusAccuracyRate);
        // The property's name and the stat's name differ here and in some lines below, so follow
        // this list and not the names when tracing a column to its stat.
        Set(StatusTypes.DefEffectIgnore, StatusDefenceResist);
        Set(StatusTypes.EvasionRatio, StatusEvasionRate);
        Set(StatusTypes.DamageResist, StatusDamageResist);
        Set(StatusTypes.DamageResistRateIgnoreRate, StatusDamageRatioResist);
        Set(StatusTypes.SkillDamageRatio, StatusSkillResist);
        return status;

        // A type without a definition gives null and is passed over silently. With a StatusHP of
        // 500, the HP entry gets the rough value 500; if the definitions lack HP, the 500 is lost
        // and the other stats are still set.
        void Set(StatusTypes type, float roughValue) => status[type]?.SetRoughValue(roughValue, true);
    }
}

public sealed class ControllableObjectDataTable : Singleton<ControllableObjectDataTable>, ITable
{
    /// <summary>
    /// Null means not read yet, which differs from a table that was read and has no rows.
    /// </summary>
    private Dictionary<int, ControllableObjectDataRecord>? m_Dictionary;

    /// <summary>
    /// Reads the whole table anew and replaces the dictionary; calling it early spares the first
    /// lookup that cost.
    /// </summary>
    public void LoadPool() => TableHelper.ReadBinary(out m_Dictionary);

    public ControllableObjectDataRecord? GetItemFromPool(int index)
    {
        if (m_Dictionary is null)
            LoadPool();
        // An index without a row gives null, which callers have to check. The ! holds because the
        // load above has filled the field.
        return m_Dictionary!.GetValueOrDefault(index);
    }
}

/// <summary>A vehicle's data: first from its table row, then with the stats that the server sends.</summary>
public sealed class ControllableObjectData : LivingObjectData
{
    public ControllableObjectData() => StatusModify.SetItemRange(StatusCollection.Create());

    /// <summary>
    /// Never null: before SetTableData it is a blank row with index 0, so readers need no test but
    /// may see empty values.
    /// </summary>
    public ControllableObjectDataRecord Record { get; private set; } = new();

    public void SetTableData(ControllableObjectDataRecord? record)
    {
        // Without a row the earlier data stays as it was, including the stats.
        if (record is null)
            return;

        (Record, ID, Name, PrefabFileName) = (record, record.Index, record.Name, record.PrefabFileName);
        // Base stats come first because the other two are copied from them. A vehicle thus starts
        // with buffed and current stats equal to its row, and values left from an earlier use of a
        // pooled body are overwritten.
        StatusBase.CloneFrom(record.ToStatus(StatusDataTable.instance.GetItemsFromPool()));
        StatusWithBuff.CloneFrom(StatusBase);
        StatusCurrent.CloneFrom(StatusBase);
        // Comes last, as it has to work on the stats just copied.
        UpdateStatusCurrent();
    }

    public override void CalcStatusCurrent()
    {
        // Until values have been received StatusValue is null, and the buffed stats keep what the
        // table gave them. The current stats are updated in both cases.
        if (StatusValue is not null)
            StatusWithBuff.SetValues(StatusValue);
        UpdateStatusCurrent();
    }
}
