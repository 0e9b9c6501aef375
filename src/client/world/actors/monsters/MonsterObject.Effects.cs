/*
 * Drives a monster's look through one material adapter, which is found on the model's mesh and
 * then cached. Enabling the monster runs FadeIn, and for a unique monster the end of that fade
 * starts the fury glow. IsFuryEffect records whether the glow is on. After a change of model
 * ResetEffectAdapter has to run, as it drops the cached adapter and the flag together.
 */
using Engine;

// Fading in, the glow of fury, and the effect of a spawn. A model without the mesh child shows none of the first two.
public partial class MonsterObject
{
    public const string MeshPath = "Object/Model/SkinnedMesh";

    private const float FadeInSeconds = 0.5f, Opaque = 0.9f;
    private const float FuryRimPower = 2, FuryFadeOutSeconds = 1;
    private const int UniqueColorRow = 1;

    /// <summary>It lasts, so the colours below it have to show.</summary>
    private const float FuryBrightness = 0.3f;

    private MonsterEffectPropertyAdapter? m_monsterEffectPropertyAdapter;

    public bool IsFuryEffect { get; private set; }

    public MonsterEffectPropertyAdapter? MonsterEffectAdapter
    {
        get
        {
            // The search is repeated while no adapter exists, so a mesh that appears later is
            // still found.
            if (!m_monsterEffectPropertyAdapter.Exists() && Owner.FindPath(MeshPath) is var mesh && mesh.Exists())
                m_monsterEffectPropertyAdapter = MonsterEffectPropertyAdapter.Of(mesh);
            return m_monsterEffectPropertyAdapter;
        }
    }

    /// <summary>
    /// MonsterData is null until InitData has run. The manager's switch is false until
    /// ClearMonsterPool has read the setting.
    /// </summary>
    private bool IsUnique => MonsterData is not null && MonsterManager.instance.IsUniqueObject(MonsterData.Record);

    public void InitEffectAdapter()
    {
        if (MonsterEffectAdapter is var adapter && adapter.Exists())
            adapter.ConnectMaterial();
    }

    /// <summary>After the model was replaced.</summary>
    public void ResetEffectAdapter()
    {
        // Cleared first, or the getter below could hand back the old model's adapter.
        m_monsterEffectPropertyAdapter = null;
        IsFuryEffect = false;
        if (MonsterEffectAdapter is var adapter && !adapter.Exists())
            return;

        adapter.ReconnectMaterial();
        adapter.crossFadeValue.destinationValue = Opaque;
    }

    public void StartSpawnEffect()
    {
        if (MonsterData.Record.CreateEffect is { Length: > 0 } effect)
            EffectManager.instance.CreateEffectAsync(effect, this, Owner, CreateOptions.None, null, LOAD_PRIORITY.EFFECT);
    }

    public void StartFuryEffect()
    {
        if (!IsUnique)
        {
            StartFuryEffect(3, 2);
            return;
        }

        var glow = UniqueMonsterColorDataTable.instance.GetItemFromPool(UniqueColorRow);
        // The colour is set before the glow begins to grow. The row's RimPower is passed on as
        // seconds; the strength reached is FuryRimPower, 2, for any monster.
        if (MonsterEffectAdapter is var adapter && adapter.Exists())
            adapter.rimColor.destinationValue = glow.Color;
        StartFuryEffect(glow.RimPower, glow.RimExponential);
    }

    /// <param name="power">The seconds over which the glow grows.</param>
    public void StartFuryEffect(float power, float exponential)
    {
        if (MonsterEffectAdapter is var adapter && !adapter.Exists())
            return;

        IsFuryEffect = true;
        adapter.RimBrightness = FuryBrightness;
        adapter.rimExponential.destinationValue = exponential;
        // Back to 0 first, so a repeated call grows the glow from nothing to 2 again.
        adapter.rimPower.destinationValue = 0;
        adapter.DORimEffect(FuryRimPower, power).Eased(Ease.OutQuad);
    }

    public void EndFuryEffect()
    {
        if (!m_monsterEffectPropertyAdapter.Exists() || !IsFuryEffect)
            return;

        // Cleared before the fade, because the callback reads it a second later: if fury has begun
        // again by then, the brightness stays 0.3 instead of returning to 1.
        IsFuryEffect = false;
        var adapter = m_monsterEffectPropertyAdapter;
        adapter.rimPower.destinationValue = FuryRimPower;

        // The flash of a hit is as bright again as before.
        adapter.DORimEffect(0, FuryFadeOutSeconds).Eased(Ease.InOutQuad).WhenComplete(() => adapter.RimBrightness = IsFuryEffect ? FuryBrightness : 1);
    }

    private void FadeIn()
    {
        if (MonsterEffectAdapter is var adapter && !adapter.Exists())
            return;

        adapter.FadeIn(FadeInSeconds).WhenComplete(() =>
        {
            if (IsUnique)
                StartFuryEffect();
        });
    }
}
