/*
 * Checks how TicketInfos counts refills by itself between messages of the server, using a small
 * ticket table and a host stepped by hand.
 */
using Brask.DataTypes;
using Engine;

namespace Tests.State;

public sealed class TicketTests : IDisposable
{
    /// <summary>
    /// Three ways to refill: Raid one ticket per cycle, Daily up to its capacity at once, and
    /// Broken with a cycle of zero, which gives nothing.
    /// </summary>
    private const E_TICKET_TYPE Raid = E_TICKET_TYPE.RAID, Daily = E_TICKET_TYPE.DUNGEON, Broken = E_TICKET_TYPE.QUEST;

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Tickets_come_back_in_their_time() => FreshProcess.Run(ComeBack, folder);

    private static void ComeBack(string folder)
    {
        AppFolders.Persistent = folder;
        File.WriteAllText(Path.Combine(folder, "TBL_TICKET.txt"), $"""
            TicketIndex|RefillType|RefillCycle
            {(int)Raid}|1|1000
            {(int)Daily}|2|0
            {(int)Broken}|1|0
            """);
        TableHelper.BuildTables([typeof(TicketData)], folder, TableHelper.GetLocalizedTableDirectory());

        using var host = new Host(live: false, new TweenSystem());
        var tickets = new TicketInfos();
        var counts = new List<int>();
        var shown = 0;
        tickets.AddTicketChangedCallback(Raid, _ => throw new InvalidOperationException(), false);
        tickets.AddTicketChangedCallback(Raid, info => counts.Add(info.Count), false);

        // What a screen reads when it hears of the account.
        UserDataStorage.AccountInfo.AddListenerDelegate((_, _) => shown = tickets.GetCount(Raid), getValue: false);

        // One every ten minutes.
        tickets.Update(new TicketSyncInfo { ticketType = Raid, tickets = 3, capacity = 5, remainSeconds = 100 });
        // Refills must go on while game time stands still.
        Clock.Scale = 0;
        Pass(host, 101);
        Assert.Equal(4, shown);
        // The cycle of 1000 works as 600 seconds: the ticket came after 100, and one more second
        // has passed.
        Assert.Equal(599, tickets.GetRemainTimeToNext(Raid), 1);

        // A ticket more does not put off the next one, even when it is taken away again.
        Pass(host, 500);
        tickets.AddTicket(Raid, -2);
        tickets.AddTicket(Raid, 2);
        Assert.Equal(99, tickets.GetRemainTimeToNext(Raid), 1);
        Pass(host, 100);
        // Raid has reached its capacity of 5, so these seconds add nothing.
        Pass(host, 1000);
        Assert.Equal([3, 4, 2, 4, 5], counts);

        // What came while the device slept is counted at once.
        tickets.Update(Raid, 0, 10, 100, (float)Clock.RealTime - 1400);
        // The state is 1400 seconds old, with 100 left until the next ticket. Tickets came after
        // 100, 700 and 1300 seconds, which makes 3, and the next is due at 1900, 500 from now.
        Assert.Equal((3, 500), (tickets.GetCount(Raid), MathF.Round(tickets.GetRemainTimeToNext(Raid))));

        tickets.Update(Daily, 0, 10, 50, (float)Clock.RealTime);
        tickets.Update(Broken, 0, 10, 50, (float)Clock.RealTime);
        Pass(host, 51);
        Assert.Equal((10, 0), (tickets.GetCount(Daily), tickets.GetCount(Broken)));
        Assert.Equal(0, tickets.GetRemainTimeToNext(Broken));
    }

    private static void Pass(Host host, int seconds)
    {
        // Steps second by second, so that each refill falls due in a step of its own.
        for (var i = 0; i < seconds; i++)
            host.Step(1);
    }
}
