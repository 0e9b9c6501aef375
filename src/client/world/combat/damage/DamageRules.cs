using Keys = CommonConfigData.Keys;
using SceneType = SceneData.SceneType;
using StatusTypes = StatusData.StatusTypes;

/// <summary>The numbers that the damage formulas take from the common configuration. A coefficient that it lacks is 1.</summary>
public sealed class DamageRules
{
    private const float DefaultDefenceFactor = 200;

    private static readonly (string Key, StatusTypes Ratio, StatusTypes Resist)[] MapTypes =
    [
        ("DungeonDamageApplyMapType", StatusTypes.DungeonDamageRatio, StatusTypes.DungeonDamageRatioResist),
        ("TowerDamageApplyMapType", StatusTypes.TowerDamageRatio, StatusTypes.TowerDamageRatioResist),
        ("GuildDungeonDamageApplyMapType", StatusTypes.GuildDungeonDamageRatio, StatusTypes.GuildDungeonDamageRatioResist),
        ("GuildWarDamageApplyMapType", StatusTypes.GuildWarDamageRatio, StatusTypes.GuildWarDamageRatioResist),
        ("ColosseumDamageApplyMapType", StatusTypes.ColosseumDamageRatio, StatusTypes.ColosseumDamageRatioResist),
        ("ArenaPvpDamageApplyMapType", StatusTypes.ArenaPvpDamageRatio, StatusTypes.ArenaPvpDamageRatioResist),
        ("SiegeWarDamageApplyMapType", StatusTypes.SiegeWarfareDamageRatio, StatusTypes.SiegeWarfareDamageRatioResist),
        ("FieldDamageApplyMapType", StatusTypes.FieldDamageRatio, StatusTypes.FieldDamageRatioResist),
    ];

    private readonly Func<string, CommonConfigData?> config;

    public DamageRules(Func<string, CommonConfigData?> config)
    {
        this.config = config;
        DefenceFactor = config(Keys.DamageDefenceFactor)?.FloatValue is > 0 and var factor ? factor : DefaultDefenceFactor;
        AgainstPlayers = [1, Read(Keys.PlayerDmgCoefWeaker), Read(Keys.PlayerDmgCoefOptimal), Read(Keys.PlayerDmgCoefStronger)];

        // These keys speak of the player, the difficulty level of the monster.
        AgainstMonsters = [1, Read(Keys.MobDmgCoefStronger), Read(Keys.MobDmgCoefOptimal), Read(Keys.MobDmgCoefWeaker)];
        string[] bands = ["Weak", "Optimal", "Strong"];
        AgainstAttributes =
            [.. bands.Select(attack => bands.Select(attribute => Read($"MobDmgNomal{attack}Attribute{attribute}")).ToArray())];
        foreach (var (key, ratio, resist) in MapTypes)
        {
            LoadEntry(MapToPlusRatioStatusTypes, key, ratio);
            LoadEntry(MapToMinusRatioStatusTypes, key, resist);
        }
    }

    /// <summary>The defence that halves a blow.</summary>
    public float DefenceFactor { get; }

    /// <summary>By <see cref="DamageCalc.EnemyDifficultyLevel"/>.</summary>
    public float[] AgainstPlayers { get; }
    public float[] AgainstMonsters { get; }

    /// <summary>By the band of the attacker's total attack, then of its attribute damage: weak, optimal, strong.</summary>
    public float[][] AgainstAttributes { get; }

    public Dictionary<SceneType, StatusTypes> MapToPlusRatioStatusTypes { get; } = [];
    public Dictionary<SceneType, StatusTypes> MapToMinusRatioStatusTypes { get; } = [];

    private float Read(string key) => config(key)?.FloatValue ?? 1;

    /// <summary>A scene type that two keys list stays with the first.</summary>
    private void LoadEntry(Dictionary<SceneType, StatusTypes> map, string mapTypesKey, StatusTypes statType)
    {
        if (config(mapTypesKey) is not { RawValue.Length: > 0 } sceneTypes)
            return;

        foreach (var sceneType in sceneTypes.IntArrayValue)
            map.TryAdd((SceneType)sceneType, statType);
    }
}
