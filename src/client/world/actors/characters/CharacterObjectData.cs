/// <summary>A character of a player: his name and class, what he owns, and how he looks.</summary>
public partial class CharacterObjectData : LivingObjectData
{
    /// <summary>The choices of <see cref="E_CHARACTER_FORM"/>.</summary>
    private readonly ushort[] m_forms = new ushort[(int)E_CHARACTER_FORM.MAX];

    public long UserNumber { get; set; }
    public long CharacterNumber { get; set; }
    public string CharacterNick { get; set; } = "";

    /// <summary>Its class; null before <see cref="SetTableData"/>.</summary>
    public CharacterDataRecord? Record { get; private set; }

    public SourceValue<long> Exp { get; } = new();
    public uint LastFieldMapIndex { get; set; }
    public int FreeEnchantLevel { get; set; }
    public CharSkill SkillPointInfo { get; set; }
    public Equipments Equipments { get; } = new();

    public long Honor { get; set; }
    public long CharacterCash { get; set; }
    public long RelicPiece { get; set; }
    public long GuildMark { get; set; }
    public long ArenaCoin { get; set; }
    public long Emerald { get; set; }
    public long Sapphire { get; set; }
    public long SiegeWarPoint { get; set; }
    public int SiegeSpecialize { get; set; }

    /// <summary>0 for none.</summary>
    public uint ArenaPvpLeague { get; set; }
    public uint ArenaColosseumLeague { get; set; }

    public int TotalAttackBuff => TotalAttack;
    public int TotalDefenseBuff => TotalDefence;

    /// <summary>The character's class.</summary>
    public int CharacterTableIndex => ID;

    public ushort GetForm(E_CHARACTER_FORM slot) => m_forms[(int)slot];

    public void SetForm(E_CHARACTER_FORM slot, ushort formIndex) => m_forms[(int)slot] = formIndex;

    public void SetTableData(CharacterDataRecord? record)
    {
        if (record is null)
            return;

        Record = record;
        ID = record.Index;
        Name = record.Name;
        PrefabFileName = record.PrefabFileName;
        IconClassEmblem = record.IconClassEmblem;
        ArmorType = record.ArmorType;
    }

    /// <summary>Announces a rise only when there is one.</summary>
    public void SetLevel(int level)
    {
        Level = level;
        if (LevelChanged.Value != level)
            LevelUp.Value = level;
        LevelChanged.Value = level;
    }

    /// <summary>Takes up what the server has summed up.</summary>
    public void SetStatus(StatusList status)
    {
        StatusValue = status.statArr ?? [];
        (TotalAttack, TotalDefence) = ((int)status.totalAttackPoint, (int)status.totalDefencePoint);
        CalcStatusCurrent();
    }
}
