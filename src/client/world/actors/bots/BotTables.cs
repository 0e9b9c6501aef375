/*
 * Holds the rows that describe bots and turns a row's stat columns into a StatusCollection. The
 * CSVFieldInfo attributes name the columns. BotDataTable keeps the rows by Index and finds none
 * before LoadPool has run. BotManager uses a row to choose and build the body, and
 * BotObjectData.SetDataTable calls ToStatus with the loaded stat definitions and clones the result
 * into the bot's own stats.
 */
using StatusTypes = StatusData.StatusTypes;

/// <summary>A kind of bot: its body, its stats and skills, and how it keeps to its owner.</summary>
[Table("TBL_BOT")]
public sealed class BotData
{
    /// <summary>
    /// Picks the way a body is made: Character copies the prefab of a class and gets its model
    /// later, Monster goes through LivingObjectAppearance.
    /// </summary>
    public enum AppearanceTypes
    {
        Character = 0,
        Monster = 1,
    }

    /// <summary>
    /// The key for BotDataTable.Get, and the ID of the bot's data.
    /// </summary>
    [CSVFieldInfo("Index", IsPrimaryKey = true)] public int Index { get; set; }
    /// <summary>
    /// Cast to E_REALM by BotObject, so the numbers must match that enum.
    /// </summary>
    [CSVFieldInfo("Realm")] public int Realm { get; set; }
    [CSVFieldInfo("Level")] public int Level { get; set; }
    [CSVFieldInfo("Name")] public string Name { get; set; } = "";

    /// <summary>The name of its controller's class.</summary>
    [CSVFieldInfo("AIController")] public string AIController { get; set; } = "";
    /// <summary>
    /// Played on the bot when it spawns; an empty name plays nothing.
    /// </summary>
    [CSVFieldInfo("CreateEffect")] public string CreateEffect { get; set; } = "";
    [CSVFieldInfo("ApperEffect")] public string ApperEffect { get; set; } = "";

    /// <summary>
    /// Also decides how the body is destroyed and whether FullyLoad starts a model.
    /// </summary>
    [CSVFieldInfo("AppearanceType")] public AppearanceTypes AppearanceType { get; set; }
    /// <summary>
    /// Replaces the body's local scale on all three axes, whatever the prefab had.
    /// </summary>
    [CSVFieldInfo("AppearanceScale")] public float AppearanceScale { get; set; } = 1;
    [CSVFieldInfo("AppearanceMonsterPrefab")] public string AppearanceMonsterPrefab { get; set; } = "";
    /// <summary>
    /// Looked up in CharacterDataTable. For a Character without a match there, no bot is created.
    /// </summary>
    [CSVFieldInfo("AppearanceCharacterIndex")] public int AppearanceCharacterIndex { get; set; }
    [CSVFieldInfo("AppearanceCharacterWeapon")] public int AppearanceCharacterWeapon { get; set; }
    [CSVFieldInfo("AppearanceCharacterTop")] public int AppearanceCharacterTop { get; set; }
    [CSVFieldInfo("AppearanceCharacterBottom")] public int AppearanceCharacterBottom { get; set; }
    [CSVFieldInfo("AppearanceCharacterGloves")] public int AppearanceCharacterGloves { get; set; }
    [CSVFieldInfo("AppearanceCharacterShoes")] public int AppearanceCharacterShoes { get; set; }
    [CSVFieldInfo("AppearanceCharacterHelmet")] public int AppearanceCharacterHelmet { get; set; }
    [CSVFieldInfo("AppearanceCharacterFace")] public string AppearanceCharacterFace { get; set; } = "";
    [CSVFieldInfo("AppearanceCharacterWing")] public int AppearanceCharacterWing { get; set; }
    [CSVFieldInfo("AppearanceCharacterHair")] public string AppearanceCharacterHair { get; set; } = "";

    /// <summary>
    /// This and the next five are rough values: ToStatus passes them on to SetRoughValue.
    /// </summary>
    [CSVFieldInfo("StatusAttack")] public float StatusAttack { get; set; }
    [CSVFieldInfo("StatusDefence")] public float StatusDefence { get; set; }
    [CSVFieldInfo("StatusHealth")] public float StatusHealth { get; set; }
    [CSVFieldInfo("StatusCriticalRate")] public float StatusCriticalRate { get; set; }
    [CSVFieldInfo("StatusAccuracyRate")] public float StatusAccuracyRate { get; set; }
    [CSVFieldInfo("StatusMoveSpeed")] public float StatusMoveSpeed { get; set; }

    /// <summary>From how many metres away it comes back to its owner, at peace and in a fight.</summary>
    [CSVFieldInfo("DistancePeace")] public int DistancePeace { get; set; }
    [CSVFieldInfo("DistanceFight")] public int DistanceFight { get; set; }

    [CSVFieldInfo("SkillAttack01")] public int SkillAttack01 { get; set; }
    [CSVFieldInfo("SkillAttack02")] public int SkillAttack02 { get; set; }
    [CSVFieldInfo("SkillAttack03")] public int SkillAttack03 { get; set; }
    [CSVFieldInfo("SkillAttack04")] public int SkillAttack04 { get; set; }
    [CSVFieldInfo("Skill01")] public int Skill01 { get; set; }
    [CSVFieldInfo("Skill02")] public int Skill02 { get; set; }
    [CSVFieldInfo("Skill03")] public int Skill03 { get; set; }
    [CSVFieldInfo("Skill04")] public int Skill04 { get; set; }
    [CSVFieldInfo("Skill05")] public int Skill05 { get; set; }
    [CSVFieldInfo("Skill06")] public int Skill06 { get; set; }
    [CSVFieldInfo("Skill07")] public int Skill07 { get; set; }
    [CSVFieldInfo("Skill08")] public int Skill08 { get; set; }
    [CSVFieldInfo("Skill09")] public int Skill09 { get; set; }
    [CSVFieldInfo("Skill10")] public int Skill10 { get; set; }
    [CSVFieldInfo("SkillSpecial01")] public int SkillSpecial01 { get; set; }
    [CSVFieldInfo("SkillSpecial02")] public int SkillSpecial02 { get; set; }
    [CSVFieldInfo("SkillPassive01")] public int SkillPassive01 { get; set; }
    [CSVFieldInfo("SkillPassive02")] public int SkillPassive02 { get; set; }
    [CSVFieldInfo("SkillPassive03")] public int SkillPassive03 { get; set; }
    [CSVFieldInfo("SkillPassive04")] public int SkillPassive04 { get; set; }
    [CSVFieldInfo("SkillPassive05")] public int SkillPassive05 { get; set; }

    [CSVFieldInfo("AiType")] public int AiType { get; set; }
    /// <summary>
    /// Chooses the stat that AttributeDamage goes to. A type that AttributeStat does not map leaves
    /// the damage out.
    /// </summary>
    [CSVFieldInfo("AttributeOptionType")] public E_ATTRIBUTE_OPTION_TYPE AttributeOptionType { get; set; }
    [CSVFieldInfo("AttributeDamage")] public float AttributeDamage { get; set; }

    /// <summary>
    /// A row has at most one attribute stat: BEAST with a damage of 12 sets ATTRIBUTE_BEAST_DAM
    /// from 12 and leaves the other three as defined.
    /// </summary>
    private StatusTypes? AttributeStat => AttributeOptionType switch
    {
        E_ATTRIBUTE_OPTION_TYPE.BEAST => StatusTypes.ATTRIBUTE_BEAST_DAM,
        E_ATTRIBUTE_OPTION_TYPE.DEVIL => StatusTypes.ATTRIBUTE_DEVIL_DAM,
        E_ATTRIBUTE_OPTION_TYPE.SPIRIT => StatusTypes.ATTRIBUTE_SPIRIT_DAM,
        E_ATTRIBUTE_OPTION_TYPE.DRAGON => StatusTypes.ATTRIBUTE_DRAGON_DAM,
        _ => null,
    };

    /// <summary>All its stats. It touches no loaded table, so the server uses it too.</summary>
    public StatusCollection ToStatus(List<StatusData> definitions)
    {
        // A new collection for each call, so two bots of one row do not share it.
        var status = new StatusCollection();
        // The definitions go in first, since Set writes only to stats that are already there.
        status.AddItemRange(definitions);
        Set(StatusTypes.Attack, StatusAttack);
        Set(StatusTypes.Defence, StatusDefence);
        Set(StatusTypes.HP, StatusHealth);
        Set(StatusTypes.CriticalRatio, StatusCriticalRate);
        Set(StatusTypes.AccuracyRatio, StatusAccuracyRate);
        Set(StatusTypes.MovingSpeed, StatusMoveSpeed);
        if (AttributeStat is { } attribute)
            Set(attribute, AttributeDamage);
        return status;

        // A stat missing from the definitions is skipped without a warning.
        void Set(StatusTypes type, float roughValue) => status[type]?.SetRoughValue(roughValue, true);
    }
}

public sealed class BotDataTable : Singleton<BotDataTable>, ITable
{
    /// <summary>
    /// Empty until LoadPool, so an early Get gives null and does not throw.
    /// </summary>
    private Dictionary<int, BotData> m_Items = [];

    /// <summary>
    /// Swaps in a whole new dictionary. Bots made earlier keep the row they were given.
    /// </summary>
    public void LoadPool() => TableHelper.ReadBinary(out m_Items);

    public BotData? Get(int index) => m_Items.GetValueOrDefault(index);
}
