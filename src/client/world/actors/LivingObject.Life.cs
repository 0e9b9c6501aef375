using Engine;

// Spawning, hits, healing, death and leaving.
public abstract partial class LivingObject
{
    /// <summary>The damage of a hit was decided by the server alone, so no client has shown it yet.</summary>
    private const int DecidedByServer = 1;

    public XAction<LivingObject> OnSpawnEvent { get; } = new();
    public XAction<LivingObject> OnDeadEvent { get; } = new();

    /// <summary>With the maximum health, then the present one.</summary>
    public XAction<LivingObject, float, float> OnHPChanged { get; } = new();

    public virtual void OnSpawn() => OnSpawnEvent.DoEach(this);

    public virtual void OnLeave() { }

    /// <summary>The actor became the player's target, or stopped being it.</summary>
    public virtual void OnPlayerTarget(bool isTarget) { }

    public virtual void ApplyBuff(int index) { }

    /// <summary>The server reports a hit. Hits that this client worked out itself were shown when they landed.</summary>
    public virtual void OnHit(LivingObject? attackerObject, float damage, int fromServer)
    {
        if (!attackerObject.Exists())
            return;

        var byPlayer = IsPlayerOrHisVehicle(attackerObject);
        var shownAlready = byPlayer || attackerObject.Controllers?.LivingObjectUtilityController.IsPlayerOwnerMonster() == true;
        if (fromServer == DecidedByServer || !shownAlready)
            EffectManager.instance.CreateEffectDamage(damage, attackerObject, this, null, UI_Damage.EffectType.NONE);

        if (LivingObjectUtilityController.IsNetworkPlayer(attackerObject))
            FlashHit();
    }

    /// <summary>Lights the model up for a moment.</summary>
    public void FlashHit()
    {
        if (Controllers?.AnimationEventControllerEffect is var effects && effects.Exists() && effects.Owner.IsLive)
            effects.OnKnockStart();
    }

    public virtual bool IsShowHealEffect() => false;

    public virtual void OnHealed(uint inCurrentHP, bool inShowEffect) =>
        OnHealed(inCurrentHP, unchecked(inCurrentHP - (uint)(int)LivingData.Health.Value), inShowEffect);

    public virtual void OnHealed(uint inCurrentHP, uint inHealedAmount, bool inShowEffect)
    {
        LivingData.Health.Value = inCurrentHP;
        if (inHealedAmount != 0 && inShowEffect && IsShowHealEffect())
            EffectManager.instance.CreateEffectDamage(inHealedAmount, null, this, null, UI_Damage.EffectType.Heal);
    }

    public virtual void OnDead(LivingObject? killerObject)
    {
        Controllers?.LivingObjectUtilityController.SetAiState(AIStateTypes.Die);
        Halt();
        MapAnnounceTable.instance.OnDead(killerObject, this);
        OnDeadEvent.DoEach(this);
    }

    /// <summary>Ends what it was about to do, and its passive skills.</summary>
    protected void Halt()
    {
        Controllers?.PassiveSkillController?.Skills.Clear();
        Controllers?.NavigationController?.StopNavigation();
        Controllers?.NavigationController?.ClearNavigationSearchInfo();
    }

    private static bool IsPlayerOrHisVehicle(LivingObject actor) =>
        actor == CharacterManager.instance.Player ||
        (ControllableObjectManager.instance is var vehicles && vehicles.Exists() && actor == vehicles.PlayerControllableObject);
}
