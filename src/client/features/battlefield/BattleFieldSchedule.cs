/*
 * Tells whether the player can join a battlefield now and, if not, when the next one opens. A
 * login subscribes Check to all that ListenForWayIn watches and runs it once; a logout drops the
 * subscriptions.
 */
using Engine;

/// <summary>Open while there is a battlefield that the player may join.</summary>
public class BattleFieldSchedule : ContentSchedule<BattleFieldSchedule>
{
    private const int DaysOfWeek = 7;

    private readonly Subscriptions m_whileInWorld = new();

    public override void OnPlayerLogin()
    {
        m_whileInWorld.Clear();
        BattleFieldManager.ListenForWayIn(m_whileInWorld, Check);
        Check();
    }

    public override void OnPlayerLogout() => m_whileInWorld.Clear();

    protected override void Check()
    {
        CanEnterableTime = BattleFieldManager.instance.Exists() && BattleFieldManager.instance.CanJoinAnyProgressBattleField();
        if (!CanEnterableTime)
        {
            var openings = BattleFieldTimeTableDataTable.instance.GetAll();
            SetNextOpenDateTime(openings.Count == 0 ? null : openings.Min(NextOpening));
        }
        CallStateUpdatedCallback();
    }

    /// <summary>Today's, if it is still to come.</summary>
    private static DateTime NextOpening(BattleFieldTimeTableData row)
    {
        // For a row of Wednesdays only, asked on Wednesday after its opening, the search starts on
        // Thursday and its six steps reach the next Wednesday. The bound also ends it when no day
        // matches.
        var open = row.OpenDate > NetworkManager.ServerNow ? row.OpenDate : row.OpenDate.AddDays(1);
        for (var i = 1; i < DaysOfWeek && !row.beginDayOfWeek.ContainsDayOfWeek(open.DayOfWeek); i++)
            open = open.AddDays(1);
        return open;
    }
}
