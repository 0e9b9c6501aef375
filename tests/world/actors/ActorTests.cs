/*
 * Tries the rules for actors in a field with a server beside the client: state changes, searches
 * for targets, odd messages and stats. Each test opens its own Walk and moves time on with Step
 * and Await. The first two take a monster from AwaitMonster as the second actor; the other two
 * join a ThinClient as another player, and act on the server's world through walk.Server.Run
 * before they look at what reached the client.
 */
using System.Numerics;
using Engine;
using Tests.Server;
using static AIStateTypes;

namespace Tests;

/// <summary>The rules that all actors share, tried on those of a real field.</summary>
public class ActorTests
{
    /// <summary>
    /// The tests count on the server giving the first number to a monster and the second to no
    /// actor.
    /// </summary>
    private const uint FirstMonster = 101, Nobody = 987_654;

    private static readonly Vector3 Camp = new(0, 0.3f, -26);

    [Fact]
    public void A_state_is_entered_only_when_the_rules_allow_it() => Walk.Run(StateChanges);

    [Fact]
    public void Searches_find_who_stands_in_their_shape() => Walk.Run(Searches);

    [Fact]
    public void Late_odd_and_repeated_messages_do_no_harm() => Walk.Run(OddMessages);

    [Fact]
    public void Health_and_strength_are_those_that_the_server_counts_with() => Walk.Run(ServerStats);

    private static void StateChanges()
    {
        using var walk = Walk.InField(new() { Level = 20, Position = Camp + new Vector3(0, 1, 12) }, WalkSetup.Unseen);
        var (player, monster) = (walk.Player, AwaitMonster(walk));
        // These are the player's locks; the rows with the monster take none.
        var locks = player.LivingData;

        // States that they have no motion for.
        walk.Expect("parameter BossShowUp");
        walk.Expect("parameter Sad");
        (LivingObject Actor, AIStateTypes From, Action? Lock, AIStateTypes Request, AIStateTypes Result)[] cases =
        [
            (player, Move, null, None, Idle),
            (player, Move, null, Count, Move),
            (player, Move, null, (AIStateTypes)(-1), Move),
            (player, KnockDown, null, Stun, KnockDown),
            (monster, KnockDown, null, Stun, Stun),
            (monster, Die, null, Hitten, Die),
            (monster, Die, null, BossShowUp, BossShowUp),
            (monster, Die, null, Respawn, Idle),
            (player, Idle, null, Skill01, Skill01),
            (player, Idle, null, Skill10, Idle),
            (player, Idle, () => player.Controllers.ActiveSkillController.SkillCoolDownTimeCurrent[1] = 0, Skill02, Idle),
            (player, Idle, () => locks.SkillLock.Lock(SkillLockType.Silence), Skill01, Idle),
            (player, Idle, () => locks.SkillLock.Lock(SkillLockType.Silence), Attack, Attack),
            (player, Idle, () => locks.AttackLock.Lock(AttackLockType.Silence), Attack, Idle),
            (player, Idle, () => locks.ActionLock.Lock(ActionLockType.Stun), Attack, Idle),
            (player, Idle, () => player.Controllers.BController.m_aiStateAfterDash = Dash, Dash, Idle),
        ];

        // Each row starts afresh: the locks are cleared, and Respawn brings back an actor that the
        // row before left dead, which would refuse most other states. The row's own lock is taken
        // only after the starting state is entered, so that it bears on the request alone. The
        // changed cool-down and the state after a dash are not reset, and stay for later rows.
        foreach (var (actor, from, takeLock, request, result) in cases)
        {
            var api = actor.Controllers.LivingObjectUtilityController;
            locks.SkillLock.Clear();
            locks.AttackLock.Clear();
            locks.ActionLock.Clear();
            api.SetAiState(Respawn);
            api.SetAiState(from);
            takeLock?.Invoke();
            api.SetAiState(request);
            // The starting state and the request are compared with themselves, only so that a
            // failure shows which row it was.
            Assert.Equal((from, request, result), (from, request, api.AIState));
        }

        // Two changes in one frame are announced once.
        List<(AIStateTypes, AIStateTypes)> heard = [];
        player.Controllers.BController.AIStateChanged.Add((_, entered, left) =>
        {
            heard.Add((entered, left));
            return false;
        });
        player.Controllers.LivingObjectUtilityController.SetAiState(Move);
        player.Controllers.LivingObjectUtilityController.SetAiState(Sad);
        walk.Step();
        // The state left is Move, the last one set before Sad, although he stood in Idle when the
        // frame's changes began.
        Assert.Equal([(Sad, Move)], heard);

        // Whether the model has such a motion or not, the state ends.
        walk.Await(() => !player.CompareAIState(Sad), seconds: 8);
    }

    private static void Searches()
    {
        const LivingObjectUtilityController.FindTargetOption Attackable = LivingObjectUtilityController.FindTargetOption.Attackable;
        const DecisionTargetTypes Enemy = DecisionTargetTypes.Enemy;

        using var walk = Walk.InField(new() { Position = Camp + new Vector3(0, 1, 12) }, WalkSetup.Unseen);
        var (player, monster) = (walk.Player.Owner, AwaitMonster(walk));
        var api = walk.Player.Controllers.LivingObjectUtilityController;
        // He is turned away from the world's axes, so that a search which ignored his own
        // direction would miss.
        player.WorldAngles = new(0, 90, 0);
        var here = player.Position;

        // Degrees to the right of straight ahead, metres, and what finds it: a ring of 2 to 4, a sector of 30 to each side, a box ahead.
        (float Angle, float Distance, bool Ring, bool Arc, bool Box)[] cases =
        [
            (0, 3, true, true, true),
            (0, 1, false, true, true),
            (34, 3, true, true, false),
            (-34, 3, true, true, false),
            (60, 3, true, false, false),
            (180, 3, true, false, false),
            (0, 6, false, false, false),
        ];
        foreach (var (angle, distance, ring, arc, box) in cases)
        {
            // At 34 degrees and 3 m the monster is four degrees outside the sector, about 0.2 m
            // from its edge, and must still be found; at 60 degrees it must not. For the box the
            // same place is 3 * sin 34 = 1.7 m to the side, too far for its width of 1. At 1 m it
            // is inside the ring's inner radius of 2.
            monster.Owner.Position = here + LivingObjectUtilityController.DirFromAngle(angle, player) * distance;
            Assert.Equal((angle, distance, ring, arc, box), (angle, distance,
                Has(api.FindLivingObjectsInSphere_Distance(here, 4, 2, Attackable, Enemy)),
                Has(api.FindLivingObjectsInArc(player, here, 30, 0, 4, 0, Attackable, Enemy)),
                Has(api.FindLivingObjectsInCube_Basic(Attackable, Enemy, null, here + player.Forward * 2, new(1, 2, 4), player.Rotation))));
        }

        // Well within the radius of 2, so that only its death can explain why it is not found. The
        // search then gives null, not an empty list.
        monster.Owner.Position = here + player.Forward;
        monster.OnDead(null);
        Assert.Null(api.FindLivingObjectsInSphere_Basic(here, 2, Attackable, Enemy));

        // Exactly one, so an actor listed twice fails as well; others in the list do not matter.
        bool Has(List<LivingObject>? found) => found?.Count(actor => actor == monster) == 1;
    }

    private static void OddMessages()
    {
        using var walk = Walk.InField(new() { Position = Camp }, WalkSetup.Unseen);
        using var client = new ThinClient();
        client.Play(walk.Server, new() { Serial = "other", Name = "Other", Position = Camp + Vector3.UnitX * 2 });
        walk.Await(static () => CharacterManager.instance.NetPlayers.Count > 0, "the other player", seconds: 10);
        var other = CharacterManager.instance.NetPlayers[0];

        // Whoever arrives tells first where the map's start is, without its height.
        var ground = other.Owner.Position.Y;
        other.Controllers.BController.API_SetPosition(other.Owner.Position with { Y = 0 }, Vector3.Zero);
        Assert.Equal(ground, other.Owner.Position.Y, 0.01f);
        walk.Await(() => other.m_enabledParts, "his model", seconds: 10);
        // The numbers are noted now, because the messages below destroy this object while its
        // number lives on in its successor.
        var (id, own) = (other.ActorID, walk.Player.ActorID);
        // The server's own description of him, as his client received it, serves below to let him
        // appear again.
        var record = client.Wait<SC_ActorSpawn>(spawn => spawn.actorInfo.actorId == id).actorInfo;

        // A recall ends where it leads to.
        other.Controllers.ReturnController!.BeginReturnState();
        Send(new SC_ActorWarp { actorId = id, warpedPos = record.pos });
        walk.Step(3);
        Assert.Equal(AIStateTypes.Idle, other.Controllers.BController.AIState);

        // First come messages that name an actor the client does not know, as attacker, victim or
        // both. Then he is removed and spawned again under the same number in one batch, so the
        // old object must give up the number before the new one takes it.
        Send(
            new SC_ActorMove { actorId = Nobody },
            new SC_ActorAttack { attackerActorId = Nobody, victimActorId = Nobody, damage = 1 },
            new SC_ActorAttack { attackerActorId = Nobody, victimActorId = own, damage = 1, remainHp = 5 },
            new SC_ActorDead { actorId = Nobody, killerActorId = own },
            new SC_ActorHeal { actorId = Nobody },
            new SC_ActorRemove { actorId = Nobody },
            new SC_ActorRemove { actorId = id },
            new SC_ActorSpawn { actorInfo = record });
        walk.Step(3);

        Assert.False(other.Exists());
        // The list of players and the register by number must agree on the one new object.
        Assert.Same(Assert.Single(CharacterManager.instance.NetPlayers), ActorManager.instance.Get(id));
        walk.Await(() => CharacterManager.instance.NetPlayers[0].m_enabledParts, "his model again", seconds: 10);
        // The removed player must have left this count, or it would be 2 by now.
        Assert.Equal(1, CharacterManager.instance.AsyncLoadedCharacterCount);

        // The messages go out through the hero's actor on the server, so this client receives them
        // although nothing of the kind happened in the server's world.
        void Send(params BNLib.Packet[] messages) => walk.Server.Run(world =>
        {
            foreach (var message in messages)
                world.Players.Single(player => player.Actor!.Id == own).Actor!.Send(message);
        });
    }

    private static void ServerStats()
    {
        const int AttackBuff = 560072;
        using var walk = Walk.InField(new() { Level = 60, GearLevel = 50 }, WalkSetup.Unseen);
        using var client = new ThinClient();
        client.Play(walk.Server, new() { Serial = "other", Name = "Other", Level = 60 });
        walk.Await(static () => CharacterManager.instance.NetPlayers.Count > 0, "the other player", seconds: 10);

        // What others read of his strength leaves out what wears off.
        var strength = walk.Server.Run(static world =>
        {
            // Players stand in the order they joined: 0 is the hero, 1 the thin client.
            var other = world.Players[1].Actor!;
            world.Get<States>().Apply(other, world.Tables.Find<StateData>(AttackBuff)!, other);
            // Read after the buff was applied and in the same run, so that the client's figure is
            // compared with the server's state of that moment.
            return (int)other.Status.totalAttackPoint;
        });
        walk.Step(3);
        Assert.Equal(strength, CharacterManager.instance.NetPlayers[0].CharacterData.TotalAttack);

        // Unhurt, the hero takes his armour off.
        var health = walk.Player.LivingData.Health;
        // As he is unhurt, his health also serves as his former maximum, against which the loss is
        // seen below.
        var (before, gear) = (health.Value, walk.Server.Run(static world => world.Players[0].Character.State<Outfit>().Worn().Gear));
        // A slot's place in the array is its number in the enum, and serial 0 empties it. The
        // message carries the whole set, so the other slots keep their serials.
        gear.snArr = [.. gear.snArr.Select(static (serial, slot) => slot == (int)E_CHARACTER_EQUIP_SLOT.TOP ? 0 : serial)];
        NetworkManager.instance.SendToGameServer(new CS_CharacterEquipSet { charNo = walk.Player.CharacterData.CharacterNumber, equipPreset = gear });
        walk.Await(() => walk.Player.LivingData.MaxHealth.Value < before, "the loss", seconds: 10);
        walk.Step(3);
        // The maximum has fallen below the health he had, so that had to be cut too, and client
        // and server must arrive at the same number.
        Assert.Equal(walk.Server.Run(static world => world.Players[0].Actor!.Health), health.Value);
    }

    private static LivingObject AwaitMonster(Walk walk)
    {
        walk.Await(() => ActorManager.instance.Get(FirstMonster).Exists(), "the monster", seconds: 10);
        // Two more frames let the monster begin its life before a test moves it or changes its
        // state.
        walk.Step(2);
        return ActorManager.instance.Get(FirstMonster)!;
    }
}
