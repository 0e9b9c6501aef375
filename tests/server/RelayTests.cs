/*
 * Checks which messages of one client the server passes on to another. In the first test a player
 * sends relay packets about its own actors, about those of others and in broken form, and after
 * each one the second player's messages show whether it came through. The second test does the
 * same for requests to move monsters. Character, Actor and Tell build the packets, with Act and
 * Places supplying their bodies.
 */
using System.Numerics;
using Engine;
using Server;
using Tests.Net;
using static CustomPacket;

namespace Tests.Server;

public class RelayTests : ServerTest
{
    private const uint Ballista = 2005;

    [Fact]
    public void Others_see_what_a_client_does_with_its_own_actors_and_nothing_that_is_broken()
    {
        // Both players start at the same spot beside the ballista, so that the second is near
        // enough to be told what the first one does.
        GivenCharacter atBallista = new() { Position = new(7, 1, 0) };
        var (player, other) = (Play(atBallista), Play(atBallista));
        player.Ask<SC_ControllableObjEmbarkStart>(new CS_ControllableObjEmbarkStart { targetActorId = Ballista });
        // Embarking needs time to finish; only then does the ballista count among the player's own
        // actors, as its row below expects.
        server.Advance(TimeSpan.FromSeconds(2));
        // Gives each player a monster and a bot, so that nearly every kind of packet can be tried
        // with an own actor and with a stranger's. Characters are named by their long number, the
        // others by a uint.
        var (own, his, fighter, hisFighter, monster, strange) = server.Run(static world =>
        {
            var (owner, stranger) = (world.Players[0].Actor!, world.Players[1].Actor!);
            var (host, monsters) = (owner.Host, owner.Host.Actors.OfType<Monster>().ToList());
            (monsters[0].Owner, monsters[1].Owner) = (owner, stranger);
            uint Hire(PlayerActor master) => world.Get<Bots>().Spawn(host, 340011, master.Position, master).Id;
            return (owner.Character.Number, stranger.Character.Number, Hire(owner), Hire(stranger), (uint)monsters[0].FieldObjectIndex, (uint)monsters[1].FieldObjectIndex);
        });

        (bool IsSeen, CS_RelayAll Action)[] actions =
        [
            (true, Character(PacketType.PlayerActionToActor, own, Act())),
            (false, Character(PacketType.PlayerActionToActor, his, Act())),
            (false, Character(PacketType.PlayerActionToActor, own + (1L << 32), Act())),
            (false, Character(PacketType.PlayerActionToActor, own, Act(x: float.NaN))),
            (false, Character(PacketType.PlayerActionToActor, own, Act(AIStateTypes.Count))),
            (false, Character(PacketType.PlayerActionToActor, own, Act()[..^1])),
            (false, Character(PacketType.PlayerActionToActor, own, [.. Act(), 0])),
            (true, Character(PacketType.PlayerWarp, own, Places())),
            (false, Character(PacketType.PlayerWarp, his, Places())),
            (false, Character(PacketType.PlayerWarp, own, Places(float.PositiveInfinity))),
            (true, Character(PacketType.CharacterReturn, own, [1, 0, 0, 0])),
            (false, Character(PacketType.CharacterReturn, his, [1, 0, 0, 0])),
            (true, Actor(PacketType.BotActionToActor, fighter, Act())),
            (false, Actor(PacketType.BotActionToActor, hisFighter, Act())),
            (true, Actor(PacketType.BotTargetChanged, fighter, [1, 0, 0, 0])),
            (false, Actor(PacketType.BotTargetChanged, hisFighter, [1, 0, 0, 0])),
            (true, Actor(PacketType.ControllableObjectActionToActor, Ballista, Act())),
            (true, Actor(PacketType.MonsterIdleMove, monster, Places())),
            (false, Actor(PacketType.MonsterIdleMove, strange, Places())),
            (true, Actor(PacketType.ActorRemoveBuff, (uint)own, [1, 0, 0, 0])),
            (false, Actor(PacketType.ActorRemoveBuff, (uint)his, [1, 0, 0, 0])),
            (false, Actor(PacketType.None, (uint)own, [])),
            (false, Actor((PacketType)10, (uint)own, [1, 0, 0, 0])),
            (false, new CS_RelayAll()),
        ];
        foreach (var (index, (isSeen, action)) in actions.Index())
        {
            // CatchUp lets the server deal with this action before the other's messages are taken,
            // so that nothing is missed or counted for the next row. The text must match byte for
            // byte; the index merely tells which row failed.
            player.Send(action);
            player.CatchUp();
            Assert.Equal(isSeen ? [$"{index}: {Wire.Text(action.data)}"] : [], other.TakeAll<CS_RelayAll>().Select(seen => $"{index}: {Wire.Text(seen.data)}"));
        }

        // Of all the refused rows just one may log this line; the rest are turned away without it.
        Assert.Single(Logged, static line => line.Contains("cannot be read", StringComparison.Ordinal));
    }

    [Fact]
    public void Monsters_are_thrown_by_their_enemies_only()
    {
        var (player, other) = (Play(), Play());
        Monster[] monsters = server.Run(static world =>
        {
            var sender = world.Players[0].Actor!;
            // Grouping the living monsters by whether they are the sender's enemies and taking the
            // first of each group yields one enemy and one that is none. The count of 2 below
            // makes sure that both exist.
            Monster[] found = [.. sender.Host.Actors.OfType<Monster>().Where(static monster => !monster.IsDead).GroupBy(sender.IsEnemyOf).Select(static group => group.First())];
            foreach (var monster in found)
            {
                // Both monsters are put in the sender's view and left without an owner, so that
                // neither can make the difference between them.
                monster.Zone.Viewers.Add(sender);
                monster.Owner = null;
            }
            return found;
        });
        Assert.Equal(2, monsters.Length);
        foreach (var monster in monsters)
            player.Send(new CS_MobMove { actorId = monster.Id, targetPos = monster.Position });
        player.CatchUp();
        // Both requests were sent, yet exactly one move may arrive, and it must be that of the
        // attackable monster.
        Assert.Equal(monsters.Single(static monster => monster.IsAttackable).Id, Assert.Single(other.TakeAll<SC_MobMove>()).actorId);
    }

    /// <summary>
    /// The number fills eight bytes. That is why own + (1L &lt;&lt; 32) is tried above: its lower
    /// four bytes equal those of own, so a check that cuts the number to a uint would let it pass.
    /// </summary>
    private static CS_RelayAll Character(PacketType kind, long number, byte[] rest) => Tell(kind, [.. BitConverter.GetBytes(number), .. rest]);

    private static CS_RelayAll Actor(PacketType kind, uint id, byte[] rest) => Tell(kind, [.. BitConverter.GetBytes(id), .. rest]);

    /// <summary>
    /// The leading length counts the body alone, while dataLen counts everything. An Actor packet
    /// with Act has a body of 4 + 36 = 40 bytes, so the length says 40 and dataLen is 4 + 2 + 40 =
    /// 46.
    /// </summary>
    private static CS_RelayAll Tell(PacketType kind, byte[] body)
    {
        byte[] data = [.. BitConverter.GetBytes(body.Length), .. BitConverter.GetBytes((ushort)kind), .. body];
        return new() { dataLen = (ushort)data.Length, data = data };
    }

    /// <summary>State, target, where it looks, the next state, and where it stands.</summary>
    private static byte[] Act(AIStateTypes state = AIStateTypes.Attack, float x = 1) =>
        [.. BitConverter.GetBytes((int)state), .. new byte[4], .. new byte[12], .. new byte[4], .. BitConverter.GetBytes(x), .. new byte[8]];

    /// <summary>
    /// Two vectors of three floats, 24 bytes in all. The first is zero, and x is the first float of
    /// the second, where an infinite value must get the packet refused.
    /// </summary>
    private static byte[] Places(float x = 1) => [.. new byte[12], .. BitConverter.GetBytes(x), .. new byte[8]];
}
