/*
 * Plays three scenarios with computer-steered fighters on a client and its server: guards already
 * in the field, the player's own companions, and the bots of a second player. Each scenario opens
 * its own Walk, which steps the client forward, and changes the server's world only inside
 * walk.Server.Run. The manager singletons then show what the client made of it. Each check starts
 * from where the last one left player, bots and monsters, so the steps can't be reordered freely.
 */
using System.Numerics;
using Brask;
using Engine;
using Server;
using Tests.Server;

namespace Tests.World;

/// <summary>Guards and companions, played against the server.</summary>
public class BotWalks
{
    private const int Guardian = 340011, Mage = 340012, Roamer = 340021, Slime = 340031;

    [Fact]
    public void Guards_walk_their_beat_and_kill_what_follows_the_player_home() => Walk.Run(Guards);

    [Fact]
    public void Companions_follow_fight_for_their_master_and_come_back_from_death() => Walk.Run(Companions);

    [Fact]
    public void Bots_of_another_player_move_by_his_reports_and_leave_with_him() => Walk.Run(BotsOfAnother);

    private static float Apart(LivingObject one, LivingObject other) => Vector3.Distance(one.Owner.Position, other.Owner.Position);

    /// <summary>
    /// MinBy gives null when no living monster is left and the ! passes that on, so call this only
    /// while some are about.
    /// </summary>
    private static MonsterObject NearestMonster(Walk walk) =>
        MonsterManager.instance.MonstersByFieldObjectID.Values.Where(monster => monster.IsLive && !monster.IsDie()).MinBy(monster => Apart(monster, walk.Player))!;

    /// <summary>
    /// Ends as soon as tracing stops, or fails after 30 seconds; a caller that cares about
    /// distances checks them afterwards.
    /// </summary>
    private static void RunTo(Walk walk, Vector3 place)
    {
        Assert.True(FieldManager.instance.StartTracePosition(place, 0, TracingType.Position));
        walk.Await(() => !FieldManager.instance.IsTracing, seconds: 30);
    }

    /// <summary>
    /// Spawns the bot on the server at its master's position, then waits until the client knows the
    /// same id and has set up its animation. The master is an index into world.Players: 0 is the
    /// walk's own player, 1 the client that joined second.
    /// </summary>
    private static BotObject Summon(Walk walk, int index, int master = 0)
    {
        var id = 0u;
        walk.Server.Run(world => id = world.Players[master].Actor is { } actor ? world.Get<Bots>().Spawn(actor.Host, index, actor.Position, actor).Id : 0);
        walk.Await(() => BotManager.instance.Bots.TryGetValue(id, out var bot) && bot.Controllers.AnimationController.m_InitController, seconds: 5);
        return BotManager.instance.GetBotObject(id)!;
    }

    /// <summary>Steers the player against a bot that stands still.</summary>
    /// <returns>How far beyond it he has come.</returns>
    private static float RunAgainst(Walk walk, BotObject bot)
    {
        // The lock keeps the bot from walking off, so that a change in distance comes from the
        // player alone.
        bot.LivingData.MoveLock.Lock(MoveLockType.Stun);
        walk.Step();
        var place = bot.Owner.Position;
        walk.Player.Controllers.BController.API_SetPosition(place - 1.5f * Vector3.UnitZ);
        // W runs where the camera looks, so the camera is turned towards +Z, from the player to
        // the bot.
        CameraController.instance.API_RotateAroundY(CameraController.instance.Owner.Forward.YawTo(Vector3.UnitZ));
        walk.Hold(Key.W, 0.8);
        bot.LivingData.MoveLock.Unlock(MoveLockType.Stun);
        // The bot itself may not be pushed along by more than 0.1.
        Assert.InRange(Vector3.Distance(place, bot.Owner.Position), 0, 0.1f);
        // The run starts at -1.5. A result such as -0.5 means the bot stopped him, and 2 means he
        // ran through it.
        return walk.Player.Owner.Position.Z - place.Z;
    }

    private static void Guards()
    {
        using var walk = Walk.InField();
        walk.StepSeconds(2);
        var guards = BotManager.instance.BotList;
        Assert.Equal(2, guards.Count);
        var post = guards[0].Owner.Position;
        // More than 2 units from the first post proves that the guard walks about by himself.
        walk.Await(() => Vector3.Distance(post, guards[0].Owner.Position) > 2, seconds: 15);
        RunTo(walk, new(0, 0, -21));
        walk.Keep("Beat");
        TakePictureWithoutNames(walk);
        // Guards are solid: the player is held 0.3 to 1 unit before the guard's middle.
        Assert.InRange(RunAgainst(walk, guards[0]), -1, -0.3f);

        // A blow makes a monster follow beyond its zone.
        var slime = NearestMonster(walk);
        RunTo(walk, new(-1, 0, -17));
        // One point of damage in the player's name only draws the monster after him; the killing
        // is left to the guards.
        walk.Server.Run(world => world.Get<Vitals>().Hurt(world.Players[0].Actor!.Host.Find(slime.ActorID)!, world.Players[0].Actor!, 1, isShown: false));
        walk.Await(() => slime.LivingData.HealthRatio < 0.9f, seconds: 15);
        walk.Keep("Defends");
        walk.Await(slime.IsDie, seconds: 15);
        walk.StepSeconds(3);
        // The guards' kill must earn the player nothing.
        Assert.Equal(0, walk.Player.CharacterData.Exp.Value);
        Assert.All(guards, guard => Assert.True(Apart(guard, walk.Player) < 12));
    }

    private static void TakePictureWithoutNames(Walk walk)
    {
        Configuration.ShowUserInfoScreenShotMode = Configuration.ShowMonsterInfoScreenShotMode = false;
        walk.Press("UI_ChatSimple/ScreenShot");
        var photo = walk.Await<UI_ScreenShotMode>();
        walk.StepSeconds(0.2);
        // With both settings off, the gauges stay live but must lie beyond the height of the
        // canvas, out of the picture.
        Assert.All(
            UIManager.instance.Owner.GetAllBelow<UI_GaugeMonster>().Where(static plate => plate.IsLive),
            static plate => Assert.True(plate.rectTransform.Place.Y > Canvas.Area.Height));
        photo.OnClickExit();
        walk.Step();
    }

    private static void Companions()
    {
        using var walk = Walk.InField();
        // The order matters further down: bots[0] is the one killed and revived, bots[3] the
        // Roamer with the wider limit.
        BotObject[] bots = [Summon(walk, Guardian), Summon(walk, Mage), Summon(walk, Slime), Summon(walk, Roamer)];
        walk.StepSeconds(2);
        walk.Keep("Summoned");
        // Unlike guards, companions let their master through, so he ends 1 to 5 units beyond each.
        Assert.All(bots, bot => Assert.InRange(RunAgainst(walk, bot), 1, 5));
        // The guards are whoever is in the list besides the four summoned, copied now so that
        // later changes to the list don't matter.
        var (guards, trembling) = (BotManager.instance.BotList.Except(bots).ToList(), Array.ConvertAll(bots, static bot => new Trembling(bot)));
        // From here on the watch counts trembling and demands that the guards stay active; the
        // counts are judged at the very end.
        walk.Watch = () =>
        {
            Array.ForEach(trembling, static bot => bot.Look());
            Assert.All(guards, static guard => Assert.True(guard.Owner.Active));
        };

        RunTo(walk, new(0, 0, -5));
        walk.Await(() => bots.All(bot => Apart(bot, walk.Player) < 8), seconds: 10);
        RunTo(walk, new(-8, 0, -6));
        walk.Await(() => bots[0].Controllers.BController.AIState == AIStateTypes.Attack2, seconds: 30);
        walk.Keep("Fight");
        // A companion's fight does pay its master, in contrast to the guards' kill.
        walk.Await(() => walk.Player.CharacterData.Exp.Value > 0, seconds: 20);

        walk.Server.Run(world => world.Get<Vitals>().Hurt(world.Players[0].Actor!.Host.Find(bots[0].ActorID)!, world.Players[0].Actor!, 99999, isShown: false));
        walk.Await(() => bots[0].CompareAIState(AIStateTypes.Die), seconds: 2);
        // Both the death flag and the AI state have to clear before he counts as revived.
        walk.Await(() => !bots[0].IsDie() && !bots[0].CompareAIState(AIStateTypes.Die), seconds: 20);
        RunTo(walk, new(0, 0, -28));
        walk.Await(() => bots[..3].All(bot => Apart(bot, walk.Player) < 8) && Apart(bots[3], walk.Player) < 14, seconds: 15);
        Assert.All(trembling, static bot => Assert.InRange(bot.Times, 0, 2));
    }

    private static void BotsOfAnother()
    {
        using var walk = Walk.InField(new() { Position = new(0, 1, -4) }, WalkSetup.Unseen);
        var other = new ThinClient();
        // He has to be in the world before the summons below, which look him up as player 1.
        other.Play(walk.Server, new() { Serial = "other", Name = "Other", Position = new(0, 1, 0) });
        var (his, hisRoamer, mine) = (Summon(walk, Guardian, master: 1), Summon(walk, Roamer, master: 1), Summon(walk, Slime, master: 0));
        var goal = SceneManager.GetPositionOnMap(new Vector3(0, 1, 10), 5);

        // This report names a bot that isn't the sender's and must have no effect. It goes out
        // before the valid one, so it has had its chance once the valid one is carried out.
        other.Send(new CS_BotMove { actorId = mine.ActorID, targetPos = goal.ToPos3D() });
        other.Send(new CS_BotMove { actorId = his.ActorID, currentPos = his.Owner.Position.ToPos3D(), targetPos = goal.ToPos3D() });
        walk.Await(() => Vector3.Distance(his.Owner.Position, goal) < 1.5f, seconds: 5);
        // The goal is about 14 units from the player at z -4, so less than 8 shows that mine
        // stayed with him.
        Assert.True(Apart(mine, walk.Player) < 8);

        other.Send(new CS_BotMove { actorId = hisRoamer.ActorID, currentPos = hisRoamer.Owner.Position.ToPos3D(), targetPos = walk.Player.Owner.Position.ToPos3D() });
        walk.Await(() => hisRoamer.CompareAIState(AIStateTypes.Move), "its start", seconds: 1);
        walk.Await(() => Apart(hisRoamer, walk.Player) < 3 && hisRoamer.CompareAIState(AIStateTypes.Idle), "its rest", seconds: 5);

        // He strikes on until he is told to stop.
        other.Send(new CS_BotMove { actorId = his.ActorID, currentPos = his.Owner.Position.ToPos3D(), targetPos = walk.Player.Owner.Position.ToPos3D() });
        walk.Await(() => Apart(his, walk.Player) < 2 && his.CompareAIState(AIStateTypes.Idle), "his way", seconds: 5);
        other.Send(new CS_ActorClientStateByAttack { attackerActorId = his.ActorID, victimActorId = walk.Player.ActorID, clientState = (int)AIStateTypes.Attack });
        // Only one attack was sent, so reaching Attack3 shows that the client carries on the
        // series itself.
        walk.Await(() => his.CompareAIState(AIStateTypes.Attack3), "his third blow", seconds: 3);

        // A blow throws mine aside, and it stays there.
        mine.Controllers.MovingController.MoveToUsingTweener(mine.Owner.Position + new Vector3(3, 0, 0), 0.1f, 0, 0, Ease.Linear, passCollider: false);
        // The lock stops the bot from walking back to its master before the server's position is
        // compared.
        mine.LivingData.MoveLock.Lock(MoveLockType.Stun);
        walk.StepSeconds(0.3);
        // The throw covers 3 units, so a server that had not heard of it would be off by more than
        // the 1 allowed.
        walk.Server.Run(world => Assert.InRange(Vector3.Distance(world.Players[0].Actor!.Host.Find(mine.ActorID)!.ReportedPosition.ToVector3(), mine.Owner.Position), 0, 1));
        mine.LivingData.MoveLock.Unlock(MoveLockType.Stun);

        RunTo(walk, new(0, 0, -28));
        walk.StepSeconds(1);
        // Far away, the other player's bot is switched off while the player's own has come along.
        Assert.Equal((false, true), (his.Owner.Active, mine.Owner.Active));
        other.Wait<SC_BotMove>(move => move.actorId == mine.ActorID);

        other.Dispose();
        // Disposing the client is itself the step under test: his bot has to go with him.
        walk.Await(() => !his.Exists(), seconds: 30);
        walk.Server.Run(world => Bots.Dismiss((Bot)world.Players[0].Actor!.Host.Find(mine.ActorID)!));
        walk.Await(() => !mine.Exists() || !mine.Owner.Active, seconds: 2);
    }
}
