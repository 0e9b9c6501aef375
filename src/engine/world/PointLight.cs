using System.Numerics;

namespace Engine;

/// <summary>Lights what is near its object, without shadows. Of many, only those nearest to the camera shine.</summary>
public sealed class PointLight : Component
{
    public Color Color = Color.White;
    public float Intensity = 1;

    /// <summary>Where its light ends.</summary>
    public float Range = 5;

    protected internal override void WhenEnabled() => WorldSystem.Running?.Add(this);

    protected internal override void WhenDisabled() => WorldSystem.Running?.Remove(this);

    internal void AddTo(DrawList scene)
    {
        if (Intensity > 0 && Range > 0)
            scene.Add(new Lamp(Owner.Position, Range, new Vector3(Color.R, Color.G, Color.B) * Intensity, Owner.Layer));
    }
}
