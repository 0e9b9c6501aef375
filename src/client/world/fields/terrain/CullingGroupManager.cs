/*
 * Runs the grass of a map from one setting, with a renderer for each kind of plant. Each late
 * frame it passes the player's position to the shaders, hands on a changed amount, lets each
 * renderer look from the camera and draw, and then updates the impact mask. Without a setting it
 * switches its owner off.
 */
using System.Numerics;
using Engine;

/// <summary>Covers the ground of a map with grass that sways, makes way for the player and shows where projectiles struck.</summary>
[FrameOrder(1000)]
public sealed class CullingGroupManager : Component
{
    public TerrainDetailSetting? m_Setting;

    private readonly ImpactMaskController m_ImpactMaskController = new();
    private CullingGroupRenderer[] m_CullingGroupRenderers = [];
    /// <summary>
    /// Starts at 1 like the renderers' own scale, so nothing needs passing on until the product
    /// differs.
    /// </summary>
    private float m_AppliedAmountScale = 1;
    private float m_QualityScale = 1;

    /// <summary>How much of the grass is drawn, from 0 to 1; counts from the next frame on.</summary>
    public float AmountScale { get; set; } = 1;

    /// <summary>As the shaders want a rectangle: a corner, and how many times a unit goes into each side.</summary>
    public static Vector4 BoundOf(float left, float top, float right, float bottom) => new(left, top, 1 / (right - left), 1 / (top - bottom));

    public string GetStats() => string.Concat(m_CullingGroupRenderers.Select(static renderer => renderer.GetStats() + "\n"));

    protected override void WhenCreated()
    {
        if (!m_Setting.Exists())
        {
            Owner.Active = false;
            return;
        }

        m_CullingGroupRenderers = Array.ConvertAll(m_Setting.m_TerrainDetails, static data => new CullingGroupRenderer(data));
        m_ImpactMaskController.Initialize(m_Setting);
        // Edges of -50 and 50 both ways give (-50, 50, 0.01, 0.01). Opposite edges must differ, or
        // the division yields infinity.
        ShaderValues.Global.Set(ShaderHash.GlobalTerrainBoundParam, BoundOf(
            m_Setting.m_GlobalTerrainLeft, m_Setting.m_GlobalTerrainTop, m_Setting.m_GlobalTerrainRight, m_Setting.m_GlobalTerrainBottom));
    }

    protected override void WhenEnabled()
    {
        ImpactObserver.OnImpact.Add(m_ImpactMaskController.OnImpact);
        Configuration.OnEffectChangedEvent += ApplyEffectLevel;
        // The event tells only of changes, so the level in force, perhaps changed while this was
        // disabled, is read here.
        ApplyEffectLevel();
    }

    protected override void WhenDisabled()
    {
        ImpactObserver.OnImpact.Remove(m_ImpactMaskController.OnImpact);
        Configuration.OnEffectChangedEvent -= ApplyEffectLevel;
        m_ImpactMaskController.Enable(false);
    }

    protected override void EachLateFrame()
    {
        if (CharacterManager.instance is var characters && characters.Exists() && characters.Player.Exists())
            ShaderValues.Global.Set(ShaderHash.Collision, new Vector4(characters.Player.Owner.Position, 0));
        // The factors multiply: 0.5 at MIDDLE gives 0.5 * 0.7 = 0.35. The comparison matters
        // because each UpdateAmountScale makes a renderer rebuild its batches.
        if (m_AppliedAmountScale != AmountScale * m_QualityScale)
        {
            m_AppliedAmountScale = AmountScale * m_QualityScale;
            foreach (var renderer in m_CullingGroupRenderers)
                renderer.UpdateAmountScale(m_AppliedAmountScale);
        }

        var camera = Camera.Main;
        foreach (var renderer in m_CullingGroupRenderers)
        {
            // Without a camera no group changes sides, but fades already begun go on in Draw.
            if (camera.Exists())
                renderer.Look(camera.Owner.Position, camera.Owner.Forward);
            renderer.Draw();
        }
        m_ImpactMaskController.UpdateMaskTexture();
    }

    private void ApplyEffectLevel()
    {
        m_ImpactMaskController.Enable(Configuration.EffectLevel > Configuration.BasicOption.MIDDLE);
        m_QualityScale = Configuration.EffectLevel switch
        {
            Configuration.BasicOption.LOW => 0.4f,
            Configuration.BasicOption.MIDDLE => 0.7f,
            _ => 1,
        };
    }
}
