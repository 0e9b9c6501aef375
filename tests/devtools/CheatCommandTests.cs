/*
 * Sends cheat commands to a test server as a player and checks the replies, along with the packets
 * that report the change. Cheats must be allowed by a restart before the player joins.
 */
using Tests.Server;

namespace Tests.DevTools;

public sealed class CheatCommandTests : ServerTest
{
    [Fact]
    public void Cheats_change_what_they_name()
    {
        Restart(static settings => settings with { AllowsCheats = true });
        var player = Play(new() { Level = 10 });

        Do(E_CHEAT_TYPE.CHARACTER_EXP, "500");
        // The second 500 still gives 500 and not 1000, so the command sets the experience instead
        // of adding to it.
        Assert.Equal(500, Do(E_CHEAT_TYPE.CHARACTER_EXP, "500").cheatCharacterLv.exp);

        Do(E_CHEAT_TYPE.CHARACTER_TICKET, "4 30000");
        // The last sync holds the newest count, which may exceed 30000 if the player already had
        // tickets.
        Assert.True(player.TakeAll<SC_TicketSync>()[^1].info.tickets >= 30000);
        Do(E_CHEAT_TYPE.CHARACTER_TICKET, "4", E_RESULT.FAILED);
        Do(E_CHEAT_TYPE.CHARACTER_TICKET, "4 -1", E_RESULT.FAILED);
        Do(E_CHEAT_TYPE.CHARACTER_TICKET, "999 1", E_RESULT.FAILED);

        Do(E_CHEAT_TYPE.VIGOR_REDUCE, "10");
        Assert.True(player.TakeAll<SC_CharacterVigor>()[^1].vigor > 0);
        Do(E_CHEAT_TYPE.CHARACTER_STATUS_ALL, "1 5", E_RESULT.FAILED);
        // The padding gives 89 values after the 1, so NaN is tried in a long command, unlike the
        // short one before.
        Do(E_CHEAT_TYPE.CHARACTER_STATUS_ALL, "1 NaN" + string.Concat(Enumerable.Repeat(" 0", 88)), E_RESULT.FAILED);
        Do(E_CHEAT_TYPE.DUNGEON_CLEAR, "1", E_RESULT.FAILED);

        // Order matters: receiving fails until the package has been activated.
        Do(E_CHEAT_TYPE.GROWTH_PACKAGE_RECVALL, "0", E_RESULT.FAILED);
        Do(E_CHEAT_TYPE.GROWTH_PACKAGE_ACTIVATE, "0");
        Do(E_CHEAT_TYPE.GROWTH_PACKAGE_RECVALL, "0");
        Assert.NotEmpty(player.TakeAll<SC_RewardToInvenResult>());

        Do(E_CHEAT_TYPE.SHOPDISPLAY_DIFF_TIME, "soon", E_RESULT.FAILED);
        Assert.InRange(Do(E_CHEAT_TYPE.SHOPDISPLAY_DIFF_TIME, "2035/01/02/12/00").shopDisplaydiffSec, 1, int.MaxValue);
        // Empty text takes the shift back to 0.
        Assert.Equal(0, Do(E_CHEAT_TYPE.SHOPDISPLAY_DIFF_TIME, "").shopDisplaydiffSec);

        Do(E_CHEAT_TYPE.FIELD_BOSS_OPEN, "-t", E_RESULT.FAILED);
        Do(E_CHEAT_TYPE.FIELD_BOSS_OPEN, "-g -t 0 -rr");
        // With -t 0 the boss opens at the server's present time.
        Assert.Equal(server.Run(static world => global::Server.ServerClock.ToEpoch(world.Clock.Now)), player.TakeAll<SC_FieldBossOpenData>()[^1].openTimeLocal);

        // The type and text are in both tuples only so that a failed assertion shows which command
        // it was.
        SC_Cheat Do(E_CHEAT_TYPE type, string text, E_RESULT expected = E_RESULT.SUCCESSED)
        {
            var reply = player.Ask<SC_Cheat>(new CS_Cheat { cheatType = type, cmd = text });
            Assert.Equal((type, text, expected), (type, text, reply.result));
            return reply;
        }
    }
}
