/// <summary>The phases of a flight.</summary>
public enum CAMERA_FLYING_ANIM_TYPE
{
    JUMP_START = 0,
    LOOP_START = 1,
    SECOND_FLY_START = 2,
    LAND_START = 3,
}

/// <summary>The camera in one phase of an air route. The rows with −1 for map and volume serve all other routes.</summary>
[Table("TBL_CAMERA_SETTING_FLYING")]
public sealed class CameraSettingFlyingData
{
    [CSVFieldInfo("MapIndex")] public int MapIndex { get; set; }

    /// <summary>The volume that the route starts from.</summary>
    [CSVFieldInfo("VolumeIndex")] public int VolumeIndex { get; set; }
    [CSVFieldInfo("anim_key")] public CAMERA_FLYING_ANIM_TYPE AnimKey { get; set; }
    [CSVFieldInfo("fov")] public float FOV { get; set; }
    [CSVFieldInfo("Distance")] public float Distance { get; set; }

    /// <summary>The smooth time of distance and field of view, in seconds.</summary>
    [CSVFieldInfo("transition_time")] public float TransitionTime { get; set; }
    [CSVFieldInfo("angle")] public float Angle { get; set; }
}

public sealed class CameraSettingFlyingDataTable : Singleton<CameraSettingFlyingDataTable>, ITable
{
    private const int Any = -1;

    private Dictionary<(int Map, int Volume, CAMERA_FLYING_ANIM_TYPE Phase), CameraSettingFlyingData> m_Items = [];

    public void LoadPool() => m_Items = TableHelper.ReadBinary<CameraSettingFlyingData>().ToDictionary(static row => (row.MapIndex, row.VolumeIndex, row.AnimKey));

    public CameraSettingFlyingData Get(int mapIndex, int volumeIndex, CAMERA_FLYING_ANIM_TYPE animIndex) =>
        m_Items.GetValueOrDefault((mapIndex, volumeIndex, animIndex)) ?? m_Items[(Any, Any, animIndex)];
}
