/// <summary>How the fight against a boss is shown.</summary>
[Table(SystemDefine.TableFileNames.BossConfig)]
public sealed class BossConfigData
{
    /// <summary>The row for bosses that have none of their own.</summary>
    public const int DEFAULT_INDEX = 0;

    [CSVFieldInfo("boss_index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("camera_distance")] public float CameraDistance { get; set; }
    [CSVFieldInfo("camera_height_offset")] public float CameraHeightOffset { get; set; }
    [CSVFieldInfo("camera_look_at_height_offset")] public float CameraLookAtHeightOffset { get; set; }
    [CSVFieldInfo("close_range_distance")] public float CloseRangeDistance { get; set; }
    [CSVFieldInfo("distance_factor_in_close_range")] public float DistanceFactorInCloseRange { get; set; }
    [CSVFieldInfo("height_distance_factor_in_close_range")] public float HeightDistanceFactorInCloseRange { get; set; }
    [CSVFieldInfo("damage_effect_offset")] public float DamageEffectOffset { get; set; }

    /// <summary>The bars of its health gauge; 0 counts as 1.</summary>
    [CSVFieldInfo("hp_line_count")] public int HpLineCount { get; set; }
}

[LoadedOnDemand]
public sealed class BossConfigDataTable : Singleton<BossConfigDataTable>
{
    /// <summary>
    /// An empty dictionary means not loaded yet, so a table without rows would be read again at
    /// each Get.
    /// </summary>
    private Dictionary<int, BossConfigData> m_bossConfigData = [];

    public void LazyInit(bool reload)
    {
        if (reload || m_bossConfigData.Count == 0)
            TableHelper.ReadBinary(out m_bossConfigData);
    }

    /// <summary>Reads the copy that ships with the client, for the prologue.</summary>
    public void LoadPoolCSV() => m_bossConfigData = TableHelper
        .ReadCSV<BossConfigData>(SystemDefine.UI_PREPLAY_TABLE_PATH, SystemDefine.TableFileNames.BossConfig).ToDictionary(static row => row.Index);

    /// <summary>
    /// Only empties the cache: the next Get reads the binary table again, even if the rows had come
    /// from LoadPoolCSV.
    /// </summary>
    public void ClearList() => m_bossConfigData = [];

    public BossConfigData? Get(int index)
    {
        // Rows that LoadPoolCSV has put in place are kept, because the count is then above 0; the
        // prologue must therefore load them before its first lookup.
        LazyInit(reload: false);
        return m_bossConfigData.GetValueOrDefault(index);
    }

    /// <summary>
    /// Never null: an index without a row gets row 0, and without that a row of zeros. IsPrePlay is
    /// tested first, so the prologue does not touch GameApp.instance here.
    /// </summary>
    public BossConfigData GetOrDefault(int index) => !GameAppPrePlay.IsPrePlay && GameApp.instance.m_BossBattleCameraOption.IsDebug
        ? GetInAppBossData()
        : Get(index) ?? Get(BossConfigData.DEFAULT_INDEX) ?? new();

    /// <summary>The developer's camera values.</summary>
    public BossConfigData GetInAppBossData()
    {
        var option = GameApp.instance.m_BossBattleCameraOption;
        // A new row at each call, so changed options show at the next lookup. Index,
        // DamageEffectOffset and HpLineCount are not set and stay 0, even for a boss whose own row
        // has values.
        return new()
        {
            CameraDistance = option.m_Distance,
            CameraHeightOffset = option.m_HeightOffset,
            CameraLookAtHeightOffset = option.m_LookAtHeightOffset,
            CloseRangeDistance = option.m_CloseRangeDistance,
            DistanceFactorInCloseRange = option.m_distanceFactorInCloseRange,
            HeightDistanceFactorInCloseRange = option.m_heightDistanceFactorInCloseRange,
        };
    }
}
