using System.Numerics;
using Engine;

/// <summary>How a model is shown on a page: what the player may do with the camera, and where it stands.</summary>
[Record]
public partial class PreviewStyles
{
    /// <summary>Seconds without a touch.</summary>
    public const float RandomEmotionTriggerTime = 15, HideUITriggerTime = 15;

    private const float FacingCamera = 180;

    public bool AllowChangeCameraDistance { get; set; } = true;
    public bool AllowSwipeAngleX { get; set; } = true;
    public bool AllowSwipeAngleY { get; set; } = true;
    public bool AllowTouchCharacter { get; set; } = true;
    public bool AllowSmoothCameraMovingAtStart { get; set; } = true;
    public bool AllowTraceCamera { get; set; } = true;
    public bool AllowAutoHideUI { get; set; }
    public bool AllowSwipeYWithOneFinger { get; set; }
    public MinMaxContainer CameraDistance { get; set; } = new(0.5f, 5, 2.5f);
    public MinMaxContainer SwipeAngleX { get; set; } = new(-30, 30, 0);
    public MinMaxContainer SwipeAngleY { get; set; } = new(-70, 90, 0);
    public MinMaxContainer ViewCenter { get; set; } = new(0, 1, 0.5f);

    /// <summary>In parts of the view's width and height.</summary>
    public Vector2 CameraOffset { get; set; }

    /// <summary>Where the camera flies to while a skill is shown.</summary>
    public SceneObject? SkillCameraPos { get; set; }

    /// <summary>The yaw to which screens turn the character back.</summary>
    public float CharacterQuaternionY { get; set; } = FacingCamera;

    /// <summary>Two fingers move the look-at point up and down.</summary>
    public bool InventoryTwoFinger { get; set; }
    public string CharacterSelectEffectName { get; set; } = "";

    public PreviewStyles Clone()
    {
        var copy = (PreviewStyles)MemberwiseClone();
        copy.CameraDistance = (MinMaxContainer)CameraDistance.Clone();
        copy.SwipeAngleX = (MinMaxContainer)SwipeAngleX.Clone();
        copy.SwipeAngleY = (MinMaxContainer)SwipeAngleY.Clone();
        copy.ViewCenter = (MinMaxContainer)ViewCenter.Clone();
        copy.CharacterQuaternionY = FacingCamera;
        return copy;
    }
}

/// <summary>The style for one class or pet.</summary>
[Record]
public partial class CharacterPreviewStyles : PreviewStyles
{
    public int CharacterIndex;
}
