/*
 * Serializes match and party messages without a connection and checks the length of the body,
 * which tells whether a dependent field was written: 9 bytes for a dungeon, 10 for an arena.
 */
using BNLib;

namespace Tests;

public sealed class MatchMessageTests
{
    [Theory]
    [InlineData("dungeon", 9)]
    [InlineData("arena", 10)]
    [InlineData("ended matching", 4)]
    [InlineData("no party", 4)]
    [InlineData("bot joins", 22)]
    public void A_field_that_depends_on_another_is_on_the_wire_only_then(string name, int length)
    {
        Packet message = name switch
        {
            "dungeon" => new CS_MatchStart { matchArgument = new() { matchType = E_MATCH_TYPE.DUNGEON_MATCH } },
            "arena" => new CS_MatchStart { matchArgument = new() { matchType = E_MATCH_TYPE.ARENA_PVP_MATCH } },
            "ended matching" => new SC_MatchingNotify { result = E_RESULT.FAILED },
            "no party" => new SC_PartyPlaySync { result = E_RESULT.FAILED },
            _ => new SC_GlobalPartyJoinUpdate { isBot = true },
        };
        // The 64 bytes leave room beyond the longest case, 22; the offset tells how many were
        // used.
        var writer = new SerializerWriter(new byte[64]);
        message.SerializeBody(writer);
        Assert.Equal(length, writer.GetOffset());
    }
}
