using System.Numerics;

namespace Engine;

/// <summary>
/// What is seen of an object in the world. Its materials are shared with others that look alike, until a value is set on
/// it: from then on it has its own.
/// </summary>
public abstract class Visual : Component
{
    private Material[] shared = [];
    private Material[]? own;

    /// <summary>Multiplied with all its colours. With an alpha below 1 it lets through what lies behind.</summary>
    public Color Color = Color.White;
    public bool CastsShadow = true;

    /// <summary>Rim light, flash, fade and dissolve; give all parts of a model the same one.</summary>
    public SurfaceEffects? Surface { get; set; }

    /// <summary>What its shader is given by name; with the switch "DRAGGED" its outer parts hang behind.</summary>
    public ShaderValues? Values { get; set; }

    /// <summary>A camera had it in view in the last frame.</summary>
    public bool IsSeen { get; internal set; }

    public IReadOnlyList<Material> Materials => own ?? shared;

    /// <summary>The last frame in which it was not of the level that its <see cref="LodGroup"/> showed.</summary>
    internal int LeftOutIn { get; set; } = -1;

    private protected Material[] Used => own ?? shared;

    /// <summary>Sets a named value on all its materials, see <see cref="Material"/>.</summary>
    public void Set(string name, float value) => Set(name, new Vector4(value));

    public void Set(string name, Color value) => Set(name, new Vector4(value.R, value.G, value.B, value.A));

    public void Set(string name, Vector4 value)
    {
        own ??= Array.ConvertAll(shared, static material => material.Copy());
        foreach (var material in own)
            material.Set(name, value);
    }

    /// <summary>Wears other materials, in the same order.</summary>
    public void Wear(params Material[] materials) => own = materials.Length == shared.Length
        ? [.. materials]
        : throw new ArgumentException($"it has {shared.Length} materials, not {materials.Length}", nameof(materials));

    /// <summary>Looks as it did before any value was set.</summary>
    public void ResetMaterials() => own = null;

    protected internal override void WhenEnabled() => WorldSystem.Running?.Add(this);

    protected internal override void WhenDisabled()
    {
        IsSeen = false;
        WorldSystem.Running?.Remove(this);
    }

    /// <summary>A ball in the world around all that is seen of it.</summary>
    internal abstract (Vector3 Center, float Radius) Reach { get; }

    internal abstract void AddTo(DrawList scene);

    /// <summary>Whether a camera has some of it in view. Looks at each part of a model, so that a river is out of sight where none of it is.</summary>
    public virtual bool IsSeenBy(Camera camera) => IsSeenBy(camera, Reach);

    private protected bool IsSeenBy(Camera camera, (Vector3 Center, float Radius) reach) =>
        (camera.SeenLayers >> Owner.Layer & 1) != 0 && camera.View.Sees(reach.Center, reach.Radius);

    private protected void Share(Material[] materials) => (shared, own) = (materials, null);

    private protected ref DrawItem Add(DrawList scene, Mesh mesh, int part, int material, in Matrix4x4 place)
    {
        ref var item = ref scene.Add(mesh, Used[material], place, part);
        (item.Layer, item.Color, item.CastsShadow, item.Values) = (Owner.Layer, Color, CastsShadow, Values);
        if (Surface is { IsActive: true })
            (item.Surface, item.CastsShadow) = (Surface, CastsShadow && Surface.CastsShadow);
        return ref item;
    }

    private protected static (Vector3 Center, float Radius) Around(in Bounds bounds, in Matrix4x4 place)
    {
        var size = MathF.Max(place.GetRow(0).Length(), MathF.Max(place.GetRow(1).Length(), place.GetRow(2).Length()));
        return (Vector3.Transform(bounds.Center, place), bounds.Radius * size);
    }
}
