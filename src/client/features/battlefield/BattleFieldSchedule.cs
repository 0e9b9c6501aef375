using Engine;

/// <summary>Open while there is a battlefield that the player may join.</summary>
public class BattleFieldSchedule : ContentSchedule<BattleFieldSchedule>
{
    private const int DaysOfWeek = 7;

    public override void OnPlayerLogin()
    {
        if (BattleFieldManager.instance.Exists())
        {
            BattleFieldManager.instance.OnChangeProgressBattlefield += OnBattlefieldChanged;
            BattleFieldManager.instance.OnChangeCloseBattlefield += OnBattlefieldChanged;
        }
        Check();
    }

    public override void OnPlayerLogout()
    {
        if (!BattleFieldManager.instance.Exists())
            return;

        BattleFieldManager.instance.OnChangeProgressBattlefield -= OnBattlefieldChanged;
        BattleFieldManager.instance.OnChangeCloseBattlefield -= OnBattlefieldChanged;
    }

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
        var open = row.OpenDate > NetworkManager.ServerNow ? row.OpenDate : row.OpenDate.AddDays(1);
        for (var i = 1; i < DaysOfWeek && !row.beginDayOfWeek.ContainsDayOfWeek(open.DayOfWeek); i++)
            open = open.AddDays(1);
        return open;
    }

    private void OnBattlefieldChanged(int index) => Check();
}
