/*
 * Scripts short fights against the monsters of one field and checks what the player's own client
 * shows and what other clients hear. The public tests hand a private scenario to Walk.Run, two of
 * them with a frame rate as text. A scenario opens a Walk for the player, and most add a
 * ThinClient on the same server, either as a witness that reads packets or as another player whose
 * packets are built here. Time passes for the scene through the walk's steps, holds and awaits, so
 * each check follows one of these. NearestMonster and WalkUpTo are shared with other tests through
 * their internal access.
 */
using System.Numerics;
using Brask;
using Engine;
using Tests.Server;

namespace Tests;

/// <summary>The first minutes of a new character, by keys alone: walking to a monster, fighting it and gaining a level.</summary>
public class FirstFightWalks
{
    /// <summary>
    /// WalkUpTo stops pressing keys once the target is within this distance, and Dashing requires
    /// the other player's dash to end within it too.
    /// </summary>
    private const float Reach = 2.5f;

    /// <summary>
    /// The new character starts here, and the witness a little aside: Gate plus (2, 0, -3) gives
    /// (2, 1, -17).
    /// </summary>
    private static readonly Vector3 Gate = new(0, 1, -14);

    /// <summary>
    /// The number is turned into the length of a frame, so "40" makes steps of 0.025 seconds and
    /// "10" steps of 0.1.
    /// </summary>
    [Theory]
    [InlineData("40")]
    [InlineData("10")]
    public void A_new_character_kills_monsters_until_it_gains_a_level(string framesPerSecond) => Walk.Run(FirstFight, framesPerSecond);

    [Fact]
    public void Another_player_is_seen_to_walk_up_to_a_monster_and_kill_it() => Walk.Run(Watching);

    [Fact]
    public void Another_player_is_seen_to_dash_at_a_monster() => Walk.Run(Dashing);

    [Fact]
    public void Who_is_knocked_down_in_a_dash_stays_where_he_falls() => Walk.Run(Fall);

    [Theory]
    [InlineData("50")]
    [InlineData("10")]
    public void A_running_player_is_seen_where_he_is(string framesPerSecond) => Walk.Run(Running, framesPerSecond);

    private static void FirstFight(string framesPerSecond)
    {
        using var walk = Walk.InField(new() { Position = Gate }, name: $"FirstFight-{framesPerSecond}");
        // The witness does nothing but collect packets. They are read at the end, to prove that
        // the server told others of the blow, the death and the new level.
        using var witness = new ThinClient();
        witness.Play(walk.Server, new() { Serial = "witness", Name = "Witness", Position = Gate + new Vector3(2, 0, -3) });
        walk.Frame = 1.0 / framesPerSecond.ToInt32();
        var (player, data) = (walk.Player, walk.Player.CharacterData);
        walk.Await(() => NearestMonster(walk).Exists(), "monsters", seconds: 10);
        walk.Keep("Start");

        var monster = NearestMonster(walk)!;
        WalkUpTo(walk, monster);
        // No attack key has been pressed up to here, so the loss of health has to come from a
        // monster that strikes first.
        walk.Await(() => data.Health.Value < data.MaxHealth.Value, "the monster's blow", seconds: 15);
        walk.Keep("Hurt");

        // Filled by the attack event below. The first target is kept for as long as it exists, so
        // a later blow at another monster does not replace it.
        MonsterObject? hit = null;
        walk.Hold(Key.Space, () =>
        {
            // The blow goes to whichever monster is nearest by then.
            player.Controllers.DamageController.OnAttackEvent += (_, target, _) => hit = hit.Exists() ? hit : (MonsterObject)target;
            walk.Await(() => hit.Exists(), "the first hit", seconds: 5);
            // From here on the scenario follows the monster that was really struck, which may
            // differ from the one walked up to. The packets checked at the end name this one.
            monster = hit!;
            walk.Keep("Hit");
            walk.Await(monster.IsDie, seconds: 20);
        });
        walk.StepSeconds(0.4);
        walk.Keep("Killed");
        // A gained level counts as well, so the wait does not depend on how much experience is
        // left over after levelling.
        walk.Await(() => data.Exp.Value > 0 || data.Level > 1, "experience", seconds: 2);

        // Counts from 1 because one monster is dead already. The assertion lets the body run for 1
        // to 9, which makes ten monsters at most before the test gives up.
        for (var kills = 1; data.Level == 1; kills++)
        {
            Assert.True(kills < 10, "The second level is too far.");
            var next = NearestMonster(walk)!;
            WalkUpTo(walk, next);
            // The level ends the wait too, since the blows go to whichever monster is nearest, and
            // another one's death may bring the level while this one still lives.
            walk.Hold(Key.Space, () => walk.Await(() => next.IsDie() || data.Level > 1, "the next kill", seconds: 30));
            walk.StepSeconds(0.3);
        }
        walk.StepSeconds(0.5);
        walk.Keep("LevelUp");
        walk.Await(() => player.Controllers.BController.AIState is AIStateTypes.Idle or AIStateTypes.StandIdle, "rest", seconds: 5);

        witness.CatchUp();
        Assert.Contains(witness.TakeAll<SC_ActorAttack>(), blow => blow.attackerActorId == player.ActorID && blow.victimActorId == monster.ActorID);
        Assert.Contains(witness.TakeAll<SC_ActorDead>(), death => death.actorId == monster.ActorID && death.killerActorId == player.ActorID);
        Assert.NotEmpty(witness.TakeAll<SC_CharacterLevelup>());
    }

    /// <summary>
    /// Plays the other player's client by hand: place is where he truly is, and the walk's client
    /// has to show him near it although it hears of him only every 0.2 seconds.
    /// </summary>
    private static void Running(string framesPerSecond)
    {
        const float Speed = 6, Interval = 0.2f;
        var frame = 1f / framesPerSecond.ToInt32();

        using var walk = Walk.InField(new() { Position = new(-3, 1, -36) }, WalkSetup.Unseen);
        walk.Frame = frame;
        using var runner = new ThinClient();
        runner.Play(walk.Server, new() { Serial = "runner", Name = "Runner", Position = new(0, 1, -36) });
        walk.Await(() => CharacterManager.instance.NetPlayers.Any(other => other.m_enabledParts), "the other player", seconds: 10);
        walk.StepSeconds(2);

        var other = CharacterManager.instance.NetPlayers[0];
        // Negative infinity as the last sending time makes the first pass of the loop send at
        // once.
        var (place, sent, behind) = (other.Owner.Position, float.NegativeInfinity, 0f);
        for (var time = 0f; time < 3; time += frame)
        {
            // Each message names a target 6 * 0.2 + 2 = 3.2 units ahead, more than the 1.2 he
            // covers until the next, so he does not reach it and halt in between.
            if (time >= sent + Interval)
            {
                sent = time;
                runner.Send(new CS_CharacterMove
                {
                    charNo = other.CharacterData.CharacterNumber,
                    stPos = place.ToPos3D(),
                    stPosTarget = (place + new Vector3(0, 0, Speed * Interval + 2)).ToPos3D(),
                });
            }
            walk.Step();
            // Compared before place moves on, so both values belong to the same frame. A positive
            // number means that he is shown too far back. Only the last frame's value is checked,
            // after three seconds of running.
            behind = place.Z - other.Owner.Position.Z;
            place.Z += Speed * frame;
        }
        Assert.InRange(behind, -0.8f, 0.8f);

        // He stops, is not seen to turn back, and no light blow moves him that his own client does not report.
        runner.Send(new CS_CharacterMove { charNo = other.CharacterData.CharacterNumber, stPos = place.ToPos3D(), stPosTarget = place.ToPos3D() });
        walk.StepSeconds(1);
        var monster = MonsterManager.instance.MonstersByFieldObjectID.Values.First(static monster => monster.Exists());
        monster.Controllers.DamageController.SendImpact(other, new Impact { ImpactType = ImpactTypes.KnockBack, Power = 2 }, default, default, 0, default);
        walk.StepSeconds(0.5);
        // The height is taken from place, so that only a shift along the ground counts. The bound
        // on Forward.Z below allows about 18 degrees away from the direction in which he ran.
        Assert.InRange(Vector3.Distance(place, other.Owner.Position with { Y = place.Y }), 0, 0.2f);
        Assert.InRange(other.Owner.Forward.Z, 0.95f, 1);
    }

    private static void Watching()
    {
        const uint Slime = 105;

        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.MAGE, Position = new(-4, 1, -11) });
        using var fighter = new ThinClient();
        fighter.Play(walk.Server, new() { Serial = "fighter", Name = "Fighter", Level = 2, Position = new(-2, 1, -9) });
        walk.Await(() => CharacterManager.instance.NetPlayers.Any(other => other.m_enabledParts), "the other player", seconds: 10);
        var (other, monster) = (CharacterManager.instance.NetPlayers[0], ActorManager.instance.Get(Slime)!);
        var number = other.CharacterData.CharacterNumber;

        // The goal lies 1.5 units beside the monster, so that the fighter stops next to it and has
        // a direction to strike in.
        var goal = monster.Owner.Position + new Vector3(1.5f, 0, 0);
        fighter.Send(new CS_CharacterMove { charNo = number, stPos = other.Owner.Position.ToPos3D(), stPosTarget = goal.ToPos3D() });
        walk.Await(() => other.CompareAIState(AIStateTypes.Move), seconds: 1);
        walk.StepSeconds(0.15);
        walk.Keep("Running");
        walk.Await(() => other.CompareAIState(AIStateTypes.Idle), seconds: 5);
        // Equal position and target tell that he has arrived and stands still. The check after it
        // leaves out the height.
        fighter.Send(new CS_CharacterMove { charNo = number, stPos = goal.ToPos3D(), stPosTarget = goal.ToPos3D() });
        Assert.InRange(((goal - other.Owner.Position) with { Y = 0 }).Length(), 0, 1);

        // Twenty blows are allowed; the assertion fails when a twenty-first would be needed. A
        // monster that is dead already ends the loop without any.
        for (var blows = 0; !monster.IsDie(); blows++)
        {
            Assert.True(blows < 20, "The monster does not die.");
            // The swing is sent before its damage, and the hit follows only when the animation
            // runs. Waiting for Idle at the end keeps the next pass from mistaking this swing for
            // its own.
            fighter.Send(Swing(other, monster));
            walk.Await(() => other.Controllers.AnimationController.CheckCurrentAnim(AnimatorHash.Attack), "his swing", seconds: 1);
            walk.StepSeconds(0.2);
            Hit(fighter, other, monster);
            walk.Step(2);
            if (blows == 0)
                walk.Keep("Swinging");
            walk.Await(() => other.CompareAIState(AIStateTypes.Idle), "the end of his swing", seconds: 3);
        }
        walk.Keep("Killed");
    }

    private static void Dashing()
    {
        // Byte positions within the relayed data: the character number that says whose action it
        // is, and the state as a 32-bit integer, which needs at least 18 bytes to be read.
        const int NumberOffset = 6, StateOffset = 14;

        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.GUARDIAN, Position = new(-4, 1, -6) }, WalkSetup.Unseen);
        using var twin = new ThinClient();
        twin.Play(walk.Server, new() { Serial = "twin", Name = "Twin", Class = E_CHARACTER_INDEX.GUARDIAN, Position = new(-4, 1, -9) });
        walk.Await(() => CharacterManager.instance.NetPlayers.Any(other => other.m_enabledParts), "the other player", seconds: 10);
        var (player, other, monster) = (walk.Player, CharacterManager.instance.NetPlayers[0], ActorManager.instance.Get(105)!);

        player.Controllers.LivingObjectUtilityController.LookAtPos(monster.Owner.Position);
        walk.Hold(Key.Space, () => walk.Await(() => player.CompareAIState(AIStateTypes.Dash), "his own dash", seconds: 1));
        walk.Step();

        // What his client tells of it, the other one tells of himself.
        var dash = twin.Wait<CS_RelayAll>(static action => BitConverter.ToInt32(action.data, StateOffset) == (int)AIStateTypes.Dash);
        // Only the number is overwritten, so the twin reports the very same dash, with its target
        // and direction, as his own.
        BitConverter.TryWriteBytes(dash.data.AsSpan(NumberOffset), other.CharacterData.CharacterNumber);
        twin.Send(dash);
        walk.Await(() => other.CompareAIState(AIStateTypes.Dash), "the other's dash", seconds: 1);
        walk.Await(() => other.CompareAIState(AIStateTypes.Attack), "the blow that it leads to", seconds: 1);
        walk.Await(() => Vector3.Distance(other.Owner.Position, monster.Owner.Position) < Reach, "his way up to it", seconds: 0.2);
    }

    private static void Fall()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.GUARDIAN, Position = new(-4, 1, -9) }, WalkSetup.Unseen);
        walk.Await(static () => ActorManager.instance.Get(105).Exists(), "the monster", seconds: 10);
        var (player, monster) = (walk.Player, ActorManager.instance.Get(105)!);
        player.Controllers.LivingObjectUtilityController.LookAtPos(monster.Owner.Position);
        walk.Hold(Key.Space, () => walk.Await(() => player.CompareAIState(AIStateTypes.Dash), "his dash", seconds: 1));

        // The state is forced as soon as the dash begins, and the place is noted right after it.
        // Any way left over from the dash would show as a distance above 0.1.
        player.SetAiState(AIStateTypes.KnockDown);
        var place = player.Owner.Position;
        walk.StepSeconds(0.5);
        Assert.InRange(Vector3.Distance(place, player.Owner.Position), 0, 0.1f);
    }

    /// <summary>
    /// Builds the relay with which a client tells of its attack. The two must not stand on the same
    /// point, as the direction between them could not be normalized.
    /// </summary>
    private static CS_RelayAll Swing(CharacterObject attacker, LivingObject target)
    {
        var position = attacker.Owner.Position;
        var packet = CustomPacket.PlayerActionToActor(
            attacker.CharacterData.CharacterNumber, AIStateTypes.Attack, target.ActorID, Vector3.Normalize(target.Owner.Position - position), position, AIStateTypes.None);
        // The offset is the length of what has been written, while the buffer is passed on whole,
        // so dataLen has to go with it.
        return new() { dataLen = (ushort)packet.Offset, data = packet.Buffer };
    }

    /// <summary>
    /// Claims the damage of the first attack skill. The search goes through trigger 0 with
    /// functions 0 to 9, then trigger 1 and so on, and takes the first pair that deals damage; it
    /// throws if there is none.
    /// </summary>
    private static void Hit(ThinClient client, CharacterObject attacker, LivingObject victim)
    {
        var level = attacker.Controllers.ActiveSkillController.AttackLevelDatas[0];
        var functions = SkillDataTable.instance.RuntimeSkillTriggerHandler.TriggerFunctionTable!;
        var (trigger, function) = (
            from t in Enumerable.Range(0, 10)
            from f in Enumerable.Range(0, 10)
            where functions.GetFunction(level.SkillIndex, t, f)?.DamageRatio > 0
            select (t, f)).First();
        // The use of the skill is announced before the attack, and both name the same skill level.
        client.Send(new CS_ActorUseSkill { userActorId = attacker.ActorID, skillLevelIndex = (uint)level.Index });
        client.Send(new CS_ActorAttackSkill
        {
            attackerActorId = attacker.ActorID,
            victimCount = 1,
            victimActorIdArr = [victim.ActorID],
            skillLevelIndex = (uint)level.Index,
            skillTriggerIndex = (ushort)trigger,
            skillFunctionIndex = (ushort)function,
        });
    }

    /// <summary>
    /// Gives null when no living, active monster is there, which is why FirstFight first waits
    /// until one exists.
    /// </summary>
    internal static LivingObject? NearestMonster(Walk walk) => ActorManager.instance.Actors
        .Where(actor => actor.IsMob && actor.Owner.Active && !actor.IsDie())
        .MinBy(actor => Vector3.Distance(actor.Owner.Position, walk.Player.Owner.Position));

    /// <summary>Always presses the key that leads most directly to it, as the camera looks.</summary>
    internal static void WalkUpTo(Walk walk, LivingObject target)
    {
        // The way is measured anew before each step, so a monster that moves is followed. A
        // hundred steps of 0.3 seconds give it thirty seconds.
        for (var steps = 0; target.Owner.Position - walk.Player.Owner.Position is var way && way.Length() > Reach; steps++)
        {
            Assert.True(steps < 100, $"{walk.Player.Owner.Position} never came near {target.Owner.Position}.");
            var (ahead, aside) = (Vector3.Dot(way, Camera.Main!.Owner.Forward with { Y = 0 }), Vector3.Dot(way, Camera.Main.Owner.Right));
            // With ahead 3 and aside -1 the key is W; with ahead 1 and aside -4 it is A. Equal
            // amounts go to the sideways keys.
            walk.Hold(Math.Abs(ahead) > Math.Abs(aside) ? ahead > 0 ? Key.W : Key.S : aside > 0 ? Key.D : Key.A, seconds: 0.3);
        }
    }
}
