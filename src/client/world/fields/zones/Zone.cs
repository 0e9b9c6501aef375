using System.Numerics;
using Engine;

/// <summary>
/// A sphere of the map with the monsters that spawn in it. The player is inside from crossing the zone radius inwards until
/// crossing the wider chase radius outwards.
/// </summary>
public sealed partial class Zone : BObject, ITriggerListener
{
    public SphereCollider m_zoneCollider => Owner.Get<SphereCollider>()!;
    public SphereCollider m_chaseCollider;

    public ZoneData CurZoneData { get; private set; } = new();

    /// <summary>Set and cleared by the area.</summary>
    public Area? OwnerArea { get; set; }

    /// <summary>The zone is near the player, or has a field boss.</summary>
    public bool IsUpdateZone { get; set; }
    public bool IsPlayerInZone { get; private set; }
    public bool HadBattle { get; set; }

    /// <summary>The player is fighting this zone's boss.</summary>
    public bool IsBossBattle
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            OnBossBattleStateChangedEvent(value);
        }
    }

    public void SetZoneData(ZoneData zoneData)
    {
        CurZoneData = zoneData;
        m_zoneCollider.Radius = zoneData.ZoneRadius;
        m_chaseCollider.Radius = zoneData.ChaseRadius;
    }

    public void Show(bool show)
    {
        Owner.Active = show;
        if (FieldBossObject.Exists())
            FieldBossObject.SetActive(show);
    }

    /// <summary>Whoever stands in the zone enters it again.</summary>
    public void RefreshCollider()
    {
        m_zoneCollider.Enabled = false;
        m_zoneCollider.Enabled = true;
    }

    public bool IsIncludedInZoneRange(SceneObject targetObject) => Vector3.Distance(Owner.Position, targetObject.Position) < CurZoneData.ZoneRadius;

    public bool IsIncludedInChaseRange(SceneObject targetObject) => Vector3.Distance(Owner.Position, targetObject.Position) < CurZoneData.ChaseRadius;

    public static CharacterObject? IsPlayerCollider(Collider collider) =>
        collider.Owner.Tag == GameObjectTag.Player && collider.Owner.Get<CharacterObject>() is var character && character.Exists() && character.IsPlayer()
            ? character
            : null;

    public static BotObject? IsBotCollider(Collider collider) => collider.Owner.Tag == GameObjectTag.Bot ? collider.Owner.Get<BotObject>() : null;

    public void WhenEntered(Collider other)
    {
        if (!IsPlayerCollider(other).Exists())
        {
            OnBotEnter(IsBotCollider(other));
            return;
        }
        TakeIn();
    }

    public void OnPlayerEnter()
    {
        var player = CharacterManager.instance.Player;
        if (!player.Exists())
            return;

        ZoneManager.instance.AddPlayerZone(this);
        IsPlayerInZone = true;
        SendPlayerEnterPacket(player.CharacterData.CharacterNumber);
        m_eventHandler?.EnterZone();
        QuestManager.instance.OnEnterZone(CurZoneData.ID);
        OnZoneStateChanged();
        if (FieldManager.instance.AllowFieldBossBattle && SceneManager.instance.IsBattleFieldScene())
            UI_SystemMessage.Show(TextEnum.ZoneManager_13010058, playTime: 5);
    }

    public void OnPlayerExit()
    {
        var player = CharacterManager.instance.Player;
        if (!player.Exists())
            return;

        ZoneManager.instance.DelPlayerZone(this);
        PacketFlow.Send_CS_CharacterRegion(player.CharacterData.CharacterNumber, E_REGION_TYPE.ZONE, CurZoneData.ID, E_REGION_ACTION.EXIT);
        IsPlayerInZone = false;
        OnZoneStateChanged();
    }

    public void SendPlayerEnterPacket(long characterNumber)
    {
        if (IsPlayerInZone)
            PacketFlow.Send_CS_CharacterRegion(characterNumber, E_REGION_TYPE.ZONE, CurZoneData.ID, E_REGION_ACTION.ENTER);
    }

    public void OnBotEnter(BotObject? bot)
    {
        if (!bot.Exists())
            return;

        PacketFlow.Send_CS_BotRegion(bot.OwnerCharacterNumber, bot.ActorID, E_REGION_TYPE.ZONE, CurZoneData.ID, E_REGION_ACTION.ENTER);
        bot.Zone = this;
        m_eventHandler?.EnterZone();
    }

    public void OnBotExit(BotObject? bot)
    {
        if (!bot.Exists())
            return;

        PacketFlow.Send_CS_BotRegion(bot.OwnerCharacterNumber, bot.ActorID, E_REGION_TYPE.ZONE, CurZoneData.ID, E_REGION_ACTION.EXIT);
        bot.Zone = null;
    }

    public void OnEnterViewAgent() => IsUpdateZone = true;

    public void OnExitViewAgent() => IsUpdateZone = FieldBossObject.Exists();

    /// <summary>Whoever strikes its field boss at the edge is inside, too: others have drawn it there, they have called him, or he has stood up where he fell.</summary>
    public void UpdateZoneState()
    {
        if (!IsPlayerInZone && FieldBossObject.Exists() && CanBeFought(FieldBossObject) && IsPlayerStriking(FieldBossObject))
            TakeIn();
        else
            OnZoneStateChanged();
    }

    public void OnZoneStateChanged()
    {
        var field = FieldManager.instance;

        // The zone of an earlier hour's boss, dead since, has no say.
        if (FieldBossObject.Exists() && FieldBossObject == field.FieldBoss
            && (!field.IsFieldBossOpenState || !field.IsPlayerStayInFieldBossOpenScene || field.IsHostileFieldBoss(FieldBossObject)))
            field.AllowFieldBossBattle = (IsPlayerInZone || HasComeToPlayer(FieldBossObject)) && CanBeFought(FieldBossObject);
        if (BossObject.Exists())
            IsBossBattle = IsPlayerInZone && CanBeFought(BossObject) && (IsBossBattle || IsPlayerEngaging(BossObject));
    }

    public void OnBossBattleStateChangedEvent(bool isBossBattle)
    {
        FieldManager.instance.EnableTraceBoss = !isBossBattle && ConflictManager.instance.IsConflictBossEnabled;
        if (CharacterManager.instance.Player is var player && player.Exists() && player.Controllers.BController is PlayerController controller)
            controller.UpdateTopGaugeUI();
    }

    private void TakeIn()
    {
        OnPlayerEnter();
        FieldManager.instance.OnPlayerEnterZone(this);
    }

    private static bool CanBeFought(MonsterObject boss) => boss.IsLive && !boss.IsDie();

    /// <summary>A raid's boss goes after the players, also to where one comes in who has never been in its zone. He is rid of it farther off than it found him.</summary>
    private bool HasComeToPlayer(MonsterObject boss) =>
        SceneManager.instance.IsRaidTypeScene() && CharacterManager.instance.Player is var player && player.Exists()
        && Vector3.Distance(boss.Owner.Position, player.Owner.Position) < (FieldManager.instance.AllowFieldBossBattle ? CurZoneData.ChaseRadius : CurZoneData.ZoneRadius);

    private bool IsPlayerEngaging(MonsterObject boss) =>
        CharacterManager.instance.Player is var player && player.Exists() && IsIncludedInZoneRange(player.Owner) || IsPlayerStriking(boss);

    private bool IsPlayerStriking(MonsterObject boss) => CharacterManager.instance.Player is var player && !LivingObject.IsNullOrDie(player)
        && IsIncludedInChaseRange(player.Owner) && player.Controllers.BController.m_attackTarget == boss;
}
