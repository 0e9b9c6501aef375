/*
 * Gives a place on the map its effect, and lets that effect show who holds a base. ConflictObject
 * asks its row, at the start and at each change of the conflict's state, which effect is wanted,
 * and replaces the old one only when the answer differs. When the effect has loaded, it is told
 * its place and OnEffectCreated is raised; from then on others can reach it through
 * ConflictEffect.
 */
using System.Numerics;
using Engine;

/// <summary>Shows the effect of its row as long as the conflict asks for it.</summary>
public sealed class ConflictObject : Component
{
    private const CreateOptions Options = CreateOptions.Link | CreateOptions.IgnoreConfig | CreateOptions.EnsureCreation | CreateOptions.CreateRequest;

    private EffectObjectRequest? m_CurrentEffectLoadRequest;
    /// <summary>
    /// What was asked for last, set before loading ends, so a further change of state with the same
    /// answer does not load the effect twice.
    /// </summary>
    private string? m_shown;

    public ConflictObjectData ConflictObjectData { get; private set; } = new();

    /// <summary>Null while nothing is shown, and for an effect that follows nobody.</summary>
    public ConflictEffect? ConflictEffect { get; private set; }

    public XAction<ConflictObject> OnEffectCreated { get; } = new();

    /// <summary>
    /// Has to come before WhenStarted: the empty row that is here until then has type None and
    /// wants no effect, and Init does not ask again.
    /// </summary>
    public void Init(ConflictObjectData row) => ConflictObjectData = row;

    protected override void WhenStarted()
    {
        var conflict = ConflictManager.instance;
        conflict.OnConflictStateChanaged.Add(OnConflictStateChanaged);
        // The event tells only of changes, so a conflict already under way is taken up here.
        OnConflictStateChanaged(conflict.CurrentConflictType, conflict.CurrentConflictStateType);
    }

    protected override void WhenDestroyed() => ConflictManager.instance.OnConflictStateChanaged.Remove(OnConflictStateChanaged);

    private void OnConflictStateChanaged(E_FIELD_CONFLICT type, E_CONFLICT_EVENT_STATE state)
    {
        var wanted = ConflictObjectData.GetNeedEffectTemplateName(type, state);
        if (wanted == m_shown)
            return;

        var player = CharacterManager.instance.Player;
        EffectManager.instance.RemoveUsing(m_CurrentEffectLoadRequest, player);
        (m_CurrentEffectLoadRequest, ConflictEffect, m_shown) = (null, null, wanted);
        if (string.IsNullOrEmpty(wanted))
            return;

        var param = new EffectCreateParam(wanted, player, Owner).SetOffset(Vector3.Zero, Quaternion.Identity, Owner.LocalScale);
        m_CurrentEffectLoadRequest = EffectManager.instance.CreateEffectAsync(param.SetOption(Options).SetOnComplete(OnLoadCompleteCallback, LOAD_PRIORITY.EFFECT));
    }

    private void OnLoadCompleteCallback(string name, Effect? effect, EffectCreateParam param)
    {
        ConflictEffect = effect.Exists() ? effect.Owner.Get<ConflictEffect>() : null;
        if (!effect.Exists())
            return;
        if (ConflictEffect.Exists())
            ConflictEffect.SetConflictObject(this);
        // Raised for an effect without a ConflictEffect component too, so listeners must expect
        // that property to be null.
        OnEffectCreated.DoEach(this);
    }
}

/// <summary>An effect that knows the place to which it belongs.</summary>
public class ConflictEffect : Component
{
    protected ConflictObject? m_ConflictObject { get; private set; }

    public void SetConflictObject(ConflictObject place) => m_ConflictObject = place;
}

/// <summary>Shows who holds a base: red for Tarsk, green for Hollin, the stronger the more it is theirs.</summary>
public sealed class ConflictBaseConquestEffect : ConflictEffect
{
    /// <summary>Each keeps its own alpha.</summary>
    public ShapeEmitter[] m_ChangeColorRenderers = [];
    public ParticleEmitter[] m_ChangeColorByParticleSystem = [];

    /// <summary>Shows the sign of whoever it leans to.</summary>
    public ShapeEmitter m_CurrRendererByRealm;
    public Sprite? m_MaterialByNeutral;
    public Sprite? m_MaterialByTarsk;
    public Sprite? m_MaterialByHollin;

    private float m_RealmRatio;

    /// <param name="ratio">Above 0 towards Tarsk, below towards Hollin.</param>
    public void SetRealmRatio(float ratio)
    {
        if (ratio == m_RealmRatio)
            return;
        m_RealmRatio = ratio;
        ApplyRealmRatio();
    }

    protected override void WhenEnabled()
    {
        m_RealmRatio = 0;
        // Called directly, because SetRealmRatio(0) would return early when the ratio is 0
        // already, and the colours would not be set.
        ApplyRealmRatio();
    }

    private void ApplyRealmRatio()
    {
        // At 0.5 the colour is (0.5, 0, 0), at -0.5 it is (0, 0.5, 0.25), and at 0 it is black.
        // The sign is the reverse of the gauge's head count, where Tarsk counts below zero.
        var (red, green) = (MathF.Max(m_RealmRatio, 0), MathF.Max(-m_RealmRatio, 0));
        foreach (var part in m_ChangeColorRenderers)
            part.Color = new Color(red, green, green / 2, part.Color.A);
        foreach (var particles in m_ChangeColorByParticleSystem)
            particles.Color = new Color(red, green, green / 2, 1);
        m_CurrRendererByRealm.Sprite = m_RealmRatio == 0 ? m_MaterialByNeutral : m_RealmRatio > 0 ? m_MaterialByTarsk : m_MaterialByHollin;
    }
}
