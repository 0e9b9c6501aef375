using Engine;

/// <summary>A light of an effect that flares up and dies down. Times are seconds.</summary>
[Record]
public struct EffectLightTweenParam
{
    public float ShowDelay;
    public float ShowDuration;
    public float HideDelay;
    public float HideDuration;
    public PointLight TargetLight;
    public float Intensity;
}

/// <summary>The root of an effect template: it starts and stops the parts below it.</summary>
public sealed class Effect : Component
{
    private readonly List<Sequence> m_LightTweenSequences = [];
    private bool holdsRefraction;
    private float ownSpeed = 1;

    public EffectType m_type;

    /// <summary>Seconds after which an effect that plays once is taken back.</summary>
    public float m_length = 1;

    /// <summary>Plays faster or slower so as to last just as long as the caller asks: a warning fills up until the blow.</summary>
    public bool FitsDestroyTime;
    public bool NeedRefractionTexture;

    /// <summary>They shine only for the player's own effects.</summary>
    public EffectLightTweenParam[] LightTweenes = [];

    public Emitter[] Emitters => field ??= Owner.GetAllBelow<Emitter>(inactiveToo: true);
    public Visual[] Visuals => field ??= Owner.GetAllBelow<Visual>(inactiveToo: true);
    public Animator[] Animators => field ??= Owner.GetAllBelow<Animator>(inactiveToo: true);
    public MeshTrail[] MeshTrails => field ??= Owner.GetAllBelow<MeshTrail>(inactiveToo: true);

    public bool CameraEnabled => CameraController.instance is var camera && camera.Exists() && camera.CameraSwitch.Exists();

    /// <summary>The request that it was last handed out for, until it returns to the pool.</summary>
    internal EffectObjectRequest? HeldBy { get; set; }

    /// <summary>Starts it from its beginning, at normal speed.</summary>
    public void Play(LivingObject? owner, float destroyTime = 0)
    {
        ownSpeed = FitsDestroyTime && destroyTime > 0 ? m_length / destroyTime : 1;
        if (Owner.GetBelow<SoundSource>() is var sound && sound.Exists())
            sound.Play();
        SetSpeed(1);
        foreach (var emitter in Emitters)
        {
            emitter.Stop();
            emitter.Clear();
            emitter.Play();
        }
        if (owner.Exists() && owner.IsPlayer())
            PlayLights();
    }

    /// <summary>Lets what is left fade out; returns the seconds that this takes at the longest.</summary>
    public float StopEmitting()
    {
        var longest = 0f;
        foreach (var emitter in Emitters)
        {
            emitter.Stop();
            longest = Math.Max(longest, emitter.Lifetime);
        }
        return longest;
    }

    public void SetSpeed(float speed)
    {
        speed *= ownSpeed;
        foreach (var animator in Animators)
            animator.Speed = speed;
        foreach (var emitter in Emitters)
            emitter.PlaySpeed = speed;
        foreach (var trail in MeshTrails)
            trail.Speed = speed;
    }

    public void OnLightTweenComplete()
    {
        foreach (var entry in LightTweenes)
            (entry.TargetLight.Enabled, entry.TargetLight.Intensity) = (false, 0);
    }

    protected override void WhenEnabled()
    {
        holdsRefraction = NeedRefractionTexture && CameraEnabled;
        if (holdsRefraction)
            CameraController.instance.CameraSwitch!.CommandBuffer.AddRef();
    }

    protected override void WhenDisabled()
    {
        if (holdsRefraction && CameraEnabled)
            CameraController.instance.CameraSwitch!.CommandBuffer.Release();
        holdsRefraction = false;
    }

    protected override void WhenDestroyed() => StopLights();

    private void PlayLights()
    {
        StopLights();
        foreach (var entry in LightTweenes)
        {
            var light = entry.TargetLight;
            (light.Enabled, light.Intensity) = (true, 0);
            var sequence = Tweens.Sequence()
                .Append(Fade(light, entry.Intensity, entry.ShowDuration).Delayed(entry.ShowDelay))
                .Append(Fade(light, 0, entry.HideDuration).Delayed(entry.HideDelay));
            sequence.WhenComplete(OnLightTweenComplete);
            m_LightTweenSequences.Add(sequence);
        }
    }

    private void StopLights()
    {
        foreach (var sequence in m_LightTweenSequences)
            sequence.Stop();
        m_LightTweenSequences.Clear();
    }

    private static Tween Fade(PointLight light, float to, float seconds) =>
        Tweens.To(light, static light => light.Intensity, static (light, value) => light.Intensity = value, to, seconds);
}
