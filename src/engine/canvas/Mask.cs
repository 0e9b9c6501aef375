namespace Engine;

/// <summary>Hides what lies on its object and below where it sticks out of the box. Masks within masks cut together.</summary>
[Addition]
public sealed class Mask : CanvasPart
{
    /// <summary>Rounds the corners; half the box's width makes a disc.</summary>
    [Stored] public float Radius { get; set => Set(ref field, value); }

    private protected override void Enter(bool enabled) => Box.Mask = enabled ? this : null;
}
