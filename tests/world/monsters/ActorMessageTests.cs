/*
 * Checks the byte layout of single messages and the limits that their readers enforce. Body writes
 * a message and returns its bytes, and Read parses bytes into a new message, so a test can compare
 * the text of the bytes, make a round trip or damage a byte in between. The last test leaves the
 * wire aside and checks how a straight path is cut into timed nodes.
 */
using System.Numerics;
using BNLib;
using Engine;
using Tests.Net;

namespace Tests;

[Collection("Host")] // another test's navigation mesh would bend the walks
public class ActorMessageTests
{
    /// <summary>No ground that another test has left lies below the walks.</summary>
    public ActorMessageTests() => _ = new NavigationSystem();

    /// <summary>
    /// Three ids are given but victimCount is 2, so 10 and 11 are written and 12 is left out. The
    /// count takes one byte, and the trigger and function indexes take two each.
    /// </summary>
    [Fact]
    public void A_hit_travels_without_its_damage() => Assert.Equal(
        "07 00 00 00 02 0A 00 00 00 0B 00 00 00 03 00 00 00 04 00 00 00 05 00 06 00 FF FF FF FF",
        Wire.Text(Body(new CS_ActorAttackSkill
        {
            attackerActorId = 7,
            victimCount = 2,
            victimActorIdArr = [10, 11, 12],
            skillUid = 3,
            skillLevelIndex = 4,
            skillTriggerIndex = 5,
            skillFunctionIndex = 6,
            attackSyncRandSeed = -1,
        })));

    [Fact]
    public void A_hit_names_its_first_hundred_victims()
    {
        uint[] victims = [.. Enumerable.Range(1, 150).Select(id => (uint)id)];
        // The count of 150 would fit its byte, so it is a limit of 100 that cuts the list.
        var read = Read<CS_ActorAttackSkill>(Body(new CS_ActorAttackSkill { victimCount = 150, victimActorIdArr = victims }));
        Assert.Equal(victims[..100], read.victimActorIdArr);
    }

    [Fact]
    public void A_monster_record_ends_with_its_type_and_detail()
    {
        var body = Body(new SC_ActorSpawn
        {
            actorInfo = new()
            {
                type = ActorInfo.Type.MOB,
                infoDetail = new MobActorInfo { fieldObjIndex = 1, ownerUser = 2, mobIndex = 3, clientState = 4, phaseEntryIndex = 5, phaseNo = 6 },
            },
        });

        // Id, position, health, stats, no states, and the keys of side, squad and party.
        const int Common = 4 + 12 + 8 + 364 + 2 + 25;
        // After the type byte, ownerUser takes eight bytes and the other fields four each, 29 in
        // all.
        Assert.Equal("01 01 00 00 00 02 00 00 00 00 00 00 00 03 00 00 00 04 00 00 00 05 00 00 00 06 00 00 00", Wire.Text(body.AsSpan(Common)));

        // Offset 415 holds the type. With 6 there the reader has no detail to read and must
        // refuse.
        body[Common] = 6;
        Assert.Throws<InvalidDataException>(() => Read<SC_ActorSpawn>(body));
    }

    [Fact]
    public void An_area_state_gives_its_realm_four_bytes() => Assert.Equal(
        "01 00 00 00 09 00 00 00 02 00 00 00 01 00 00 00",
        Wire.Text(Body(new SC_AreaStates { numOfStates = 1, states = [new() { index = 9, realm = E_REALM.HOLLIN, state = E_REGION_STATE.CAUTION }] })));

    [Theory]
    [InlineData(typeof(SC_ActorList), "FF FF")]
    [InlineData(typeof(SC_ActorListStatic), "FF 7F")]
    [InlineData(typeof(SC_AreaStates), "33 00 00 00")]
    [InlineData(typeof(SC_AreaStates), "FF FF FF FF")]
    [InlineData(typeof(SC_ShowMeAllInvokedMapEvents), "01 00 00 00 FF FF FF 7F")]
    [InlineData(typeof(CS_ActorMovePathResp), "01 00 00 00 01 00 00 00 11")]
    public void An_impossible_count_makes_a_message_unreadable(Type type, string start)
    {
        var message = (Packet)Activator.CreateInstance(type)!;
        // The zeros make sure that the count itself is refused, not a short buffer: 51 area states
        // of 12 bytes need 612, which the thousand would cover.
        Assert.Throws<InvalidDataException>(() => message.SerializeBody(new SerializerReader([.. Wire.Bytes(start), .. new byte[1000]])));
    }

    /// <summary>
    /// At speed 4 a node covers 2 units. A length of 7 gives three full nodes and one of 250 ms;
    /// 100 would need 50 nodes but stops at 16, at 32 units. Speed 0 gives one node at the start
    /// without delay.
    /// </summary>
    [Theory]
    [InlineData(7, 4, 4, 7, 250)]
    [InlineData(100, 4, 16, 32, 500)]
    [InlineData(7, 0, 1, 0, 0)]
    public void A_walk_is_cut_into_half_seconds(float length, float speed, int nodes, float end, int lastDelay)
    {
        var reply = new CS_ActorMovePathResp();
        AiManager.CreateMovePathNodes(reply, [Vector3.Zero, new(length, 0, 0)], speed, LivingObjectTypes.Character);

        Assert.Equal(nodes, reply.nPathNode);
        Assert.Equal((end, lastDelay), (reply.pathNodes[nodes - 1].destPos.fX, reply.pathNodes[nodes - 1].delayMsec));
    }

    private static byte[] Body(Packet message)
    {
        var buffer = new byte[4096];
        var writer = new SerializerWriter(buffer);
        message.SerializeBody(writer);
        return buffer[..writer.GetOffset()];
    }

    /// <summary>
    /// SerializeBody works in both directions; the serializer passed in decides whether it reads or
    /// writes.
    /// </summary>
    private static T Read<T>(byte[] body) where T : Packet, new()
    {
        var message = new T();
        message.SerializeBody(new SerializerReader(body));
        return message;
    }
}
