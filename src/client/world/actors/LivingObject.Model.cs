using Engine;

// The model: its attach points, its sounds and the ground that it stands on.
public abstract partial class LivingObject
{
    /// <summary>A share of the screen's height that a model never falls below in practice.</summary>
    private const float NeverCulled = 0.001f;

    public EffectHelperGroup? m_effectHelperGroup { get; set; }
    public EffectHelperGroup? m_AwakenTransformEffectHelperGroup { get; protected set; }
    public EffectHelperGroup? m_wingEffectHelperGroup { get; protected set; }
    public LodGroup? m_LODGroup { get; protected set; }
    public AudioSourceGroup? m_AudioSourceGroup { get; protected set; }
    public SoundSource? m_AudioSource { get; protected set; }

    /// <summary>The materials of the volumes that it stands in, in the order of entry.</summary>
    protected readonly List<FieldMaterial.MaterialTypes> m_fieldMaterialType = [];

    public LivingObjectAppearance Appearance { get; set; } = new();

    /// <summary>The root of the model; missing until that is loaded.</summary>
    public SceneObject? BaseObject { get; set; }

    /// <summary>A character's animated model.</summary>
    public SceneObject? BaseModelObject { get; set; }

    /// <summary>The points that projectiles and hits aim at.</summary>
    public List<SceneObject> BodyLinks { get; } = [];

    /// <summary>The ground outside all material volumes.</summary>
    public FieldMaterial.MaterialTypes DefaultFieldMaterialType { get; set; }

    public FieldMaterial.MaterialTypes FieldMaterialType => m_fieldMaterialType.Count > 0 ? m_fieldMaterialType[^1] : DefaultFieldMaterialType;

    public XAction<FieldMaterial.MaterialTypes> OnFieldMaterialChanged { get; } = new();

    /// <summary>The model's materials were replaced.</summary>
    public virtual void MaterialChanged() { }

    public void ConnectColliders()
    {
        BodyLinks.Clear();
        UtilCode.FindAllBodyLink(Owner, BodyLinks);
    }

    /// <summary>Where an effect of an attach type is placed.</summary>
    public SceneObject? GetEffectHelper(EffectAttachTypes type, LivingObject? target, SceneObject? targetLink, bool forceGetAwakeEffectHelper)
    {
        if (m_AwakenTransformEffectHelperGroup.Exists() && (forceGetAwakeEffectHelper || UtilCode.IsAwakenTransformation(target)) &&
            m_AwakenTransformEffectHelperGroup.Get(type, target, targetLink) is var transformed && transformed.Exists())
            return transformed;

        return m_effectHelperGroup.Exists() ? m_effectHelperGroup.Get(type, target, targetLink) : null;
    }

    public void ReconnectEffectHelperGroup()
    {
        if (m_effectHelperGroup.Exists())
            m_effectHelperGroup.UpdateEffectHelperGroup();
    }

    public void UpdateStateEffect() => Controllers?.StateController?.ResetEffects();

    public void ReloadAnimationClip()
    {
        Controllers.AnimationController.InitAnimation(allowLobbyAnimation: false);
        Controllers.ActiveSkillController.InitPreviewActiveSkill();
    }

    public void UnloadAnimation() => Controllers?.AnimationController?.DestroyAnimatorOverrideController();

    /// <summary>Keeps the model drawn at any distance.</summary>
    public void SetLODCullOff()
    {
        if (m_LODGroup.Exists() && m_LODGroup.Levels.Length > 0)
            m_LODGroup.Levels[^1].Height = NeverCulled;
    }

    /// <summary>An avatar looks the same at every distance from which it is seen.</summary>
    public void UseAvatarLods(SceneObject meshes)
    {
        foreach (var level in m_LODGroup.Exists() ? m_LODGroup.Levels : [])
            level.Visuals = [.. meshes.GetAllBelow<Visual>(inactiveToo: true)];
    }

    private void CacheComponents()
    {
        m_AudioSourceGroup = Owner.Get<AudioSourceGroup>();
        m_AudioSource = Owner.Get<SoundSource>();
        m_LODGroup = Owner.Get<LodGroup>();
        m_effectHelperGroup = Owner.Get<EffectHelperGroup>();
    }
}
