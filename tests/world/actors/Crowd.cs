using System.Numerics;
using Brask;
using Brask.DataTypes;
using BNLib;
using Engine;
using Server;

namespace Tests;

/// <summary>
/// The real client with its play screen, among other players of all classes and a monster for every three of them. What they
/// do arrives as prepared bytes; nothing is drawn, no power is saved, and the villagers keep silent.
/// </summary>
public sealed class Crowd : IDisposable
{
    public const int FramesPerSecond = (int)(1 / Frame);

    private const int PlayersPerMonster = 3, FirstMonsterId = 5000;

    /// <summary>A move is reported five times a second, a blow every 0.8 s; after one round it all repeats.</summary>
    private const int FramesPerMove = 8, FramesPerBlow = 32, FramesPerRound = 320;
    private const double Frame = 0.025;

    private static readonly E_CHARACTER_INDEX[] Classes =
    [
        E_CHARACTER_INDEX.WARRIOR, E_CHARACTER_INDEX.MAGE, E_CHARACTER_INDEX.ARCHER,
        E_CHARACTER_INDEX.GUARDIAN, E_CHARACTER_INDEX.TITAN, E_CHARACTER_INDEX.BLADER,
    ];

    private readonly Walk walk = Walk.InField(new() { Level = 20, Position = new(0, 0.3f, -26) }, WalkSetup.Unseen);
    private readonly List<LivingObject> actors = [];
    private readonly List<(ushort Id, byte[] Bytes)>[] script = [.. Enumerable.Range(0, FramesPerRound).Select(static _ => new List<(ushort, byte[])>())];
    private int frame, made;

    /// <summary>They all stand around it.</summary>
    private Vector3 square = new(0, 0.3f, -26);
    private bool isInRaid;
    private ConflictData? conflict;

    public Crowd()
    {
        List<NPCObject> villagers = [];
        Loaded.All(villagers);
        foreach (var villager in villagers)
            villager.Enabled = false;
        GameApp.instance.PowerManager.AllowReduce = false;
    }

    public Walk Walk => walk;

    public IReadOnlyList<LivingObject> Actors => actors;

    /// <summary>Each walks a circle of its own size.</summary>
    public void Walk100() => Play(100, (actor, index, frame) => frame % FramesPerMove != index % FramesPerMove ? [] :
    [
        new SC_ActorMove
        {
            actorId = actor.ActorID,
            pos = OnCircle(index, frame).ToPos3D(),
            posTarget = OnCircle(index, frame + 3 * FramesPerMove).ToPos3D(),
        },
    ]);

    /// <summary>Each of the players gets a pet, of all kinds and grades in turn.</summary>
    public void WalkPets()
    {
        Walk100();
        var kinds = TableSources.Read<PetInfoData>(new WalkSetup().Tables, "TBL_PET_INFO");
        foreach (var (index, player) in actors.OfType<CharacterObject>().Index())
        {
            PacketFlow_Item.SC_CharacterPetWalkIngSetHost(new()
            {
                charNo = player.CharacterData.CharacterNumber,
                visible = [1],
                invenItemArr = [new() { itemSerial = index + 1, dwItemIndex = (uint)kinds[index % kinds.Count].ItemIndex }],
            });
        }
        walk.Await(() => actors.OfType<CharacterObject>().All(static player => player.PetObject.Exists()), "their pets");
        Walk100();
    }

    public void Stand(int count) => Play(count, static (_, _, _) => []);

    /// <summary>Every three players stand around a monster and trade blows with it.</summary>
    public void Fight(int count) => Play(count, (actor, index, frame) =>
    {
        var target = actors[actor.IsMob ? index + 1 : index - index % (PlayersPerMonster + 1)];
        return ((frame + index) % FramesPerBlow) switch
        {
            0 => [Swing(actor, target)],
            10 => [new SC_ActorAttack { attackerActorId = actor.ActorID, victimActorId = target.ActorID, damage = 7, remainHp = (uint)(50 + frame % 40) }],
            _ => [],
        };
    });

    /// <summary>Leads the player to a party raid. A new crowd comes with the next fight, and the server tells the scores each second.</summary>
    public void EnterRaid()
    {
        actors.Clear();
        var list = walk.Open<UI_DungeonPartyRaid>(UI_MenuArena.MenuTypes.PartyRaid);
        walk.StepSeconds(1);
        walk.Press(Walk.Row(list.m_ScrollView, 0));
        walk.Await<UI_DungeonPartyRaidEnter>();
        walk.StepSeconds(1);
        walk.Press("ButtonPartyAuto");
        walk.Await(static () => FieldManager.instance.PartyRaidController is { IsStarted: true, FieldState: FIELD_STATE.PARTY_RAID_PLAY }, "the raid");
        walk.StepSeconds(2);
        StopCompanions();
        // So would he.
        QuestManager.instance.ClearUserTargetQuest();
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Manual;
        walk.StepSeconds(2);
        (square, isInRaid) = (walk.Player.Owner.Position, true);
    }

    /// <summary>They would look for enemies and fight.</summary>
    private static void StopCompanions()
    {
        List<BotObject> companions = [];
        Loaded.All(companions);
        Assert.NotEmpty(companions);
        foreach (var companion in companions)
            companion.Controllers.BController.Enabled = false;
    }

    /// <summary>Leads the player to the ground of a conflict. A new crowd comes with the next fight, and the server tells the score each second.</summary>
    public void EnterConflict()
    {
        actors.Clear();
        conflict = ConflictDataTable.instance.GetAll().First(static row => row.Type == E_FIELD_CONFLICT.BASE_CONQUEST);
        SceneManager.instance.GoToNextScene(conflict.MapIndex, partyMatch: false);
        walk.AwaitMap(conflict.MapIndex);
        walk.StepSeconds(2);
        walk.Player.Controllers.BController.API_SetPosition(square = new(0, 0.5f, 6));
        walk.StepSeconds(2);
    }

    /// <summary>Leads the player into a castle under siege, with its gates, weapons and guards. A new crowd comes with the next fight.</summary>
    public void EnterSiege()
    {
        actors.Clear();
        SiegeWalks.Defend(walk);
        walk.Await(static () => SiegeManager.instance.CurrentSiegeState == FIELD_STATE.SIEGE_WAR_PLAYING, "the siege");
        walk.StepSeconds(2);
        square = walk.Player.Owner.Position;
    }

    /// <summary>One frame of the client alone.</summary>
    public void Step()
    {
        var session = NetworkManager.instance.GameServerConnector!.Session!;
        foreach (var (id, bytes) in script[frame++ % FramesPerRound])
            session.Actor!.PushPacket(session, id, bytes);
        DisconnectHandler.instance.OnLatencyUpdate(0);
        walk.StepClient(Frame);
    }

    /// <summary>What each frame of a round allocates on the main thread.</summary>
    public long[] MeasureRound()
    {
        var frames = new long[FramesPerRound];
        for (var i = 0; i < frames.Length; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            Step();
            frames[i] = GC.GetAllocatedBytesForCurrentThread() - before;
            // Sent messages are used again once they are out.
            walk.AwaitMessages();
        }
        return frames;
    }

    public void Dispose() => walk.Dispose();

    private Vector3 OnCircle(int index, int frame)
    {
        var (sin, cos) = MathF.SinCos(index + frame * MathF.Tau / FramesPerRound);
        return square + new Vector3(sin, 0, cos) * (4 + index % 5);
    }

    private Vector3 PlaceInFight(int index)
    {
        var (group, member) = Math.DivRem(index, PlayersPerMonster + 1);
        var (sin, cos) = MathF.SinCos(member * MathF.Tau / PlayersPerMonster);
        return square + new Vector3(group % 7 * 3 - 9, 0, group / 7 * 3 - 6) + (member == 0 ? Vector3.Zero : new Vector3(sin, 0, cos) * 1.2f);
    }

    private static Packet Swing(LivingObject attacker, LivingObject target)
    {
        if (attacker is not CharacterObject player)
            return new SC_ActorClientState { actorId = attacker.ActorID, clientState = (int)AIStateTypes.Attack };

        var position = player.Owner.Position;
        var action = CustomPacket.PlayerActionToActor(
            player.CharacterData.CharacterNumber, AIStateTypes.Attack, target.ActorID, Vector3.Normalize(target.Owner.Position - position), position, AIStateTypes.None);
        return new CS_RelayAll { dataLen = (ushort)action.Offset, data = action.Buffer };
    }

    private static (ushort, byte[]) Prepare(Packet message)
    {
        var bytes = new byte[PacketBuffer.BUFFER_SIZE];
        return (message.Id, bytes[..PacketMaker.Serialize(message, bytes)]);
    }

    /// <summary>Writes the script, and plays it until every pool and buffer has its size.</summary>
    private void Play(int count, Func<LivingObject, int, int, Packet[]> messagesOf)
    {
        GrowTo(count);
        foreach (var (index, actor) in actors.Index())
            actor.Controllers.BController.SetPositionFromServer(PlaceInFight(index).ToPos3D(), PlaceInFight(index).ToPos3D(), syncServerPos: true);
        foreach (var (at, messages) in script.Index())
        {
            messages.Clear();
            messages.AddRange(actors.SelectMany((actor, index) => messagesOf(actor, index, at)).Select(Prepare));
            if (isInRaid && at % FramesPerSecond == 0)
                messages.Add(Prepare(DescribeRaid()));
            if (conflict is not null && at % FramesPerSecond == 0)
                messages.Add(Prepare(DescribeConflict(conflict, at / FramesPerSecond)));
        }
        for (frame = 0; frame < 4 * FramesPerRound;)
            Step();
    }

    private SC_PartyRaidStatusNotify DescribeRaid() => new()
    {
        fieldState = FIELD_STATE.PARTY_RAID_PLAY,
        reaminTime = 100_000,
        partyRaidPlayerData =
        [
            .. actors.OfType<CharacterObject>().Select(static other => other.CharacterData.CharacterNumber).Append(walk.Player.CharacterData.CharacterNumber)
                .Select(static number => new PartyRaidPlayerData { charNo = (ulong)number, attackDamageAmount = 500, score = 500 }),
        ],
    };

    private SC_ConflictFieldNoti DescribeConflict(ConflictData row, int second)
    {
        var stats = actors.OfType<CharacterObject>().Index().ToLookup(static other => other.Item.Realm, static other => new ConflictStat
        {
            realm = other.Item.Realm,
            characterIndex = other.Item.CharacterData.CharacterTableIndex,
            charNo = other.Item.CharacterData.CharacterNumber,
            userNick = other.Item.CharacterData.CharacterNick,
            killCount = (short)other.Index,
            orderNoTotal = (byte)(other.Index + 1),
        });
        return new()
        {
            conflictIndex = row.Index,
            eventState = E_CONFLICT_EVENT_STATE.IN_PROGRESS,
            remainedSeconds = 600 - second,
            pointOfTarsk = second,
            pointOfHollin = second / 2,
            tarskStats = [.. stats[E_REALM.TARSK]],
            hollinStats = [.. stats[E_REALM.HOLLIN]],
            baseConquestStats =
            [
                .. AreaManager.instance.AreaList.FindAll(static area => area.Type == AreaTypes.B_Conquest).Select(area => new BaseConquestStat
                {
                    areaIndex = row.MapIndex * SceneManager.SERVER_SCENEID_BASE_NUMBER + area.AreaData.ID,
                    ownRealm = E_REALM.NEUTRAL,
                    progress = second * 500,
                }),
            ],
        };
    }

    private void GrowTo(int count)
    {
        while (actors.Count < count)
            actors.Add(actors.Count % (PlayersPerMonster + 1) == 0 ? NewMonster(actors.Count) : NewPlayer(actors.Count));
        walk.Await(() => actors.OfType<CharacterObject>().All(static other => other.m_enabledParts), "their models");
    }

    private static MonsterObject NewMonster(int index)
    {
        // No field bosses: each of their steps shakes the camera.
        var kinds = TableSources.Read<MonsterRawDataRecord>(new WalkSetup().Tables, "TBL_MOB").FindAll(static kind => kind.Type == E_MOB_TYPE.MONSTER);
        var monster = MonsterManager.instance.CreateMonster(kinds[index % 7].Index, null, isPreview: false)!;
        monster.SetActorID((uint)(FirstMonsterId + index));
        ActorManager.instance.Add(monster);
        monster.OnSpawn();
        return monster;
    }

    /// <summary>As the server describes a character of its class, with gear and skills.</summary>
    private CharacterObject NewPlayer(int index)
    {
        var name = $"P{made++}";
        var number = walk.Server.Give(new() { Serial = name, Name = name, Class = Classes[index % Classes.Length], Level = 7 });
        var info = walk.Server.Run(world =>
        {
            var character = world.Accounts.CharactersOf(world.Accounts.Find(name)!)[0];
            var host = world.Players[0].Actor!.Host;
            (host.Rules as SiegeRun)?.PartyOf(world.Players[0].Character).Fighters.Add(character);
            var actor = new PlayerActor(host, new Player(world, null!, null!) { Selected = character }) { Position = square.ToPos3D() };
            actor.Health = actor.MaxHealth;
            return actor.Describe();
        });
        PacketFlow_Actor.SC_ActorSpawned(new() { actorInfo = info });
        var other = CharacterManager.instance.GetCharacterObject(number)!;
        other.AsyncCreateCharacterObject();
        return other;
    }
}
