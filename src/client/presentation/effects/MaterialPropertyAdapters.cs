using Engine;

/// <summary>One animated value of a model's look. Tweens write the destination; its adapter shows it in the next frame.</summary>
public abstract class MaterialPropertyAdapterValue<T>(T defaultValue)
{
    public T destinationValue = defaultValue;

    /// <summary>At this value the effect is off.</summary>
    public T defaultValue { get; } = defaultValue;
}

public sealed class MaterialPropertyAdapterValue_Float(float defaultValue = 0) : MaterialPropertyAdapterValue<float>(defaultValue);

public sealed class MaterialPropertyAdapterValue_Color(Color defaultValue) : MaterialPropertyAdapterValue<Color>(defaultValue);

/// <summary>
/// Gives all visuals below it one <see cref="SurfaceEffects"/> and keeps that at the destinations of its values. No material
/// is changed or copied. Where adapters are nested, the nearest one above a visual has it.
/// </summary>
public abstract class ModelEffectAdapter : Component
{
    private readonly List<Visual> m_Visuals = [];

    public MaterialPropertyAdapterValue_Float rimPower { get; } = new();

    /// <summary>The higher, the thinner the rim.</summary>
    public MaterialPropertyAdapterValue_Float rimExponential { get; } = new();

    /// <summary>Multiplies <see cref="rimPower"/>. The shader adds the rim to the lit colour, so from about 2 on a wide rim is plain white.</summary>
    public float RimBrightness { get; set; } = 1;

    protected SurfaceEffects Surface { get; } = new();

    public virtual void UpdateMaterialProperty() =>
        (Surface.RimPower, Surface.RimExponent) = (rimPower.destinationValue * RimBrightness, rimExponential.destinationValue);

    protected override void EachLateFrame() => UpdateMaterialProperty();

    protected override void WhenDestroyed()
    {
        var outer = NearestAbove(Owner.Parent);
        foreach (var visual in m_Visuals)
        {
            if (visual.Exists() && visual.Surface == Surface)
                visual.Surface = outer.Exists() ? outer.Surface : null;
        }
    }

    protected void CollectVisuals()
    {
        m_Visuals.Clear();
        Owner.GetAllBelow(m_Visuals, inactiveToo: true);
        foreach (var visual in m_Visuals)
        {
            if (NearestAbove(visual.Owner) == this)
                visual.Surface = Surface;
        }
        UpdateMaterialProperty();
    }

    private static ModelEffectAdapter? NearestAbove(SceneObject? item)
    {
        for (; item.Exists(); item = item.Parent)
        {
            if (item.Get<ModelEffectAdapter>() is var adapter && adapter.Exists())
                return adapter;
        }
        return null;
    }
}

/// <summary>Lights up the edges of a character that is hit, or of a part that it has just put on.</summary>
[Addition]
public sealed class RimEffectPropertyAdapter : ModelEffectAdapter
{
    /// <summary>To be called when parts were added below it.</summary>
    public void ConnectMaterial() => CollectVisuals();

    protected override void WhenStarted() => ConnectMaterial();
}

/// <summary>Lights up the edges of a monster, fades it in and dissolves it.</summary>
[Addition]
public sealed class MonsterEffectPropertyAdapter : ModelEffectAdapter
{
    private bool m_IsInitialized;

    public MaterialPropertyAdapterValue_Color rimColor { get; } = new(Color.White);

    /// <summary>0 hides the model, 0.9 shows it whole.</summary>
    public MaterialPropertyAdapterValue_Float crossFadeValue { get; } = new(0.9f);

    public MaterialPropertyAdapterValue_Float dissolveAmount { get; } = new();

    /// <summary>The adapter of a model, added and connected on first use.</summary>
    public static MonsterEffectPropertyAdapter Of(SceneObject model)
    {
        var adapter = model.GetOrAddComponent<MonsterEffectPropertyAdapter>();
        adapter.ConnectMaterial();
        return adapter;
    }

    public Tween FadeIn(float seconds)
    {
        crossFadeValue.destinationValue = 0;
        ForceCrossFadeUpdate();
        return this.DOCrossFadeEffect(crossFadeValue.defaultValue, seconds).Eased(Ease.Linear);
    }

    /// <summary>Only the first call counts. It hides the model, for its owner to fade it in.</summary>
    public void ConnectMaterial()
    {
        if (m_IsInitialized)
            return;

        m_IsInitialized = true;
        crossFadeValue.destinationValue = 0;
        CollectVisuals();
    }

    /// <summary>To be called when the model was replaced.</summary>
    public void ReconnectMaterial() => CollectVisuals();

    public void SetRimColor(Color colour) => Surface.RimColor = rimColor.destinationValue = colour;

    public void ForceCrossFadeUpdate() => Surface.Fade = Math.Clamp(crossFadeValue.destinationValue / crossFadeValue.defaultValue, 0, 1);

    public void ForceDissoveEffectUpdate() => Surface.Dissolve = dissolveAmount.destinationValue;

    public override void UpdateMaterialProperty()
    {
        base.UpdateMaterialProperty();
        Surface.RimColor = rimColor.destinationValue;
        ForceCrossFadeUpdate();
        ForceDissoveEffectUpdate();
    }
}

/// <summary>Gives one visual, such as a stream, a flow speed of its own.</summary>
public sealed class FlowSpeedPropertyAdapter : Component
{
    public System.Numerics.Vector4 m_FlowSpeed;
    [Optional] public Visual? m_TargetRenderer;

    protected override void WhenEnabled()
    {
        if (m_TargetRenderer.Exists())
            m_TargetRenderer.Set(ShaderHash.FlowSpeed, m_FlowSpeed);
    }
}
