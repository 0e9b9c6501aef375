/*
 * Records the path of a weapon's base and tip and shows it as a ribbon meanwhile. Play waits,
 * creates a baker where the actor stands, loads it and switches it to Baking; from then on the
 * baker adds a sample each frame until Stop sets its mode to None. Bake then copies the samples
 * into a MeshTrail, and LoadFrom brings a stored trail back for reshaping.
 */
using System.Collections;
using Engine;

public enum MeshTrailModeType
{
    /// <summary>
    /// No samples are added and the ribbon is not redrawn, so the last one drawn stays.
    /// </summary>
    None = 0,
    Baking = 1,
    Editing = 2,
    Baked = 3,
}

/// <summary>For authors: sits on a weapon and records its swing, one sample a frame.</summary>
public sealed class MeshTrailOwner : Component
{
    public SceneObject m_startPoint;
    public SceneObject m_endPoint;
    [Optional] public Texture? m_texture;

    private MeshTrailBaker? m_trailBaker;

    public void Play(float delay, int targetFrame) => StartRoutine(CO_Play(delay, targetFrame));

    public void Stop(float delay) => After(delay, StopRecording);

    private IEnumerator CO_Play(float delay, int targetFrame)
    {
        yield return Wait.Seconds(delay);
        // There is one sample a frame, so this rate decides how densely the swing is sampled.
        Device.TargetFrameRate = targetFrame;

        // It stays where the swing began, while the actor moves on.
        var actor = Owner.GetAbove<LivingObject>() is var living && living.Exists() ? living.Owner : Owner;
        m_trailBaker = new SceneObject("Mesh Trail Baker") { Position = actor.Position, Rotation = actor.Rotation }.Add<MeshTrailBaker>();
        // The source must be loaded before the mode changes, because recording reads its two
        // points and its width.
        m_trailBaker.Load(this);
        m_trailBaker.SetMode(MeshTrailModeType.Baking);
    }

    private void StopRecording()
    {
        if (m_trailBaker.Exists())
            m_trailBaker.SetMode(MeshTrailModeType.None);
        // This stands outside the check, so the configuration is applied even if the delay of Play
        // has not yet run out and there is no baker.
        Configuration.ApplyLocalConfig();
    }
}

/// <summary>For authors: holds the samples of a swing while they are recorded and reshaped, and stores them in a trail.</summary>
public sealed class MeshTrailBaker : Component
{
    private MeshTrailOwner? m_source;
    private TrailRibbon? m_ribbon;
    private float m_startTime;

    public MeshTrailModeFields Fields { get; } = new();
    public MeshTrailModeType CurrentModeType { get; private set; }

    public void Load(MeshTrailOwner source)
    {
        m_source = source;
        // Measured once, in world space, before the first sample.
        Fields.Width = System.Numerics.Vector3.Distance(source.m_startPoint.Position, source.m_endPoint.Position);
        CreateRibbon(source.m_texture);
    }

    /// <summary>Shows a stored trail whole.</summary>
    public void LoadFrom(MeshTrail trail)
    {
        Fields.DeepCopyFrom(trail.BakedFields);
        CreateRibbon(trail.m_texture).Show(Fields, 0, Fields.Count);
        SetMode(MeshTrailModeType.None);
    }

    /// <summary>
    /// The clock restarts only on a real change of mode; asking for Baking twice lets the sample
    /// times run on.
    /// </summary>
    public void SetMode(MeshTrailModeType type)
    {
        if (type != CurrentModeType)
            (CurrentModeType, m_startTime) = (type, Clock.Time);
    }

    /// <summary>
    /// The trail gets a new set with lists of its own, so later changes to the samples here do not
    /// reach it.
    /// </summary>
    public void Bake(MeshTrail trail) => (trail.BakedFields = new()).DeepCopyFrom(Fields);

    protected override void EachFrame()
    {
        if (CurrentModeType == MeshTrailModeType.Baking && m_source.Exists())
        {
            // Points are stored relative to the baker, which stands still, so the actor's own
            // movement is part of the swing. Times count from the change of mode: begun at 12.0, a
            // frame at 12.5 is stored as 0.5.
            Fields.Add(Owner.PointFromWorld(m_source.m_startPoint.Position), Owner.PointFromWorld(m_source.m_endPoint.Position), Clock.Time - m_startTime);
            // The fixed width affects only the drawing; the stored tip stays as measured.
            m_ribbon?.Show(Fields, 0, Fields.Count, Fields.Width);
        }
        else if (CurrentModeType is MeshTrailModeType.Editing or MeshTrailModeType.Baked)
        {
            // Redrawn each frame so that changed samples show at once, here with the tips as
            // stored.
            m_ribbon?.Show(Fields, 0, Fields.Count);
        }
    }

    private TrailRibbon CreateRibbon(Texture? texture) => m_ribbon = new(Owner.GetOrAddComponent<MeshVisual>(), MeshTrail.NewMaterial(texture, Color.White));
}
