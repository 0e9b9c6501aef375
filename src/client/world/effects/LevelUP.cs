using System.Globalization;
using System.Numerics;
using Engine;

/// <summary>The number in the level-up effect.</summary>
public sealed class LevelUP : Component
{
    /// <summary>From nearer the number gets smaller and lower, or a close-up would cut it off.</summary>
    private const float FullSizeDistance = 8, Head = 2, Rise = 0.7f;

    public Label LevelText;

    public void SetLevel(int iLevel) => LevelText.Text = iLevel.ToString(CultureInfo.InvariantCulture);

    protected override void EachLateFrame()
    {
        var size = Camera.Main is var camera && camera.Exists() ? MathF.Min(Vector3.Distance(camera.Owner.Position, Owner.Position) / FullSizeDistance, 1) : 1;
        (Owner.LocalScale, Owner.LocalPosition) = (new(size), new(0, Head + Rise * size, 0));
    }
}
