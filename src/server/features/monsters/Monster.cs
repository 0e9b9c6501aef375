namespace Server;

/// <summary>A monster of a map. It stays on its host while it is dead, and before its wave has come.</summary>
internal sealed class Monster : Actor
{
    public Monster(SpawnZone zone, MapObjectData place, MonsterRawDataRecord row) : base(zone.Host, (uint)place.ID)
    {
        (Zone, Place, Row) = (zone, place, row);
        var entry = Host.World.Tables.Find<MobPhaseData>(row.Index)?.EntryIndex;
        Phases = [.. Host.World.Tables.Rows<MobPhaseEntryData>().Where(phase => phase.EntryIndex == entry).OrderBy(phase => phase.Phase)];
        BaseStatus = Host.World.Get<Stats>().Of(row);
        Skills = [.. SkillsOf(row), .. Phases.SelectMany(SkillsOf)];
    }

    public SpawnZone Zone { get; }
    public MapObjectData Place { get; }
    public MonsterRawDataRecord Row { get; }
    public Pos3D Home => Place.Position.ToPos3D();
    public int FieldObjectIndex => Host.IndexOf(Place.ID);
    public override E_REALM Realm => (E_REALM)Row.Realm;
    public override bool IsAttackable => !RoamingNPCObject.IsMobTypeRoamingNPC(Row.Type);

    /// <summary>It stands still and thinks in no client: <see cref="Turrets"/> fire it.</summary>
    public bool IsTurret => Row.Type is E_MOB_TYPE.REALM_MONSTER_TARSK or E_MOB_TYPE.REALM_MONSTER_HOLLIN;

    /// <summary>The maps of all players on the host show where it is.</summary>
    public bool IsUnique => Row.UniqueType != 0;

    /// <summary>Clients forget the others beyond their view.</summary>
    public override bool IsShownTo(PlayerActor player) => !IsDead &&
        (Zone.Viewers.Contains(player) || IsUnique || Row.Type == E_MOB_TYPE.FIELD_BOSS || RoamingNPCObject.IsMobTypeRoamingNPC(Row.Type));

    public MobPhaseEntryData[] Phases { get; }
    public MobPhaseEntryData? Phase { get; set; }

    public PlayerActor? Owner { get; set; }
    public override PlayerActor? Controller => Owner;

    /// <summary>Whom it fights.</summary>
    public Actor? Target { get; set; }

    /// <summary>Who is in its fight, with the damage that each has dealt.</summary>
    public Dictionary<Actor, uint> Threat { get; } = [];

    /// <summary>Whom it has felled. As long as one of them may go on with the fight, it keeps its wounds.</summary>
    public List<PlayerActor> Fallen { get; } = [];

    /// <summary>Where it walks to. Clients find the way; here it is taken to be straight.</summary>
    public Pos3D Destination { get; set; }

    public DateTime NextOrder { get; set; }

    /// <summary>Of a turret.</summary>
    public DateTime NextShot { get; set; }

    /// <summary>It has given up a fight, and notices nobody until it is home.</summary>
    public bool IsReturning { get; set; }

    public override Combatant AsCombatant() => AsCombatant(LivingObjectTypes.Monster) with
    {
        Monster = new MonsterTraits(
            Row.Type, Row.UserAppearanceMonsterIndex, Row.AttributeOptionType, Row.OptimalAttackLower, Row.OptimalAttackUpper,
            Row.OptimalDefenceLower, Row.OptimalDefenceUpper, Row.AttributeOptimalAtkLower, Row.AttributeOptimalAtkUpper),
    };

    public override ActorInfo Describe()
    {
        var (owner, idle, entry, phase) = (Owner?.Character.Number ?? 0, (int)AIStateTypes.Idle, Phase?.EntryIndex ?? 0, Phase?.Phase ?? 0);
        return Row.Type != E_MOB_TYPE.FIELD_BOSS
            ? Describe(ActorInfo.Type.MOB, new MobActorInfo
            {
                fieldObjIndex = FieldObjectIndex,
                ownerUser = owner,
                mobIndex = Row.Index,
                clientState = idle,
                phaseEntryIndex = entry,
                phaseNo = phase,
            })
            : Describe(ActorInfo.Type.FIELD_BOSS, new FieldBossActorInfo
            {
                fieldObjIndex = FieldObjectIndex,
                ownerUser = owner,
                mobIndex = Row.Index,
                clientState = idle,
                phaseEntryIndex = entry,
                phaseNo = phase,
                isBattleState = Target is not null,
            });
    }

    /// <summary>Its basic attack and the skills of its present phase.</summary>
    public IEnumerable<SkillLevelData> UsableLevels() => Server.Skills
        .FirstLevels(Phase is null ? [Row.Attack01, .. SlotsOf(Row)] : [Phase.Attack01, .. SlotsOf(Phase)])
        .Select(level => Host.World.Tables.Find<SkillLevelData>(level)).OfType<SkillLevelData>();

    /// <summary>The state in which a client plays the skill.</summary>
    public AIStateTypes StateOf(int skill) => (Phase is null ? SlotsOf(Row) : SlotsOf(Phase)).IndexOf(skill) is >= 0 and var slot
        ? AIStateTypes.Skill01 + slot
        : AIStateTypes.Attack;

    private static int[] SlotsOf(MonsterRawDataRecord row) =>
    [
        row.Skill01, row.Skill02, row.Skill03, row.Skill04, row.Skill05, row.Skill06, row.Skill07, row.Skill08, row.Skill09, row.Skill10,
        row.SpecialSkill1, row.SpecialSkill2,
    ];

    private static int[] SlotsOf(MobPhaseEntryData row) =>
    [
        row.Skill01, row.Skill02, row.Skill03, row.Skill04, row.Skill05, row.Skill06, row.Skill07, row.Skill08, row.Skill09, row.Skill10,
        row.SpecialSkill1, row.SpecialSkill2,
    ];

    private static IEnumerable<int> SkillsOf(MonsterRawDataRecord row) =>
        Server.Skills.FirstLevels([row.Attack01, row.Attack02, row.Attack03, row.Attack04, row.IntroSkill, row.SkillFury, .. SlotsOf(row)]);

    private static IEnumerable<int> SkillsOf(MobPhaseEntryData row) =>
        Server.Skills.FirstLevels([row.Attack01, row.Attack02, row.Attack03, row.Attack04, row.IntroSkill, row.SkillFury, .. SlotsOf(row)]);
}
