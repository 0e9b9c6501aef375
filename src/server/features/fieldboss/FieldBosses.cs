namespace Server;

/// <summary>At the hours of their table both realms' bosses stand on every channel of one field, until they fall or their time is up.</summary>
internal sealed partial class FieldBosses : Feature
{
    private static readonly TimeSpan Tick = TimeSpan.FromSeconds(0.5);

    private Dictionary<string, DateTime> Defeats => World.State<BossDefeats>();

    private int Map => Tables.Config(Keys.FieldBossMap).IntValue;

    protected override void Register()
    {
        OnInHost<CS_LocalPartyEnter>(JoinSquad);
        OnInHost<CS_LocalPartyExit>(LeaveSquad);
        OnInHost<CS_FieldBossZoneStopEnterEvent>((player, seen) => player.Send(new SC_FieldBossZoneStopEnterEvent { zoneIndex = seen.zoneIndex }));
        When<HostOpened>(opened => Watch(opened.Host));

        // Before the monsters' records: a client places no boss of whose opening it has not heard.
        When<HostEntered>(entered => Greet(entered.Actor), order: -1);
        When<Attacked>(CountDamage);
        When<Died>(OnDied);
        When<CalledForHelp>(call => SendHelp(call.Caller));
        Cheat(E_CHEAT_TYPE.FIELD_BOSS_OPEN, OpenByCheat);
    }

    /// <summary>No infiltrator gets into the bosses' field while they are there, nor shortly before.</summary>
    public bool KeepsOut(int map) => map == Map && CurrentOpening() is { } opening
        && Clock.Now >= opening.Open.AddMinutes(-Tables.Config(Keys.FieldBoss.ProhibitInfiltrationBeforeOpenMin).IntValue);

    /// <summary>The present one, else the next.</summary>
    private Opening? CurrentOpening() => called?.Close > Clock.Now ? called : Tables.Rows<FieldBossTimeData>()
        .Select(row => new Opening(row, Clock.Now.Date.AddHours(row.OpenTimeHour).AddMinutes(row.OpenTimeMinute)))
        .Select(today => today.Close > Clock.Now ? today : today with { Open = today.Open.AddDays(1) })
        .MinBy(opening => opening.Open);

    /// <summary>It has hours of its own.</summary>
    public static bool IsTimed(Monster boss) => boss.Zone.IsScheduled && boss.Host.World.Tables.Find<FieldBossRuleData>(boss.Row.Index) is not null;

    private static string KeyOf(Actor boss) => $"{((FieldRules)boss.Host.Rules).Channel}/{boss.Id}";

    private void Watch(MapHost host)
    {
        Update(host);
        host.Every(Tick, () => Update(host));
    }

    private void Update(MapHost host)
    {
        var stage = host.State<Stage>();
        if (stage.Opening is null || Clock.Now >= stage.Opening.Close)
            Turn(host, stage);
        if (!stage.HasBegun && Clock.Now >= stage.Opening?.Open)
            Begin(host, stage);
        stage.Fights.ForEach(static fight => fight.Orders.Give());
    }

    /// <summary>Ends the fights that are still on, and announces the next opening.</summary>
    private void Turn(MapHost host, Stage stage)
    {
        foreach (var fight in stage.Fights.ToArray())
        {
            fight.Boss.Zone.Withdraw(fight.Boss);
            End(fight, isTimeOut: true);
        }

        (stage.Opening, stage.HasBegun) = (CurrentOpening(), false);
        if (stage.Opening is not null)
            host.Broadcast(Announcement(stage.Opening));
    }

    private void Begin(MapHost host, Stage stage)
    {
        stage.HasBegun = true;
        if (host.Map.SceneID != Map || host.Rules is not FieldRules)
            return;

        foreach (var boss in host.Actors.OfType<Monster>().Where(boss => IsTimed(boss) && Defeats.GetValueOrDefault(KeyOf(boss)) != stage.Opening!.Open))
        {
            stage.Fights.Add(new(boss, "FieldBoss", stage.Opening!.Open, stage.Opening.Close, static character => character.State<FieldBossRecord>()));
            boss.Zone.Call();
            if (Tables.Rows<FieldBossNoticeData>().FirstOrDefault(row => row.BossIndex == boss.Row.Index) is not { } notice)
                continue;
            foreach (var enemy in host.Players.Where(boss.IsEnemyOf))
                enemy.Send(new SC_FieldBossNotice { fieldBossIndex = (uint)boss.Row.Index, noticeIndex = notice.Index });
        }
    }

    private void Greet(PlayerActor player)
    {
        var opening = player.Host.State<Stage>().Opening;
        player.Send(opening is null ? new SC_FieldBossOpenData { fieldBossRuleIndexArr = [0, 0, 0] } : Announcement(opening));
        if (player.Character.State<FieldBossRecord>() is var record && record.OpenTime == opening?.Open)
            TellGrade(player, opening.Open, record.Grade);
    }

    private SC_FieldBossOpenData Announcement(Opening opening) => new()
    {
        mapIndex = (uint)Map,
        fieldBossTimeIndex = (uint)opening.Row.Index,
        openTimeLocal = ServerClock.ToEpoch(opening.Open),
        fieldBossRuleIndexArr = [0, BossOf(E_REALM.TARSK), BossOf(E_REALM.HOLLIN)],
    };

    private uint BossOf(E_REALM realm) =>
        (uint)(Tables.Rows<FieldBossRuleData>().FirstOrDefault(rule => Tables.Find<MonsterRawDataRecord>(rule.BossIndex)?.Realm == (int)realm)?.BossIndex ?? 0);

    private sealed record Opening(FieldBossTimeData Row, DateTime Open)
    {
        public DateTime Close => Open + Row.GetCloseTimeSpan();
    }

    /// <summary>By channel and boss, the opening in which it last fell. A channel that ends and opens again must not bring it back.</summary>
    private sealed class BossDefeats : Dictionary<string, DateTime>;

    /// <summary>Where one host stands in the schedule.</summary>
    private sealed class Stage
    {
        public Opening? Opening { get; set; }
        public bool HasBegun { get; set; }
        public List<BossFight> Fights { get; } = [];
    }
}
