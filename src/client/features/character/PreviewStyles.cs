using System.Numerics;
using Engine;

/// <summary>How a model is shown on a page: what the player may do with the camera, and where it stands.</summary>
[Record]
public partial class PreviewStyles
{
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
    public Vector2 CameraOffset { get; set; }
}

/// <summary>The style for one class or pet.</summary>
[Record]
public partial class CharacterPreviewStyles : PreviewStyles
{
    public int CharacterIndex;
}
