/// <summary>What one raid boss changes in the raid's <see cref="CameraSettingData"/>.</summary>
[Table("TBL_CAMERA_SETTING_RAID_BOSS")]
public sealed class CameraSettingRaidBossData
{
    /// <summary>The boss's row in the monster table.</summary>
    [CSVFieldInfo("Index", IsPrimaryKey = true)] public int Index { get; set; }
    /// <summary>
    /// GetRaidBossCameraSetting copies these values over the raid's row unchecked, so a zero here
    /// replaces the raid's value too.
    /// </summary>
    [CSVFieldInfo("DefaultCameraDistance")] public float DefaultCameraDistance { get; set; }
    [CSVFieldInfo("DefaultCameraAngle")] public float DefaultCameraAngle { get; set; }
    [CSVFieldInfo("MaxCameraDistance")] public float MaxCameraDistance { get; set; }
    [CSVFieldInfo("MaxCameraDistance_SSMode")] public float MaxCameraDistanceScreenShotMode { get; set; }
    /// <summary>
    /// Must not exceed MaxCameraDistance: LimitDistance hands both to Math.Clamp, which throws when
    /// they are reversed.
    /// </summary>
    [CSVFieldInfo("MinCameraDistance")] public float MinCameraDistance { get; set; }
    [CSVFieldInfo("MinCameraDistance_SSMode")] public float MinCameraDistanceScreenShotMode { get; set; }
    [CSVFieldInfo("MaxCameraPitch")] public float MaxCameraPitch { get; set; }
    [CSVFieldInfo("MinCameraPitch")] public float MinCameraPitch { get; set; }
    [CSVFieldInfo("TargetHeight")] public float TargetHeight { get; set; }
    /// <summary>
    /// When false, Init on the merged copy overwrites FieldOfView with the main camera's, if there
    /// is one.
    /// </summary>
    [CSVFieldInfo("UseCustomFieldOfView")] public bool UseCustomFieldOfView { get; set; }
    [CSVFieldInfo("FieldOfView")] public float FieldOfView { get; set; }
}

public sealed class CameraSettingRaidBossDataTable : Singleton<CameraSettingRaidBossDataTable>, ITable
{
    /// <summary>
    /// Empty until LoadPool replaces it, so an earlier Get finds no boss.
    /// </summary>
    private Dictionary<int, CameraSettingRaidBossData> m_Items = [];

    public void LoadPool() => TableHelper.ReadBinary(out m_Items);

    /// <summary>
    /// Null for a boss without a row, where CameraSettingDataTable falls back to a plain one; check
    /// before merging.
    /// </summary>
    public CameraSettingRaidBossData? Get(int index) => m_Items.GetValueOrDefault(index);
}
