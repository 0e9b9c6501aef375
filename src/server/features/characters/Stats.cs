using System.Numerics;

namespace Server;

/// <summary>Sums up the stats of characters.</summary>
internal sealed class Stats : Feature
{
    protected override void Register() => When<LevelChanged>(changed => World.PlayerOf(changed.Character)?.Actor?.Status = Of(changed.Character));

    public StatusList Of(Character character)
    {
        var (stats, values) = (Tables.Rows<StatRow>("TBL_STATUS"), new float[(int)E_STATUS.END]);
        var (characterClass, level) = (character.Class, character.Level);
        var row = Tables.Rows<LevelRow>("TBL_CHARACTER_STATUS").First(row => row.Class == characterClass && row.Level == level);
        (int Stat, int Stored)[] own =
        [
            (1, row.Attack), (6, row.Accuracy), (7, row.Evasion), (8, row.Defence), (15, row.Speed), (16, row.Health), (18, row.Regeneration),
            (22, row.CriticalRate),
        ];
        foreach (var (stat, stored) in own)
            values[stat - 1] = stats.First(row => row.Index == stat).ToValue(stored);
        return new StatusList { totalAttackPoint = values[0], totalDefencePoint = values[7], statArr = values };
    }

    private sealed class StatRow
    {
        [CSVFieldInfo("status_index")] public int Index { get; set; }
        [CSVFieldInfo("show_percent")] public bool IsPercentage { get; set; }
        [CSVFieldInfo("decimal_division")] public int Division { get; set; }

        public float ToValue(int stored) => (float)stored / Division / (IsPercentage ? 100 : 1);
    }

    private sealed class LevelRow
    {
        [CSVFieldInfo("character_index")] public int Class { get; set; }
        [CSVFieldInfo("lv")] public int Level { get; set; }
        [CSVFieldInfo("status_attack")] public int Attack { get; set; }
        [CSVFieldInfo("status_defence")] public int Defence { get; set; }
        [CSVFieldInfo("status_hp")] public int Health { get; set; }
        [CSVFieldInfo("status_hp_regen")] public int Regeneration { get; set; }
        [CSVFieldInfo("status_critical_rate")] public int CriticalRate { get; set; }
        [CSVFieldInfo("status_accuracy_rate")] public int Accuracy { get; set; }
        [CSVFieldInfo("status_evasion_rate")] public int Evasion { get; set; }
        [CSVFieldInfo("status_move_speed")] public int Speed { get; set; }
    }
}

internal sealed class CharacterLevelRow
{
    [CSVFieldInfo("lv")] public int Level { get; set; }
    [CSVFieldInfo("exp_accum")] public int TotalExp { get; set; }
}

internal sealed class MapObjectRow
{
    [CSVFieldInfo("ID")] public int ID { get; set; }
    [CSVFieldInfo("ObjectType")] public MapObjectData.DataType MapObjectType { get; set; }
    [CSVFieldInfo("Position")] public Vector3 Position { get; set; }
}
