/*
 * Checks that one player's deeds look the same on another client, by having a second player repeat
 * them. The server tells the Twin's ThinClient what the player does; Twin holds each packet back
 * for the given delay and sends it again under his own ids. The player's client then shows the
 * twin, as Seen, doing the same, and Copying compares the two. Copying is one long scenario whose
 * parts build on each other, so each has to leave both players at rest and near each other for the
 * next. Twin works from walk.Watch and so advances only with the walk's frames.
 */
using System.Numerics;
using BNLib;
using Brask;
using Engine;
using Server;
using Tests.Server;

namespace Tests;

/// <summary>Two clients look at each other.</summary>
public class TwinWalks
{
    /// <summary>
    /// Both players wear the Wings, Fighter is the row from which the bots are spawned, and Stun is
    /// looked up among the server's StateData.
    /// </summary>
    private const int Wings = 110081, Fighter = 340011, Stun = 149001;
    /// <summary>
    /// Actor ids, by which ActorManager finds the monster and the vehicle in this field.
    /// </summary>
    private const uint Slime = 105, Ballista = 2005;

    /// <summary>
    /// The delay is applied to what the twin hears, so waits for something he is to repeat must
    /// leave room for 1.5 seconds more.
    /// </summary>
    [Theory]
    [InlineData("0")]
    [InlineData("1.5")]
    public void What_a_player_does_another_one_sees_on_a_slow_line_too(string secondsLate) => Walk.Run(Copying, secondsLate);

    private static void Copying(string secondsLate)
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.GUARDIAN, Level = 8, Gear = [Wings], Position = new(-4, 1, -6) }, WalkSetup.Unseen);
        using var twin = new Twin(walk, secondsLate.ToFloat());
        List<CS_RelayAll> told = [];
        // Collects the relays that the player's client sends, for the comparison at the end. No
        // frame runs between the twin's last clearing of his packets and this line, so both lists
        // begin at the same point.
        Debug.OnLogPacket += (message, fromServer) =>
        {
            if (!fromServer && message is CS_RelayAll relay)
                told.Add(relay);
        };
        var (player, recall, seen) = (walk.Player, walk.Player.Controllers.ReturnController!, twin.Seen);

        // He dashes at a monster, with a fighter at his side.
        var monster = (MonsterObject)ActorManager.instance.Get(Slime)!;
        player.Controllers.LivingObjectUtilityController.LookAtPos(monster.Owner.Position);
        walk.Hold(Key.Space, 0.3);
        // Done remembers states that are over, so a dash shorter than the wait's own checks is
        // still found.
        walk.Await(() => twin.Done.Contains(AIStateTypes.Dash), "the dash", seconds: 3);
        walk.Await(() => twin.Done.Contains(AIStateTypes.Attack), "the blow that it leads to", seconds: 2);

        // In running he turns to who stands a little beside his way.
        walk.Await(() => player.CompareAIState(AIStateTypes.Idle), "rest", seconds: 5);
        // The point is 4 units away and 22 degrees off the camera's direction: about 3.7 ahead and
        // 1.5 to the side.
        Bystanders.Pin(monster, player.Owner.Position + Vector3.Transform(new(0, 0, 4), Angles.ToRotation(new(0, Camera.Main!.Owner.WorldAngles.Y + 22, 0))));
        // W stays down while the skill key is pressed, so that the charge starts out of a run.
        walk.Hold(Key.W, () => walk.Hold(Key.Digit2, () => walk.Await(() => player.CompareAIState(AIStateTypes.Skill02), "a charge", seconds: 1)));
        walk.Await(() => seen.CompareAIState(AIStateTypes.Skill02), "his charge", seconds: 2);
        // A product of 0.99 means that the two look in directions at most 8 degrees apart; the
        // bound above 1 leaves room for rounding.
        Assert.InRange(Vector3.Dot(player.Owner.Forward, seen.Owner.Forward), 0.99f, 1.01f);
        twin.Hire(Fighter);
        walk.Await(() => twin.SeenFighter.Controllers.BController is BotController { MoveToTargetActorID: not 0 }, "the fighter's target", seconds: 20);
        // Only bots with a master are sent away. The list is copied first, so that dismissing them
        // cannot disturb the enumeration of the actors.
        walk.Server.Run(static world => world.Players[0].Actor!.Host.Actors.OfType<Bot>().Where(static bot => bot.Master is not null).ToList().ForEach(Bots.Dismiss));

        player.Controllers.BController.API_SetPosition(new(0, 1, -19), default);
        // The recall further down can begin only when it is available, so the fight has to be over
        // first.
        walk.Await(() => recall.GetAvaliable(), "peace", seconds: 30);

        // He stops before whom he speaks to.
        FieldManager.instance.GoAndTalkToNPC(NPCManager.instance.NPCObjectDic.Values.MinBy(npc => Vector3.Distance(npc.Owner.Position, player.Owner.Position)));
        walk.Await(static () => EventSayManager.instance.IsShowEventSay, "a talk", seconds: 20);
        // Four seconds let the delayed copy of his walk arrive and end before the places are
        // compared.
        walk.StepSeconds(4);
        Assert.InRange(Vector3.Distance(player.Owner.Position, seen.Owner.Position), 0, 1);
        walk.Press(Key.Escape);
        walk.Await(() => recall.GetAvaliable(), "its end", seconds: 10);
        Assert.True(recall.BeginReturn(ReturnController.TransportModes.Return));
        walk.Await(() => twin.Done.Contains(AIStateTypes.Returning), "the recall", seconds: 3);
        // Both sides have to be finished: the player's casting and returning, and the twin's later
        // copy of it.
        walk.Await(() => !recall.IsReturning && !recall.IsReturnCasting && !seen.CompareAIState(AIStateTypes.Returning), "its end", seconds: 10);
        walk.StepSeconds(2);

        // A stun ends his run, and he is not seen to go on with it afterwards.
        walk.Hold(Key.S, () =>
        {
            walk.StepSeconds(0.4);
            // The server stuns both players itself, because states are not among the packets that
            // Twin copies. The key is still down, so the stun has to break a run.
            walk.Server.Run(static world => world.Players.ToList().ForEach(other => world.Get<States>().Apply(other.Actor!, world.Tables.Find<StateData>(Stun)!, other.Actor!)));
            walk.Await(() => player.CompareAIState(AIStateTypes.Stun), "his stun", seconds: 1);
        });
        walk.StepSeconds(5);
        Assert.InRange(Vector3.Distance(player.Owner.Position, seen.Owner.Position), 0, 1);

        // Whom a blow throws down is seen to lie where it has thrown him.
        var (stood, lies) = (seen.Owner.Position, seen.Owner.Position + new Vector3(0, 0, 2));
        // Sent to the player's client alone and made up by hand, so it tests only how that client
        // shows a knock-down: from where he stood to 2 units further along Z.
        walk.Server.Run(world => world.Players[0].Send(new SC_ActorClientStateBySkill
        {
            eResult = E_RESULT.SUCCESSED,
            victimActorId = seen.ActorID,
            clientState = (int)AIStateTypes.KnockDown,
            currentPos = stood.ToPos3D(),
            targetPos = lies.ToPos3D(),
        }));
        walk.StepSeconds(0.5);
        Assert.True(seen.CompareAIState(AIStateTypes.KnockDown));
        Assert.InRange(Vector3.Distance(lies, seen.Owner.Position), 0, 0.3f);
        walk.Await(() => !seen.CompareAIState(AIStateTypes.KnockDown), "that he gets up", seconds: 5);

        // Who runs against a stall is not seen to run around it.
        var place = player.Owner.Position;
        player.Controllers.BController.API_Warp(new(8.5f, 1, -32.1f), new(0, 90, 0));
        walk.StepSeconds(2);
        walk.Hold(Key.W, () =>
        {
            walk.StepSeconds(4);
            // Checked while the key is still held, since a twin who slips around the stall would
            // be off his place at this moment.
            Assert.InRange(Vector3.Distance(player.Owner.Position, seen.Owner.Position), 0, 1);
        });

        // Who is led around houses is seen on his way.
        player.Controllers.BController.API_Warp(new(-23, 1, -22), default);
        walk.StepSeconds(2);
        List<Vector3> way = [];
        Assert.True(((PlayerController)player.Controllers.BController).StartNavigationByIntersectPosition(new(-9.2f, 1, -32), out var goal));
        walk.Await(
            () =>
            {
                // The twin may be 1.5 seconds behind, so he is compared with every place the
                // player has passed and not with the present one. The newest place is added first,
                // so the list is never empty.
                way.Add(player.Owner.Position);
                Assert.InRange(way.Min(point => Vector3.Distance(point, seen.Owner.Position)), 0, 1);
                return Vector3.Distance(player.Owner.Position, goal) < 1;
            },
            "the goal", seconds: 8);
        walk.StepSeconds(1);
        player.Controllers.BController.API_Warp(place, default);
        walk.StepSeconds(2);

        walk.Hold(Key.S, () => walk.Await(() => player.Controllers.MovingController.IsFlying, seconds: 8));
        // The height is asked for as well, so that a twin who is only in the flying state near the
        // ground does not pass.
        walk.Await(() => seen.Controllers.MovingController.IsFlying && seen.Owner.Position.Y > 8, "the flight", seconds: 6);
        walk.Await(() => !player.Controllers.MovingController.IsFlying && !seen.Controllers.MovingController.IsFlying, "the landing", seconds: 20);

        // There is one vehicle, so the other one drives it later.
        player.Controllers.BController.API_SetPosition(new(7.5f, 1.5f, -0.2f), default);
        walk.StepSeconds(4);
        walk.Press("m_ControllableObjectModeBtn");
        var ballista = (ControllableObject)ActorManager.instance.Get(Ballista)!;
        walk.Await(ballista.IsPlayer, seconds: 5);
        walk.Hold(Key.Space, 1);
        walk.Press("UI_PlayActionButtons_ControllableObject/Exit");
        walk.Await(() => player.Owner.Active && !ballista.Owner.Active, seconds: 6);
        // The ballista has to be back and without a driver before the twin can take it.
        walk.Await(() => ballista.Owner.Active && ballista.State == ControllableObjState.NOT_IN_CONTROL, "the next ballista", seconds: 30);
        twin.Drive(Ballista);
        walk.Await(() => ballista.Player == seen && ballista.CompareAIState(AIStateTypes.Attack), "his shot", seconds: 8);

        walk.StepSeconds(2);
        // Every relay must have reached the twin, in the same order and with the same bytes. What
        // was told is cut to dataLen, as its buffer may be longer. The two seconds before this let
        // the last delayed ones arrive.
        Assert.Equal(told.Select(static relay => Convert.ToHexString(relay.data.AsSpan(0, relay.dataLen))), twin.Heard.Select(static relay => Convert.ToHexString(relay.data)));
    }

    /// <summary>Does as his own what his client is shown of the player, so that the player's client shows the same of him.</summary>
    private sealed class Twin : IDisposable
    {
        /// <summary>
        /// Where the relayed data names whose action it is, by character number or by actor id.
        /// </summary>
        private const int SubjectOffset = 6;

        private readonly ThinClient client = new();
        private readonly Walk walk;
        /// <summary>
        /// The delay is the same for each packet, so the due times never decrease and only the
        /// front has to be looked at.
        /// </summary>
        private readonly Queue<(double Due, Packet Message)> waiting = new();
        /// <summary>
        /// Actions on the vehicle, kept back until Drive sends them.
        /// </summary>
        private readonly List<CS_RelayAll> ride = [];
        /// <summary>
        /// The player's bot and the twin's own. Both are 0 until Hire has run.
        /// </summary>
        private uint fighter, ownFighter;
        private double time;

        /// <summary>
        /// The order matters: the twin must be visible before Seen is taken, and the packets of his
        /// arrival are thrown away before copying starts.
        /// </summary>
        public Twin(Walk walk, float secondsLate)
        {
            this.walk = walk;
            client.Play(walk.Server, new() { Serial = "twin", Name = "Twin", Class = E_CHARACTER_INDEX.GUARDIAN, Level = 8, Gear = [Wings], Position = new(-4, 1, -9) });
            walk.Await(static () => CharacterManager.instance.NetPlayers.Any(static other => other.m_enabledParts), "the twin", seconds: 10);
            Seen = CharacterManager.instance.NetPlayers[0];
            client.TakeAll();
            walk.Watch = () =>
            {
                time += walk.Frame;
                foreach (var message in client.TakeAll())
                    waiting.Enqueue((time + secondsLate, message));
                // With no delay a packet is sent on in the same call. With 1.5 seconds, one heard
                // at time 10 goes out in the first frame that reaches 11.5.
                while (waiting.TryPeek(out var next) && next.Due <= time)
                    Copy(waiting.Dequeue().Message);
                Done.Add(Seen.Controllers.BController.AIState);
            };
        }

        public CharacterObject Seen { get; }

        /// <summary>The states in which the player's client has shown him.</summary>
        public HashSet<AIStateTypes> Done { get; } = [];
        public BotObject SeenFighter => BotManager.instance.GetBotObject(ownFighter)!;
        public List<CS_RelayAll> Heard { get; } = [];

        /// <summary>
        /// Spawns one bot for each player within a single run on the server. The player is the
        /// first in its list and the twin the second, so their ids are told apart by that order.
        /// </summary>
        public void Hire(int row)
        {
            (fighter, ownFighter) = walk.Server.Run(world => (Hire(world.Players[0].Actor!), Hire(world.Players[1].Actor!)));
            walk.Await(() => SeenFighter.Exists(), "his fighter", seconds: 5);

            uint Hire(PlayerActor master) => master.Host.World.Get<Bots>().Spawn(master.Host, row, master.Position, master).Id;
        }

        /// <summary>As the player has done.</summary>
        public void Drive(uint vehicle)
        {
            client.Send(new CS_ControllableObjEmbarkStart { targetActorId = vehicle });
            walk.StepSeconds(3);
            // Sends the recorded actions in their order but all at once, without the pauses that
            // the player made.
            ride.ForEach(client.Send);
        }

        public void Dispose()
        {
            // Taken off first, so that no later frame asks a closed client for packets.
            walk.Watch = null;
            client.Dispose();
        }

        /// <summary>
        /// Turns what the server says of the player into what a client would say of itself. Moves
        /// count only for the player or his bot, so the twin never repeats his own; kinds not
        /// listed here are dropped.
        /// </summary>
        private void Copy(Packet message)
        {
            var player = walk.Player.ActorID;
            switch (message)
            {
                case CS_RelayAll relay:
                    Heard.Add(relay);
                    Copy(relay);
                    break;
                case SC_ActorMove move when move.actorId == player:
                    client.Send(new CS_CharacterMove { stPos = move.pos, stPosTarget = move.posTarget });
                    break;
                case SC_ActorWarp warp when warp.actorId == player:
                    // The answer names the current scene and not the place of the warp.
                    client.Send(new CS_ReturnCampJump { mapIndex = (uint)SceneManager.instance.CurrentScene!.SceneID });
                    break;
                case SC_CharacterWingState wings when wings.actorId == player:
                    client.Send(new CS_CharacterWingState { wingStateType = wings.wingStateType, flightObjectIndex = wings.flightObjectIndex });
                    break;
                case SC_ActorFlyingMove flight when flight.actorId == player:
                    client.Send(new CS_CharacterWingFlyMove { stPos = flight.pos, stPosTarget = flight.posTarget });
                    break;
                case SC_BotMove move when move.actorId == fighter:
                    client.Send(new CS_BotMove { actorId = ownFighter, currentPos = move.currentPos, currentDirection = move.currentDirection, targetPos = move.targetPos });
                    break;
            }
        }

        private void Copy(CS_RelayAll relay)
        {
            // The bytes are copied because the id in them is changed below, while Heard must keep
            // them as they came for the final comparison.
            CS_RelayAll own = new() { dataLen = relay.dataLen, data = [.. relay.data] };
            Assert.True(CustomPacket.TryRead(new(own.data), out var record));
            if (record.Kind == CustomPacket.PacketType.ControllableObjectActionToActor)
            {
                ride.Add(own);
                return;
            }
            // A relay about the player gets the twin's number, one about the player's bot gets the
            // twin's bot, and any other goes out unchanged.
            if (record.NamesCharacter)
                BitConverter.TryWriteBytes(own.data.AsSpan(SubjectOffset), Seen.CharacterData.CharacterNumber);
            else if (record.Subject == fighter)
                BitConverter.TryWriteBytes(own.data.AsSpan(SubjectOffset), ownFighter);
            client.Send(own);
        }
    }
}
