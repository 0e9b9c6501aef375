using Engine;

/// <summary>How the camera follows the player in one of its modes.</summary>
[Table("TBL_CAMERA_SETTING")]
public sealed partial class CameraSettingData
{
    /// <summary>A <see cref="CameraController.ViewModes"/>.</summary>
    [CSVFieldInfo("Index", IsPrimaryKey = true)] public int Index { get; set; }
    [CSVFieldInfo("DefaultCameraDistance")] public float DefaultCameraDistance { get; set; } = 7;

    /// <summary>Degrees above the horizon of whom it follows.</summary>
    [CSVFieldInfo("DefaultCameraAngle")] public float DefaultCameraAngle { get; set; } = 18;
    [CSVFieldInfo("MaxCameraDistance")] public float MaxCameraDistance { get; set; } = 14;
    [CSVFieldInfo("MaxCameraDistance_SSMode")] public float MaxCameraDistanceScreenShotMode { get; set; }
    [CSVFieldInfo("MinCameraDistance")] public float MinCameraDistance { get; set; } = 2.6f;
    [CSVFieldInfo("MinCameraDistance_SSMode")] public float MinCameraDistanceScreenShotMode { get; set; }
    [CSVFieldInfo("MaxCameraPitch")] public float MaxCameraPitch { get; set; } = 70;

    /// <summary>What a swipe may make of the angle, when <see cref="UseVerticalAngleFix"/> is set.</summary>
    [CSVFieldInfo("MinCameraPitch")] public float MinCameraPitch { get; set; } = -6;

    /// <summary>It looks at this height above the feet.</summary>
    [CSVFieldInfo("TargetHeight")] public float TargetHeight { get; set; } = 1.45f;

    /// <summary>Without it the scene's own camera says how wide it sees.</summary>
    [CSVFieldInfo("UseCustomFieldOfView")] public bool UseCustomFieldOfView { get; set; }
    [CSVFieldInfo("FieldOfView")] public float FieldOfView { get; set; } = 50;
    [CSVFieldInfo("UseAutoBackward")] public bool UseAutoBackward { get; set; }
    [CSVFieldInfo("UseAutoRotation")] public bool UseAutoRotation { get; set; }

    /// <summary>Seconds after a swipe in which it does not turn by itself.</summary>
    [CSVFieldInfo("AutoRotationDiableDelay")] public float AutoRotationDiableDelay { get; set; }
    [CSVFieldInfo("LockSkillAnimation")] public bool LockSkillAnimation { get; set; }
    [CSVFieldInfo("UseVerticalSwipe")] public bool UseVerticalSwipe { get; set; }
    [CSVFieldInfo("UseHorizontalSwipe")] public bool UseHorizontalSwipe { get; set; }
    [CSVFieldInfo("UseVerticalAngleFix")] public bool UseVerticalAngleFix { get; set; }
    [CSVFieldInfo("UseSprintFov")] public bool UseSprintFov { get; set; }

    /// <summary>It stays above the ground and follows its slope.</summary>
    [CSVFieldInfo("UseHeightAdjust")] public bool UseHeightAdjust { get; set; }

    /// <summary>It comes nearer where a wall would be in the way.</summary>
    [CSVFieldInfo("UseDistanceAdjust")] public bool UseDistanceAdjust { get; set; }
    [CSVFieldInfo("UseTransparentMapObject")] public bool UseTransparentMapObject { get; set; }
    [CSVFieldInfo("TransparentAmount")] public float TransparentAmount { get; set; }

    /// <summary>The part of the angle that it turns in a second.</summary>
    [CSVFieldInfo("RotateBackwardSpeed")] public float RotateBackwardSpeed { get; set; }
    [CSVFieldInfo("AdjustFactorSlope")] public float AdjustFactorSlope { get; set; }
    [CSVFieldInfo("AdjustAngleSprint")] public float AdjustAngleSprint { get; set; }
    [CSVFieldInfo("AdjustAngleAttack")] public float AdjustAngleAttack { get; set; }

    /// <summary>The distance that the player chose stays for the next time.</summary>
    [CSVFieldInfo("RememberLastCameraDistance")] public bool RememberLastCameraDistance { get; set; }

    public void SetDefaultCameraDistance(float value)
    {
        if (RememberLastCameraDistance)
            DefaultCameraDistance = value;
    }

    /// <summary>The angle that the player chose stays for the next time, too. What a hill has added to it does not, and goes first when he lowers the camera.</summary>
    public float ChangeDefaultCameraAngle(float rise, float present)
    {
        var changed = DefaultCameraAngle + rise;
        return DefaultCameraAngle = Math.Clamp(Math.Clamp(present, changed, MathF.Max(changed, DefaultCameraAngle)), MinCameraPitch, MaxCameraPitch);
    }

    /// <summary>A row without a field of view of its own takes the main camera's.</summary>
    public void Init()
    {
        if (!UseCustomFieldOfView && Camera.Main is var camera && camera.Exists())
            FieldOfView = camera.FieldOfView;
    }

    /// <summary>A copy with a boss's distances, angles and field of view.</summary>
    public CameraSettingData GetRaidBossCameraSetting(CameraSettingRaidBossData bossSetting)
    {
        var copy = (CameraSettingData)MemberwiseClone();
        (copy.DefaultCameraDistance, copy.DefaultCameraAngle) = (bossSetting.DefaultCameraDistance, bossSetting.DefaultCameraAngle);
        (copy.MinCameraDistance, copy.MaxCameraDistance) = (bossSetting.MinCameraDistance, bossSetting.MaxCameraDistance);
        copy.MinCameraDistanceScreenShotMode = bossSetting.MinCameraDistanceScreenShotMode;
        copy.MaxCameraDistanceScreenShotMode = bossSetting.MaxCameraDistanceScreenShotMode;
        (copy.MinCameraPitch, copy.MaxCameraPitch, copy.TargetHeight) = (bossSetting.MinCameraPitch, bossSetting.MaxCameraPitch, bossSetting.TargetHeight);
        (copy.UseCustomFieldOfView, copy.FieldOfView) = (bossSetting.UseCustomFieldOfView, bossSetting.FieldOfView);
        return copy;
    }
}

public sealed class CameraSettingDataTable : Singleton<CameraSettingDataTable>, ITable
{
    private static readonly CameraSettingData Plain = new();

    private Dictionary<int, CameraSettingData> m_Items = [];

    public void LoadPool() => TableHelper.ReadBinary(out m_Items);

    /// <summary>Reads the copy that ships with the client, for the prologue.</summary>
    public void LoadPoolCSV() =>
        m_Items = TableHelper.ReadCSV<int, CameraSettingData>(SystemDefine.UI_PREPLAY_TABLE_PATH, TableHelper.GetTableName<CameraSettingData>());

    public void ClearList() => m_Items = [];

    /// <summary>A mode without a row is still seen.</summary>
    public CameraSettingData Get(int index) => m_Items.GetValueOrDefault(index, Plain);
}
