using System.Numerics;
using Engine;

/// <summary>A fighter without a player: a companion, an escort or a guard.</summary>
public sealed class BotObject : LivingObject
{
    /// <summary>A hit on a bot never counts as one that only the server knew of.</summary>
    private const int NotFromServer = -1;

    public BotObjectData BotData => (BotObjectData)LivingData;

    public Zone? Zone { get; set; }

    /// <summary>Its model is there, or on its way.</summary>
    public bool IsFullyLoaded { get; private set; }

    public RimEffectPropertyAdapter? HitEffectAdapter
    {
        get
        {
            if (!field.Exists() && Owner.FindPath(MonsterObject.MeshPath) is var meshes && meshes.Exists())
                field = meshes.GetOrAddComponent<RimEffectPropertyAdapter>();
            return field;
        }
        set;
    }

    public override LivingObjectTypes LivingObjectType => LivingObjectTypes.Bot;
    public override UserTypes UserType => UserTypes.NonUser;
    public override E_REALM Realm => (E_REALM)BotData.Record.Realm;
    public override string Name => (LivingData as BotObjectData)?.Name ?? base.Name;

    /// <summary>It goes with the player or with his party. A guard of the field does not, though the player's client may run its AI.</summary>
    public bool IsPlayerCompanion => PartyManager.instance.IsPlayerSquadMember(this) || CharacterManager.instance.IsPlayerNumber(OwnerCharacterNumber)
        && (Controllers.BController is not BotController { IsPatrolType: true } || PlayerController.TryGetCurrent(out var player) && player.IsEscorting(this));

    public override bool IsInPlayerSquad() => PartyManager.instance.PlayerSquad is { } squad && squad.GetPartyBot(ActorID).Exists();

    public override void InitData(LivingObjectData data, bool updateChangeLevel)
    {
        base.InitData(data, updateChangeLevel);
        Owner.LocalScale = new Vector3(BotData.Record.AppearanceScale);
    }

    public override void OnSpawn()
    {
        base.OnSpawn();
        if (BotData.Record.CreateEffect is { Length: > 0 } effect)
            EffectManager.instance.CreateEffectAsync(effect, this, Owner, CreateOptions.None, null, LOAD_PRIORITY.EFFECT);
    }

    public override void OnHit(LivingObject? attackerObject, float damage, int fromServer) => base.OnHit(attackerObject, damage, NotFromServer);

    public bool FullyLoad()
    {
        if (!IsFullyLoaded && BotData.Record.AppearanceType == global::BotData.AppearanceTypes.Character)
            BotManager.instance.AsyncCreateAvatarBotObject(this);
        return IsFullyLoaded = true;
    }

    public void UpdateBot() => ChangeActiveInCamp();

    /// <summary>In his camp a player sees no bots of others. A guard has no owner yet when he comes in.</summary>
    public void ChangeActiveInCamp()
    {
        if (PartyManager.instance is var party && party.Exists() && CharacterManager.instance.Player is var player && player.Exists())
            Owner.Active = OwnerCharacterNumber == 0 || IsPlayerOwnerObject() || party.IsPlayerSquadMember(this) || !player.IsInCamp;
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        Owner.Tag = GameObjectTag.Bot;
    }

    protected override void WhenStarted()
    {
        base.WhenStarted();
        if (Owner.Get<NavigationAgent>() is var agent && !agent.Exists())
            return;

        // Off and on again seats it on the mesh where it stands now.
        agent.Enabled = false;
        agent.Enabled = true;
    }
}
